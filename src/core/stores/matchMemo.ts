import { DAY_MS } from '../../domain/base/time';
import type { Match, TeamRef } from '../../domain/match/match';
import { deviceStorage, type KeyValueStore, readRecord } from '../device/deviceStorage';

/** The matches that this device saw lately: rooms and history show them before their data arrives. */

export const MATCH_MEMO_KEY = 'zq_match_memo';
const MOST_ENTRIES = 80;

type CompactTeam = Pick<TeamRef, 'name' | 'short' | 'crest'> & Partial<Pick<TeamRef, 'id'>>;

export type CompactMatch = Pick<Match, 'id' | 'status' | 'utcDate' | 'minute'> & {
  leagueId?: number;
  homeTeam: CompactTeam;
  awayTeam: CompactTeam;
  score: NonNullable<Match['score']>;
};

interface MemoEntry {
  m: CompactMatch;
  /** When it was saved, ms. */
  t: number;
}

const compactTeam = ({ id, name, short, shortName, crest }: TeamRef): CompactTeam => ({
  id,
  name,
  short: short ?? shortName,
  crest,
});

export const compactMatch = (match: Match, leagueId?: number): CompactMatch => ({
  id: match.id,
  leagueId: match.leagueId ?? leagueId,
  status: match.status,
  utcDate: match.utcDate,
  minute: match.minute,
  homeTeam: compactTeam(match.homeTeam),
  awayTeam: compactTeam(match.awayTeam),
  score: match.score ?? { fullTime: { home: null, away: null } },
});

const readMemo = (storage: KeyValueStore | null): Record<string, Partial<MemoEntry> | null> =>
  (readRecord(MATCH_MEMO_KEY, storage) ?? {}) as Record<string, Partial<MemoEntry> | null>;

const isMemorable = (match: Match, now: number): boolean => {
  const kickOff = Date.parse(match.utcDate);
  return kickOff > now - 2 * DAY_MS && kickOff < now + 8 * DAY_MS;
};

export const rememberMatches = (
  matches: readonly Match[],
  leagueId?: number,
  now = Date.now(),
  storage = deviceStorage(),
): void => {
  try {
    const fresh = matches.filter(match => isMemorable(match, now));
    if (!fresh.length) return;
    const memo = readMemo(storage);
    for (const match of fresh) memo[match.id] = { m: compactMatch(match, leagueId), t: now };
    const kept = Object.entries(memo)
      .filter(([, entry]) => entry?.m && now - Number(entry.t) < 10 * DAY_MS)
      .sort(([, a], [, b]) => Number(b?.t) - Number(a?.t))
      .slice(0, MOST_ENTRIES);
    storage?.setItem(MATCH_MEMO_KEY, JSON.stringify(Object.fromEntries(kept)));
  } catch {}
};

const SOON_MS = 1000;
const waiting: [matches: readonly Match[], leagueId?: number][] = [];

/** Remembers them a moment later, together with whatever else has arrived by then. */
export const rememberSoon = (...lists: (typeof waiting)[number]): void => {
  if (!waiting.length) {
    setTimeout(() => {
      for (const [matches, leagueId] of waiting.splice(0)) rememberMatches(matches, leagueId);
    }, SOON_MS);
  }
  waiting.push(lists);
};

export const recallMatch = (
  matchId: number | string,
  storage = deviceStorage(),
): CompactMatch | null => readMemo(storage)[String(matchId)]?.m ?? null;

/** The leagues in which this device saw the club. */
export const recallLeagues = (clubId: number | string, storage = deviceStorage()): number[] => {
  const leagues = new Set<number>();
  for (const entry of Object.values(readMemo(storage))) {
    const { leagueId, homeTeam, awayTeam } = entry?.m ?? {};
    if (leagueId && (homeTeam?.id === clubId || awayTeam?.id === clubId)) leagues.add(leagueId);
  }
  return [...leagues];
};
