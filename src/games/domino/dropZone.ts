import type { TableEnd } from './types';

/** Which end a dragged tile is meant for. */

interface Point {
  x: number;
  y: number;
}

export interface LitEnd extends Point {
  end: TableEnd;
}

interface Board {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

const REACH = 110;
/** A tile that is let go just above the board was still meant for it. */
const SLACK_ABOVE = 40;

/**
 * The lit end in reach of the tile. A tile that was carried well up towards the board needs no aim:
 * it goes to the end on its side.
 */
export const endAt = (
  point: Point,
  lit: readonly LitEnd[],
  board: Board,
  isCarriedUp: boolean,
): TableEnd | null => {
  const distance = ({ x, y }: Point) => Math.hypot(point.x - x, point.y - y);
  const [nearest] = lit.toSorted((a, b) => distance(a) - distance(b));
  if (!nearest) return null;
  if (distance(nearest) <= REACH) return nearest.end;
  const isOnBoard =
    point.x >= board.left &&
    point.x <= board.right &&
    point.y >= board.top - SLACK_ABOVE &&
    point.y <= board.bottom;
  if (!isCarriedUp || !isOnBoard) return null;
  const across = lit.toSorted((a, b) => a.x - b.x);
  const [first, last] = [across[0]!, across.at(-1)!];
  return point.x < (first.x + last.x) / 2 ? first.end : last.end;
};
