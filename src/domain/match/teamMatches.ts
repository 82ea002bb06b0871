import { HOUR_MS } from '../base/time';
import type { Match } from './match';
import { fullTimeScore, isCalledOff, isFinished, matchTime } from './matchStates';

const KICKED_OFF_MS = 3 * HOUR_MS;

/** All matches of a club from several lists, each once, by kick-off. */
export const teamMatches = <M extends Match>(
  lists: readonly (readonly M[] | null | undefined)[],
  teamId: number | string,
): M[] => {
  const found = new Map<string, M>();
  for (const match of lists.filter(Array.isArray).flat() as M[]) {
    const plays = match.homeTeam?.id === teamId || match.awayTeam?.id === teamId;
    if (plays && !found.has(String(match.id))) found.set(String(match.id), match);
  }
  return [...found.values()].sort((a, b) => (matchTime(a) || 0) - (matchTime(b) || 0));
};

const isFinal = (match: Match): boolean => isFinished(match) && fullTimeScore(match) !== null;

/** What a club still has to play, in the given order, and its results, the latest first. */
export const splitTeamMatches = <M extends Match>(
  matches: readonly M[],
  now = Date.now(),
): { upcoming: M[]; results: M[] } => ({
  upcoming: matches.filter(
    match => !isFinal(match) && !isCalledOff(match) && matchTime(match) >= now - KICKED_OFF_MS,
  ),
  results: matches.filter(isFinal).sort((a, b) => matchTime(b) - matchTime(a)),
});
