/*
 * Shows the shuffle and the deal as tiles that fly from the middle of the board to the seats.
 * `dealAnimation` first clears what the last round left in the state and locks the hand, and then
 * `flyTiles` measures the places and starts all tiles at once. They share one duration, so each
 * tile's own timing lies in the offsets of its keyframes.
 */
import { T } from '../../timings';
import { DominoAudio } from '../sound/audio';
import type { Point, TableDesk } from '../tableState';
import { arrivesAt, takesOffAt } from './dealTimes';
import { canAnimate, centreOf, flourish, pointIn, stageOf } from './stage';

/** Parts of the deal at which the pile is pushed about. */
const SHUFFLE = [0.07, 0.15, 0.23] as const;
const PILED_BY = 0.3;
const LANDED_SCALE = 0.55;

/**
 * Capped at 1, the highest offset that a keyframe may have.
 */
const part = (ms: number): number => Math.min(1, ms / T.deal);
const spread = (most: number): number => (Math.random() * 2 - 1) * most;

/**
 * The shift comes before the turn; the other way round, the turn would bend the tile's path.
 */
const at = ({ x, y }: Point, turn: number, scale = 1): string =>
  `translate(${x}px, ${y}px) rotate(${turn}deg) scale(${scale})`;

/** One tile's way from the pile into a hand, `to` counted from the pile. */
export const dealFrames = (index: number, to: Point, push: Point, turn: number): Keyframe[] => {
  const pile = at({ x: 0, y: 0 }, 0);
  const takeOff = part(takesOffAt(index));
  const arrival = part(arrivesAt(index));
  const [first, second, third] = SHUFFLE;
  // Offsets must not go down, so the return to the pile is kept 0.01 before take-off. In a deal of
  // 2,400 ms the first tile leaves at 800 / 2,400 = 0.33, and 0.3 stands. After landing, the tile
  // turns invisible and stays so until the shared duration is over.
  return [
    { offset: 0, transform: pile, easing: 'ease-in-out' },
    { offset: first, transform: at(push, turn), easing: 'ease-in-out' },
    {
      offset: second,
      transform: at({ x: -push.x / 2, y: -push.y }, -turn),
      easing: 'ease-in-out',
    },
    {
      offset: third,
      transform: at({ x: push.x / 3, y: push.y / 2 }, turn / 2),
      easing: 'ease-in-out',
    },
    { offset: Math.min(PILED_BY, takeOff - 0.01), transform: pile },
    { offset: takeOff, transform: pile, easing: 'cubic-bezier(0.2, 0.7, 0.3, 1)' },
    { offset: arrival, transform: at(to, 0, LANDED_SCALE), opacity: 1 },
    { offset: Math.min(1, arrival + 0.005), transform: at(to, 0, LANDED_SCALE), opacity: 0 },
    { offset: 1, transform: at(to, 0, LANDED_SCALE), opacity: 0 },
  ];
};

const flyTiles = (desk: TableDesk): void => {
  const { state, nodes } = desk;
  const stage = stageOf(desk);
  const counts = state.room?.round?.handCounts;
  if (!stage || !nodes.board || !counts) return;
  const pile = pointIn(stage, centreOf(nodes.board));
  const goals = counts.map((_, seat) => {
    const place = seat === state.mySeat ? nodes.hand : nodes.seats.get(seat);
    // A seat that has no element gets the pile itself as its goal, so its tiles stay there.
    const goal = place ? pointIn(stage, centreOf(place)) : pile;
    return { x: goal.x - pile.x, y: goal.y - pile.y };
  });
  // The fullest hand sets the number of rounds: two hands of 7 make 14 tiles, and even indexes go
  // to seat 0.
  const tiles = counts.length * Math.max(1, ...counts);
  for (let index = 0; index < tiles; index++) {
    const push = { x: spread(55), y: spread(30) };
    const frames = dealFrames(index, goals[index % goals.length]!, push, spread(60));
    flourish(stage, 'dm-dealt', pile, frames, { duration: T.deal });
  }
};

/** Shuffles and deals what the round starts with. The hand can't be played until it is over. */
export const dealAnimation = (desk: TableDesk): void => {
  // Clearing `boardRound` makes `arrangeHand` start the hand afresh, and without `lastCounts` the
  // new hands aren't compared with the old ones.
  const { state } = desk;
  state.stopSlam?.();
  state.tally?.stop();
  state.tally = null;
  state.boardRound = null;
  state.lastCounts = null;
  state.dealLockUntil = desk.serverNow() + T.deal;
  state.overlayHoldUntil = 0;
  state.flySources.clear();
  state.pendingSlam = null;
  DominoAudio.play('shuffle');
  DominoAudio.play('deal', 0.8);
  // The new round has to be drawn before its places can be measured.
  if (canAnimate()) desk.later(0, () => flyTiles(desk));
};
