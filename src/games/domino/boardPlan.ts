import {
  type ChainEntry,
  type ChainLayout,
  capFor,
  fit as fitLine,
  layout,
  openerIndex,
  type TilePlacement,
  unitFor,
} from './layout';
import { isDouble } from './tiles';
import type { ChainTile, RoundView, TableEnd } from './types';

/** Where the line lies on a board of a certain size. */
export interface BoardPlan {
  /** Pixels per unit of the layout. A tile is one unit wide. */
  unit: number;
  /** Where the first tile's centre lies on the board. */
  x: number;
  y: number;
  tiles: (TilePlacement & ChainTile)[];
  /** Where the next tile may go. */
  slots: Partial<Record<TableEnd, Slot>>;
}

export type Slot = Pick<TilePlacement, 'x' | 'y' | 'w' | 'h'>;

/** How far the board goes on beyond its frame on every side, in pixels. */
export const BOARD_REACH = 24;
/** Kept free on the board, for its edge and the strip of tiles to draw. */
const EDGE = 52;
const STRIP = 26;
/** Smaller tiles are hard to read, but an end beyond the board can't be played at all. */
const SMALLEST_UNIT = 10;
const LARGEST_UNIT = 52;
const CENTRE: Slot = { x: 0, y: 0, w: 2, h: 1 };

/** The space that the line may take up. */
const spaceOn = (width: number, height: number, boneyard: number) => ({
  across: width - EDGE,
  down: height - EDGE - (boneyard ? STRIP : 0),
});

/** The first line on a board of a new size takes a while to plan: best done before the first tile is played. */
export const prepareBoard = ({ boneyardCount }: RoundView, width: number, height: number): void => {
  const { across, down } = spaceOn(width, height, boneyardCount);
  capFor(across, down, SMALLEST_UNIT, LARGEST_UNIT);
};

const planEmpty = (across: number, down: number): { u: number; L: ChainLayout } => {
  const L = layout([], 0, 0);
  return { u: Math.min(LARGEST_UNIT, Math.floor(unitFor(L, across, down))), L };
};

export const planBoard = (
  { chain, history, boneyardCount }: RoundView,
  width: number,
  height: number,
): BoardPlan => {
  const entries = chain.map<ChainEntry & ChainTile>(link => ({ ...link, dbl: isDouble(link.t) }));
  const opener = Math.min(openerIndex(history), Math.max(0, chain.length - 1));
  const { across, down } = spaceOn(width, height, boneyardCount);
  const { u, L } = chain.length
    ? fitLine(entries, opener, across, down, SMALLEST_UNIT, LARGEST_UNIT)
    : planEmpty(across, down);
  const { x0, x1, y0, y1 } = L.box;
  return {
    unit: u,
    x: width / 2 - ((x0 + x1) / 2) * u,
    y: (down + EDGE) / 2 - ((y0 + y1) / 2) * u,
    tiles: L.tiles.map(place => ({ ...place, ...chain[place.i]! })),
    slots: chain.length ? { L: L.nextL!, R: L.nextR! } : { C: CENTRE },
  };
};
