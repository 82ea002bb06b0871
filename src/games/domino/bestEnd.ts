import { openerIndex } from './layout';
import { carries, otherHalf } from './tiles';
import type { LegalMove, RoundView, TableEnd, Tile } from './types';

/** The ends at which a tile can be put down. */
export const endsFor = (moves: readonly LegalMove[], tile: Tile): TableEnd[] => [
  ...new Set(moves.filter(move => move.tile === tile).map(move => move.end)),
];

/**
 * Where a tile goes when it is played without naming an end: it leaves open the number that the rest of
 * the hand shows more often, or else it goes to the shorter arm of the line.
 */
export const bestEndFor = (
  { myHand, ends: [left, right], chain, history }: RoundView,
  moves: readonly LegalMove[],
  tile: Tile,
): TableEnd | undefined => {
  const ends = endsFor(moves, tile);
  if (ends.length < 2) return ends[0];
  const followers = (open: number | null): number => {
    const next = otherHalf(tile, open);
    return myHand.filter(held => held !== tile && carries(held, next)).length;
  };
  const gain = followers(left) - followers(right);
  if (gain) return gain > 0 ? 'L' : 'R';
  const leftArm = openerIndex(history);
  return leftArm <= chain.length - 1 - leftArm ? 'L' : 'R';
};
