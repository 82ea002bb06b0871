import { MINUTE_MS } from '../base/time';
import { myLeagues } from '../match/leagues';
import type { Match } from '../match/match';
import { canPredict, matchLeagueId, matchTime } from '../match/matchStates';
import { fanFilter } from '../people/follows';
import type { UserRecord } from '../people/user';

export const QUICK_SNOOZE_MS = 45 * MINUTE_MS;
const QUICK_WINDOW_MS = 180 * MINUTE_MS;
const MAX_OFFERED = 4;

/** Match id -> hidden until, ms. */
export type QuickSnoozes = Record<string, number>;

/** The person's matches that kick off soon and have no locked pick, the next one first. */
export const quickPickMatches = (
  user: UserRecord | null | undefined,
  matches: readonly Match[] | null | undefined,
  now = Date.now(),
  windowMs = QUICK_WINDOW_MS,
): Match[] => {
  const leagues = new Set(myLeagues(user));
  return (matches ?? [])
    .filter(
      match =>
        leagues.has(matchLeagueId(match)) &&
        fanFilter(user, match) &&
        canPredict(match, user?.predictions?.[match.id], now) &&
        matchTime(match) - now <= windowMs,
    )
    .sort((a, b) => matchTime(a) - matchTime(b));
};

/** The few that the dialog shows: those that weren't put off. */
export const offeredMatches = (
  matches: readonly Match[],
  snoozes: QuickSnoozes,
  now = Date.now(),
): Match[] => matches.filter(match => !(snoozes[match.id]! > now)).slice(0, MAX_OFFERED);

/** "Not now" for these matches. Snoozes that have passed are dropped, so the record stays small. */
export const snoozeMatches = (
  snoozes: QuickSnoozes,
  matches: readonly Match[],
  now = Date.now(),
): QuickSnoozes => ({
  ...Object.fromEntries(Object.entries(snoozes).filter(([, until]) => until > now)),
  ...Object.fromEntries(matches.map(match => [match.id, now + QUICK_SNOOZE_MS])),
});

export const minutesToStart = (match: Match, now = Date.now()): number =>
  Math.max(0, Math.round((matchTime(match) - now) / MINUTE_MS));
