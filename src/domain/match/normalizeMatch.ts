import { isRecord } from '../base/isRecord';
import type { Match, TeamRef } from './match';

const hasId = (id: unknown): id is number | string =>
  typeof id === 'number' ? Number.isFinite(id) : typeof id === 'string' && id !== '';

const normalizeTeam = (stored: unknown): TeamRef | null => {
  if (!isRecord(stored) || !hasId(stored.id)) return null;
  const short = stored.short || stored.shortName;
  const name = stored.name || short;
  if (typeof name !== 'string') return null;
  const label = typeof short === 'string' ? short : undefined;
  return { ...stored, id: stored.id, name, short: label, shortName: label };
};

/** A stored match with both of its teams; null for anything else, such as a cup tie that waits for its teams. */
export const normalizeMatch = (stored: unknown): Match | null => {
  if (!isRecord(stored) || !hasId(stored.id)) return null;
  const homeTeam = normalizeTeam(stored.homeTeam);
  const awayTeam = normalizeTeam(stored.awayTeam);
  if (!homeTeam || !awayTeam || !Number.isFinite(Date.parse(String(stored.utcDate)))) return null;
  const score = isRecord(stored.score) ? stored.score : undefined;
  return { ...stored, homeTeam, awayTeam, score } as Match;
};

/** The matches of a stored list that can be shown. */
export const normalizeMatches = (stored: readonly unknown[]): Match[] =>
  stored.flatMap(match => normalizeMatch(match) ?? []);
