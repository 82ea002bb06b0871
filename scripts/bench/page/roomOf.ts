import type { Match } from '../../../src/domain/match/match';
import { isLive, matchTime } from '../../../src/domain/match/matchStates';
import type { TestApp } from '../../../tests/support/app';

/** The room of a match that is on, if there is one at this hour; else of the one that began last. */
export const roomOf = ({ game }: TestApp): string => {
  const { matches } = game.database.read('cache_v2/live') as unknown as { matches: object };
  const now = game.clock();
  const begun = (Object.values(matches) as Match[])
    .filter(match => matchTime(match) < now)
    .sort((one, other) => matchTime(other) - matchTime(one));
  const { leagueId, id } = begun.find(match => isLive(match, now)) ?? begun[0]!;
  return `room/${leagueId}/${id}`;
};
