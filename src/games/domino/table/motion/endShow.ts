import type { RoundResult, RoundView, SeatIndex, Tile } from '../../types';
import type { TableDesk } from '../tableState';
import { createExtra } from './extra';
import { canFly } from './stage';

/** The end of a round and of a game: slam, count and confetti. They are fetched while the round is played. */

const show = createExtra(() => import('./finale'));

/** With this many tiles on the table, a round may end soon. */
const MAY_END_SOON = 6;
const AFTER_MOVE_MS = 300;
const SMALLEST_BOARD = { width: 80, height: 120 };

/** Better before a game than during it: the styles would hold up the table. */
export const fetchEndShow = async (): Promise<void> => {
  if (canFly()) await show.fetch();
};

export const prepareEndShow = ({ chain }: RoundView): void => {
  if (chain.length < MAY_END_SOON || show.here || !canFly()) return;
  // The move that has just been made comes first.
  setTimeout(show.fetch, AFTER_MOVE_MS);
};

export const canSlam = (): boolean => canFly() && show.here !== null;

/** Slams the winning tile down. Returns false when it has to fly like any other. */
export const startSlam = (
  desk: TableDesk,
  link: HTMLElement,
  play: { seat: SeatIndex; tile: Tile },
): boolean => {
  if (!canSlam()) return false;
  show.here!.startSlam(desk, link, play);
  return true;
};

/**
 * Counts on the board what the others still held. Returns whether there is anything to see: if so,
 * `state.tally` tells when it is done, and the table is drawn again.
 */
export const endTally = (desk: TableDesk, result: RoundResult, key: string): boolean => {
  const { board } = desk.nodes;
  const isRoomy =
    board !== null &&
    board.clientWidth >= SMALLEST_BOARD.width &&
    board.clientHeight >= SMALLEST_BOARD.height;
  const isCountable =
    result.winner !== null &&
    !result.tie &&
    result.hands.some((hand, seat) => seat !== result.winner && hand.length > 0);
  if (!canSlam() || !isRoomy || !isCountable) return false;
  show.here!.startTally(desk, result, key);
  return true;
};

/** For a won game. */
export const confetti = (desk: TableDesk): void => {
  if (!canFly()) return;
  void show.fetch().then(loaded => {
    if (desk.nodes.table?.isConnected) loaded?.startConfetti(desk);
  });
};
