import { clamp } from '../../domain/base/clamp';
import { handPips } from './tiles';
import type { RoundResult, SeatIndex, Tile } from './types';

export interface CountedTile {
  seat: SeatIndex;
  tile: Tile;
}

/** What the losers have left, in the order in which it is counted: the order of play after the winner. */
export const tilesToCount = ({
  winner,
  hands,
}: Pick<RoundResult, 'winner' | 'hands'>): CountedTile[] => {
  if (winner === null) return [];
  return hands.slice(1).flatMap((_, steps) => {
    const seat = (winner + steps + 1) % hands.length;
    return hands[seat]!.map(tile => ({ seat, tile }));
  });
};

/** The sum of these tiles, or of one seat's alone if it is named. */
export const countPips = (tiles: readonly CountedTile[], seat?: SeatIndex): number =>
  handPips(tiles.filter(tile => seat === undefined || tile.seat === seat).map(({ tile }) => tile));

/** Milliseconds from one tile to the next; `pace` is how much longer motion takes. */
export const countStep = (tiles: number, pace: number): number =>
  Math.round(clamp(3_000 / tiles, 55, 150) * (0.8 + (pace - 1) * 0.4));
