import { HOUR_MS } from '../../domain/base/time';
import type { Match } from '../../domain/match/match';
import { isFinished, matchTime, mergeLivePatches } from '../../domain/match/matchStates';

const OLD_MS = 4 * HOUR_MS;

interface MatchSources {
  /** As this device last saw it: without its competition, and maybe from yesterday. */
  remembered: Match | null;
  fixture?: Match;
  /** The match in the newest copy of the live list. */
  live?: Match;
}

/** The match, put together from all that is known: the live list has the last word on the play. */
export const roomMatch = (
  leagueId: number | string,
  { remembered, fixture, live }: MatchSources,
): Match | null => {
  const known =
    fixture ?? ((remembered || live) && { leagueId: Number(leagueId), ...live, ...remembered });
  return known ? mergeLivePatches([known as Match], [live ?? {}])[0]! : null;
};

/** A match that must be over by now, though this device has not been told. */
export const isOldMemory = (match: Match | null, now: number): boolean =>
  match !== null && !isFinished(match) && now - matchTime(match) > OLD_MS;
