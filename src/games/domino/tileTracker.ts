import { carries, NUMBERS, TILES } from './tiles';
import type { ChainTile, Tile } from './types';

/** Played, in the player's own hand, or unknown to them. */
type Whereabouts = 'p' | 'm' | 'u';

/** What somebody who watches the table can know. */
interface TileTracker {
  /** By tile. */
  where: Whereabouts[];
  /** How many hidden tiles show each number. */
  byNumber: number[];
  hidden: number;
}

export const trackTiles = (chain: readonly ChainTile[], hand: readonly Tile[]): TileTracker => {
  const where = [...TILES.keys()].map<Whereabouts>(tile => {
    if (chain.some(({ t }) => t === tile)) return 'p';
    return hand.includes(tile) ? 'm' : 'u';
  });
  const hidden = [...where.keys()].filter(tile => where[tile] === 'u');
  return {
    where,
    byNumber: NUMBERS.map(number => hidden.filter(tile => carries(tile, number)).length),
    hidden: hidden.length,
  };
};
