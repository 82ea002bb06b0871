import { makeRng, randomSeed, shuffle } from './random';
import {
  applyAction,
  clone,
  isBlocked,
  legalMoves,
  newRound,
  playTile,
  publicView,
  roundScore,
} from './round';
import { DEFAULTS, isTeams, teamMap, withDefaults } from './rulesConfig';
import {
  newSession,
  sessionAdvance,
  sessionGigaVote,
  sessionOnRoundEnd,
  sessionRound,
  ticketKey,
} from './session';
import { handPips, isDouble, pipsOf, TILES } from './tiles';

export * from './random';
export * from './round';
export * from './rulesConfig';
export * from './session';
export * from './tiles';

/** The rules of the game as one object, for the page's globals. */
export const DominoEngine = {
  TILES,
  DEFAULTS,
  pipsOf,
  isDouble,
  handPips,
  withDefaults,
  teamMap,
  isTeams,
  makeRng,
  randomSeed,
  shuffle,
  roundScore,
  newRound,
  clone,
  legalMoves,
  playTile,
  isBlocked,
  applyAction,
  publicView,
  newSession,
  sessionRound,
  sessionOnRoundEnd,
  sessionAdvance,
  sessionGigaVote,
  ticketKey,
};
