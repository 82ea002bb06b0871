import { makeRng } from './random';
import { create, reduce } from './room';
import { legalMoves } from './round';
import { carries, handPips, TILES } from './tiles';
import type { Rng, RoomCommand, RoomState, RoundState, TableWishes } from './types';

/**
 * Plays whole games at a referee's table, each step checked against the rules from the outside: the
 * tests play hundreds this way, the bench ten thousand of each mode.
 */

interface PlayedGame {
  room: RoomState;
  moves: number;
  rounds: number;
}

const HOST = { uid: 'host', name: 'Host' };

const insist = (holds: boolean, fault: string): void => {
  if (!holds) throw new Error(fault);
};

const ALL_TILES = 2 ** TILES.length - 1;

/** Every tile is in one place, and the line matches from end to end. */
const checkTiles = ({ hands, boneyard, chain, ends }: RoundState): void => {
  let count = 0;
  let seen = 0;
  const see = (tile: number) => {
    count += 1;
    seen |= 1 << tile;
  };
  for (const hand of hands) hand.forEach(see);
  boneyard.forEach(see);
  let open = ends[0];
  for (const { t, a, b } of chain) {
    see(t);
    const [low, high] = TILES[t]!;
    insist((a === low && b === high) || (a === high && b === low), 'a tile has other numbers');
    insist(a === open, 'two neighbours do not match');
    open = b;
  }
  insist(open === ends[1], 'the right end is wrong');
  insist(count === TILES.length && seen === ALL_TILES, 'a tile is missing or there twice');
};

const checkMove = (before: RoundState, after: RoundState): void => {
  const done = after.history.at(-1)!;
  insist(done.seat === before.turn, 'somebody played out of turn');
  const fits = before.hands[done.seat]!.some(tile => before.ends.some(end => carries(tile, end)));
  if (done.k === 'draw') insist(!fits && before.boneyard.length > 0, 'a needless draw');
  if (done.k === 'pass') insist(!fits && before.boneyard.length === 0, 'a needless pass');
};

const checkScores = (before: RoomState, after: RoomState): void => {
  const { winner, side, points, hands } = after.round!.result!;
  const gains = after.session!.scores.map((score, index) => score - before.session!.scores[index]!);
  const raw = hands.reduce((sum, hand, seat) => sum + (seat === winner ? 0 : handPips(hand)), 0);
  insist(winner === null || Math.abs(points - raw) <= 5, 'wrong points');
  insist(
    gains.every((gain, index) => gain === (index === side ? points : 0)),
    'wrong scores',
  );
};

/** The person at the table plays anything that is allowed. */
const hostCommand = ({ round, phase, deadline }: RoomState, rng: Rng): RoomCommand => {
  if (phase !== 'playing' || deadline?.kind !== 'turn') return { type: 'tick' };
  const moves = legalMoves(round!, deadline.seat);
  return { type: 'play', uid: HOST.uid, ...moves[Math.floor(rng() * moves.length)]! };
};

/** One game from its first deal to the last point. The seed decides all of it. */
export const playGame = (
  cfg: TableWishes,
  seed: number,
  onStep?: (room: RoomState) => void,
): PlayedGame => {
  const ctx = { rng: makeRng(seed) };
  const choices = makeRng(seed + 1);
  let room = create({ host: HOST, cfg }, 0);
  let moves = 0;
  const apply = (command: RoomCommand) => {
    const now = room.deadline?.at ?? 0;
    const answer = reduce(room, command, now, ctx);
    if (!answer.ok) throw new Error(`seed ${seed}: ${answer.error}`);
    const before = room;
    room = answer.room;
    try {
      checkTiles(room.round!);
      if (before.phase === 'playing') {
        moves += 1;
        checkMove(before.round!, room.round!);
        if (room.phase === 'roundEnd') checkScores(before, room);
      }
    } catch (fault) {
      throw new Error(`seed ${seed}: ${fault}`);
    }
  };
  apply({ type: 'start', uid: HOST.uid });
  while (room.phase !== 'gameEnd') {
    onStep?.(room);
    apply(hostCommand(room, choices));
  }
  return { room, moves, rounds: room.session!.roundNo - 1 };
};
