import { isRecord } from '../../domain/base/isRecord';
import { toList } from '../../domain/base/toList';

/** How complete and fresh the football data is, as counted by one of the server's jobs. */

const COUNTS = [
  'ts',
  'clubs',
  'players',
  'withPhoto',
  'wikiHidden',
  'coaches',
  'coachesWithPhoto',
  'artCovered',
  'videosCovered',
  'aiTexts',
] as const;

type Stored = Record<string, unknown>;

export type DataHealthReport = Record<(typeof COUNTS)[number], number> & {
  freshness: { league: string; matches: number; ts: number }[];
  /** Clubs with few player photos. */
  weak: { club: string; have: number; total: number }[];
  noArt: string[];
  noCoachPhoto: string[];
};

const countOf = (value: unknown): number => Number(value) || 0;

export const readHealthReport = (stored: Stored | null): DataHealthReport | null => {
  if (!stored) return null;
  const counts = Object.fromEntries(COUNTS.map(name => [name, countOf(stored[name])]));
  const rows = (name: string): Stored[] => toList(stored[name]).filter(isRecord);
  return {
    ...(counts as Record<(typeof COUNTS)[number], number>),
    freshness: rows('freshness').map(({ league, matches, ts }) => ({
      league: String(league ?? '?'),
      matches: countOf(matches),
      ts: countOf(ts),
    })),
    weak: rows('weak').map(({ club, have, total }) => ({
      club: String(club ?? '?'),
      have: countOf(have),
      total: countOf(total),
    })),
    noArt: toList(stored.noArt).map(String),
    noCoachPhoto: toList(stored.noCoachPhoto).map(String),
  };
};
