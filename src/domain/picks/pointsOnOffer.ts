import type { Choice, Match } from '../match/match';
import { findDerby } from '../match/rivalries';
import { predictionPoints } from './points';

/** What a right pick of this match would earn somebody with this many right picks before it. */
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
