import { HOUR_MS } from '../../domain/base/time';
import type { Match } from '../../domain/match/match';
import { isFinished, matchTime, mergeLivePatches } from '../../domain/match/matchStates';

const OLD_MS = 4 * HOUR_MS;

interface MatchSources {
  /** As this device saw it last: without competition, and maybe of yesterday. */
  remembered: Match | null;
  fixture?: Match;
  /** The match in the newest copy of the live list. */
  live?: Match;
}

/** The match as all that is known tells it: the live list has the last word on what is played. */
export const roomMatch = (
  leagueId: number | string,
  { remembered, fixture, live }: MatchSources,
): Match | null => {
  const known =
    fixture ?? ((remembered || live) && { leagueId: Number(leagueId), ...live, ...remembered });
  return known ? mergeLivePatches([known as Match], [live ?? {}])[0]! : null;
};

/** A match that must be over by now, though this device has not heard of it. */
export const isOldMemory = (match: Match | null, now: number): boolean =>
  match !== null && !isFinished(match) && now - matchTime(match) > OLD_MS;
