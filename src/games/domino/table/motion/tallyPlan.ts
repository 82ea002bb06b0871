import type { Point } from '../tableState';

/** Where and when each tile is counted at the end of a round. */

interface Size {
  width: number;
  height: number;
}

export interface TallyLayout {
  /** A tile's width; it is twice as tall. */
  wide: number;
  pile: Point;
  /** Where counted tiles lie, by their place in the count. All points are centres of tiles. */
  slots: Point[];
  /** What they take up, from the pile to the last place. */
  area: { left: number; top: number; width: number; height: number };
}

/** Counted tiles lie smaller than they flew. */
export const COUNTED_SCALE = 0.72;
/** How far around its middle the pile lies, as parts of the board. */
export const PILE_REACH = { x: 0.23, y: 0.08 };
const GAP = 5;
const EDGE = 6;

export const layOutTally = ({ width, height }: Size, count: number): TallyLayout => {
  const wide = Math.min(46, Math.max(24, Math.floor(width / 8.5)));
  const step = wide * COUNTED_SCALE + GAP;
  const rowStep = wide * 2 * COUNTED_SCALE + GAP;
  const perRow = Math.max(4, Math.floor((width * 0.92) / step));
  const rows = Math.ceil(count / perRow);
  const top = Math.min(height * 0.68, height - EDGE - rows * rowStep + GAP);
  const slots = Array.from({ length: count }, (_, place): Point => {
    const row = Math.floor(place / perRow);
    const inRow = Math.min(perRow, count - row * perRow);
    return {
      x: width / 2 + ((place % perRow) - (inRow - 1) / 2) * step,
      y: top + row * rowStep + wide * COUNTED_SCALE,
    };
  });
  const pile = { x: width / 2, y: height * 0.47 };
  const across = Math.max(Math.min(perRow, count) * step, 2 * (PILE_REACH.x * width + wide));
  const highest = pile.y - PILE_REACH.y * height - wide;
  const area = {
    left: (width - across) / 2,
    top: highest,
    width: across,
    height: top + rows * rowStep - highest,
  };
  return { wide, area, pile, slots };
};

/** All in milliseconds from the start of the count. */
interface TallyTimes {
  flight: number;
  takeOffs: number[];
  steps: { at: number; length: number }[];
  /** The last tile has been counted. */
  counted: number;
}

/** `pace` is how much longer the player wants things to take. */
export const timeTally = (count: number, pace: number): TallyTimes => {
  const speed = 0.8 + (pace - 1) * 0.4;
  const apart = Math.min(40, 520 / count);
  const flight = Math.round(720 * speed);
  const usual = Math.round(Math.min(380, Math.max(170, 3_600 / count)) * speed);
  let at = 140 + count * apart + flight + 260;
  const steps = Array.from({ length: count }, (_, place) => {
    const length = usual * (place < 3 ? 1.35 : 1);
    const step = { at, length };
    at += length;
    return step;
  });
  const takeOffs = steps.map((_, place) => 140 + place * apart);
  return { flight, takeOffs, steps, counted: at };
};
