import { roundScore } from './round';
import { carries, handPips, isDouble, NUMBERS, pipsOf, TILES } from './tiles';
import type { SeatIndex, Tile } from './types';

/** A round that never ends within this many turns counts for nobody. */
const MAX_STEPS = 150;

/** What a tile is worth getting rid of. */
export const tileWorth = (tile: Tile): number => pipsOf(tile) + (isDouble(tile) ? 3 : 0);

/** What each tile in hand that fits afterwards adds to a move. */
export const FOLLOW_UP = 2.2;

// A search plays thousands of rounds in its quarter of a second, so a hand is a set of bits here, one per
// tile, beside its list. The list keeps the order in which equal moves are tried.
const WORTH = TILES.map((_, tile) => tileWorth(tile));
const PIPS = TILES.map((_, tile) => pipsOf(tile));
const FOLLOW_UPS = Array.from({ length: TILES.length }, (_, count) => FOLLOW_UP * count);
const bitsOf = (tiles: readonly Tile[]): number =>
  tiles.reduce((bits, tile) => bits | (1 << tile), 0);
/** For each number, the tiles that carry it. */
const CARRIERS = NUMBERS.map(number =>
  bitsOf([...TILES.keys()].filter(tile => carries(tile, number))),
);

const countBits = (bits: number): number => {
  let sum = bits - ((bits >>> 1) & 0x55555555);
  sum = (sum & 0x33333333) + ((sum >>> 2) & 0x33333333);
  return Math.imul((sum + (sum >>> 4)) & 0x0f0f0f0f, 0x01010101) >>> 24;
};

/** A tile put down with the rest of the hand still held, between the ends that it leaves open. */
const moveValue = (tile: Tile, rest: number, left: number, right: number): number =>
  WORTH[tile]! + FOLLOW_UPS[countBits(rest & (CARRIERS[left]! | CARRIERS[right]!))]!;

/** Points of a finished playout, as the given side sees them. */
const playoutScore = (
  hands: readonly Tile[][],
  wentOut: SeatIndex | null,
  teamOf: readonly number[],
  side: number,
): number => {
  const totals = hands.map(handPips);
  const lowest = Math.min(...totals);
  const winner = wentOut ?? totals.indexOf(lowest);
  const winningSide = teamOf[winner];
  if (wentOut === null) {
    const shared = totals.some((pips, seat) => pips === lowest && teamOf[seat] !== winningSide);
    if (shared) return 0;
  }
  const raw = totals.reduce((sum, pips) => sum + pips, 0) - totals[winner]!;
  return winningSide === side ? roundScore(raw) : -roundScore(raw);
};

/**
 * Plays a dealt position to its end, every seat by the same simple rule: the heaviest tile that keeps
 * most of the hand playable. Uses up the lists it is given.
 */
export const rollout = (
  hands: Tile[][],
  boneyard: Tile[],
  ends: readonly [number, number],
  first: SeatIndex,
  teamOf: readonly number[],
  side: number,
): number => {
  const held = hands.map(bitsOf);
  let [left, right] = ends;
  let seat = first;
  let passes = 0;
  for (let step = 0; step < MAX_STEPS; step++) {
    const hand = hands[seat]!;
    let bits = held[seat]!;
    const fitting = CARRIERS[left]! | CARRIERS[right]!;
    while (!(bits & fitting) && boneyard.length) {
      const drawn = boneyard.pop()!;
      hand.push(drawn);
      bits |= 1 << drawn;
    }
    if (bits & fitting) {
      let best = Number.NEGATIVE_INFINITY;
      let place = 0;
      let bestLeft = left;
      let bestRight = right;
      for (let index = 0; index < hand.length; index++) {
        const tile = hand[index]!;
        const bit = 1 << tile;
        if (!(bit & fitting)) continue;
        const rest = bits ^ bit;
        if (bit & CARRIERS[left]!) {
          const outer = PIPS[tile]! - left;
          const value = moveValue(tile, rest, outer, right);
          if (value > best) {
            best = value;
            place = index;
            bestLeft = outer;
            bestRight = right;
          }
        }
        if (bit & CARRIERS[right]! && left !== right) {
          const outer = PIPS[tile]! - right;
          const value = moveValue(tile, rest, left, outer);
          if (value > best) {
            best = value;
            place = index;
            bestLeft = left;
            bestRight = outer;
          }
        }
      }
      bits ^= 1 << hand[place]!;
      hand.splice(place, 1);
      if (!hand.length) return playoutScore(hands, seat, teamOf, side);
      left = bestLeft;
      right = bestRight;
      passes = 0;
    } else if (++passes >= hands.length) {
      return playoutScore(hands, null, teamOf, side);
    }
    held[seat] = bits;
    seat = seat + 1 === hands.length ? 0 : seat + 1;
  }
  return 0;
};
