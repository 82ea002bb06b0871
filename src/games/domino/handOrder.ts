import { clamp } from '../../domain/base/clamp';
import { carries, isDouble, NUMBERS, otherHalf, pipsOf } from './tiles';
import type { Tile } from './types';

/** How a player's tiles lie side by side. */

/** The number that most tiles show comes first, with all its tiles, its double in front; and so on. */
export const groupHandByNumber = (hand: readonly Tile[]): Tile[] => {
  const grouped: Tile[] = [];
  let rest = hand;
  while (rest.length) {
    const counts = NUMBERS.map(number => rest.filter(tile => carries(tile, number)).length);
    const number = counts.lastIndexOf(Math.max(...counts));
    const rank = (tile: Tile) => (isDouble(tile) ? NUMBERS.length : otherHalf(tile, number));
    const group = rest.filter(tile => carries(tile, number)).sort((a, b) => rank(b) - rank(a));
    grouped.push(...group);
    rest = rest.filter(tile => !group.includes(tile));
  }
  return grouped;
};

const biggestFirst = (hand: readonly Tile[]): Tile[] =>
  hand.toSorted((a, b) => pipsOf(b) - pipsOf(a) || b - a);

/** `shown` is how the hand lay until now; new tiles join it at its end. */
const asItLay = (hand: readonly Tile[], shown: readonly Tile[]): Tile[] => [
  ...shown.filter(tile => hand.includes(tile)),
  ...hand.filter(tile => !shown.includes(tile)),
];

export const orderHand = (
  order: 'auto' | 'size' | 'manual',
  hand: readonly Tile[],
  shown: readonly Tile[],
): Tile[] => {
  if (order === 'manual') return asItLay(hand, shown);
  return order === 'size' ? biggestFirst(hand) : groupHandByNumber(hand);
};

/** Takes a tile out of the hand and puts it before or after another. */
export const moveBeside = (
  shown: readonly Tile[],
  tile: Tile,
  other: Tile,
  side: 'before' | 'after',
): Tile[] => {
  const rest = shown.filter(held => held !== tile);
  return rest.toSpliced(rest.indexOf(other) + (side === 'after' ? 1 : 0), 0, tile);
};

interface Room {
  /** Of the whole table, in pixels. */
  width: number;
  height: number;
  /** Tiles in the hand. */
  held: number;
  /** How much bigger than usual the player wants to see them. */
  factor: number;
}

const TILE_GAP = 8;
const TABLE_MARGIN = 24;
/** A table lower than this has no room for a second row of tiles. */
const LOW_TABLE = 520;

/** The width of a tile in the hand: as big as there is room for, and never too small for a finger. */
export const handTileWidth = ({ width, height, held, factor }: Room): number => {
  const fitting = (tiles: number) => Math.floor((width - TABLE_MARGIN) / tiles - TILE_GAP);
  const isLow = height < LOW_TABLE;
  const usual = Math.max(
    26,
    Math.min(50, fitting(clamp(held, 7, 9)), Math.floor(height * (isLow ? 0.1 : 0.105))),
  );
  const hasTwoRows = !isLow && held > 5;
  const widest = fitting(hasTwoRows ? Math.ceil(held / 2) : held);
  return factor > 1 ? Math.max(usual, Math.min(Math.round(usual * factor), widest)) : usual;
};
