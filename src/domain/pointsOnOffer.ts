import type { Match } from './match';
import { predictionPoints } from './points';
import { findDerby } from './rivalries';
import type { Choice } from './user';

/** What a right pick of this match would earn somebody with so many right picks before it. */
export const pointsOnOffer = (
  match: Match,
  choice: Choice | undefined,
  earlierCorrect: number,
): number =>
  predictionPoints(
    {
      result: 'correct',
      leagueId: match.leagueId,
      awayWin: choice === 'L',
      isDerby: findDerby(match) !== null,
    },
    earlierCorrect,
  );
