import { legalMoves } from '../round';
import { carries, isDouble, otherHalf, pipsOf, TILES } from '../tiles';
import type { LegalMove, RoomState, RoundState, SeatIndex, Tile } from '../types';
import { botSay } from './botSay';
import { commandNumber, partnerOf, passedNumbers, seededBy } from './tableFacts';

/** Why a bot played as it did. */

export interface PlayReason {
  /** Also the narration category of its lines. */
  c: 'a' | 'b' | 'c' | 'd' | 'e' | 'f' | 'g';
  a?: number;
  b?: number;
  /** Whom it is aimed at. */
  to?: SeatIndex;
  force?: 1;
}

const HEAVY_PIPS = 9;
/** This many tiles of a number make it worth opening. */
const PLENTY = 3;
const SECOND_REASON_CHANCE = 0.3;

/** The next opponent has passed on both open numbers, or on one. */
const shutsOut = (after: RoundState, mover: SeatIndex): PlayReason | null => {
  const { status, turn: to, teamOf, ends } = after;
  if (status !== 'playing' || teamOf[to] === teamOf[mover]) return null;
  const missing = passedNumbers(after, to);
  const [a, b] = [...new Set(ends)].filter(end => end !== null && missing.has(end));
  if (a == null) return null;
  return b == null ? { c: 'e', a, to } : { c: 'd', a, b, to, force: 1 };
};

/** With a choice, the mover got rid of a double, or of its heaviest tile. */
const dumps = (before: RoundState, { tile, end }: LegalMove, choices: Tile[]): PlayReason[] => {
  if (choices.length < 2) return [];
  const [, high] = TILES[tile]!;
  const matched = end === 'C' ? high : before.ends[end === 'L' ? 0 : 1]!;
  const heaviest = Math.max(...choices.map(pipsOf));
  const reasons: PlayReason[] = [];
  if (isDouble(tile)) reasons.push({ c: 'b', a: high });
  if (pipsOf(tile) >= HEAVY_PIPS && pipsOf(tile) === heaviest) {
    reasons.push({ c: 'c', a: matched, b: otherHalf(tile, matched) });
  }
  return reasons;
};

/** The mover opened a number that its partner keeps playing, or of which it holds plenty. */
const opens = (after: RoundState, mover: SeatIndex, { end }: LegalMove): PlayReason[] => {
  if (end === 'C') return [];
  const a = after.ends[end === 'L' ? 0 : 1]!;
  const partner = partnerOf(after, mover);
  const playedByPartner = after.history.filter(
    entry => entry.k === 'play' && entry.seat === partner && carries(entry.tile, a),
  );
  const reasons: PlayReason[] = [];
  if (
    partner !== undefined &&
    playedByPartner.length >= 2 &&
    !passedNumbers(after, partner).has(a)
  ) {
    reasons.push({ c: 'g', a });
  }
  if (after.hands[mover]!.filter(tile => carries(tile, a)).length >= PLENTY) {
    reasons.push({ c: 'f', a });
  }
  return reasons;
};

/** The best reason for a move, now and then the second best; null when there is none. */
export const explainPlay = (
  room: RoomState,
  before: RoundState,
  mover: SeatIndex,
  move: LegalMove,
): PlayReason | null => {
  const after = room.round!;
  const moves = legalMoves(before, mover);
  const choices = [...new Set(moves.map(({ tile }) => tile))];
  const aimed = shutsOut(after, mover);
  const forced = moves.length === 1 && before.chain.length > 0;
  const reasons: PlayReason[] = [
    ...(aimed ? [aimed] : []),
    ...dumps(before, move, choices),
    ...opens(after, mover, move),
    ...(forced ? [{ c: 'a' } as const] : []),
  ];
  const rng = seededBy(commandNumber(room) * 2459, (mover + 1) * 733, move.tile * 17);
  const second = reasons.length > 1 && rng() < SECOND_REASON_CHANCE;
  return reasons[second ? 1 : 0] ?? null;
};

export const sayWhy = (
  room: RoomState,
  before: RoundState,
  mover: SeatIndex,
  move: LegalMove,
  now: number,
): boolean => {
  const reason = explainPlay(room, before, mover, move);
  return reason !== null && botSay(room, now, 'why', mover, { self: 1, fam: 'n', ...reason });
};
