import type { Tile } from './types';

/** What one half of a tile can show. */
export const NUMBERS = [0, 1, 2, 3, 4, 5, 6] as const;

/** Every tile as [low, high]: 0-0, 0-1 … 5-6, 6-6. Tiles are known everywhere by their place here. */
export const TILES: readonly (readonly [number, number])[] = NUMBERS.flatMap(low =>
  NUMBERS.slice(low).map(high => [low, high] as const),
);

export const BLANK_DOUBLE: Tile = 0;
export const DOUBLE_SIX: Tile = 27;

export const pipsOf = (tile: Tile): number => TILES[tile]![0] + TILES[tile]![1];

export const isDouble = (tile: Tile): boolean => TILES[tile]![0] === TILES[tile]![1];

export const carries = (tile: Tile, number: number | null): boolean =>
  TILES[tile]![0] === number || TILES[tile]![1] === number;

/** The half that is left open when the tile is put down on `matched`. */
export const otherHalf = (tile: Tile, matched: number | null): number =>
  TILES[tile]![0] === matched ? TILES[tile]![1] : TILES[tile]![0];

export const handPips = (tiles: readonly Tile[]): number =>
  tiles.reduce((sum, tile) => sum + pipsOf(tile), 0);
