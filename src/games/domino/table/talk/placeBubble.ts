import type { Point } from '../tableState';

/** Finds room for a speech bubble: near its speaker, and not on anything that must be seen. */

export interface Box extends Point {
  width: number;
  height: number;
}

type TailSide = 'left' | 'right' | 'up' | 'down';

export interface Placed extends Point {
  /** The edge that points at the speaker, and how far along it the tail is. */
  tail: TailSide;
  along: number;
}

const GAP = 10;
const STEP = 8;
/** The tail keeps clear of round corners. */
const CORNER = 16;
/** How far from the edge the words start when a bubble is beside its speaker. */
const FIRST_LINE = 22;
/** How many pixels further away a bubble goes to hide one square pixel less of tiles, if it is soon read. */
const TILE_COST = 0.005;

const overlap = (one: Box, other: Box): number => {
  const wide = Math.min(one.x + one.width, other.x + other.width) - Math.max(one.x, other.x);
  const high = Math.min(one.y + one.height, other.y + other.height) - Math.max(one.y, other.y);
  return wide > 0 && high > 0 ? wide * high : 0;
};

const overlapWith = (box: Box, others: readonly Box[]): number =>
  others.reduce((sum, other) => sum + overlap(box, other), 0);

export const overlapsAny = (box: Box, others: readonly Box[]): boolean =>
  others.some(other => overlap(box, other) > 0);

const within = (value: number, least: number, most: number): number =>
  Math.max(least, Math.min(value, Math.max(least, most)));

const middle = ({ x, y, width, height }: Box): Point => ({ x: x + width / 2, y: y + height / 2 });

interface Surroundings {
  speaker: Box;
  /** Bubbles stay in here. */
  room: Box;
  /** Open ends, sums, and what others say. */
  taken: readonly Box[];
  /** Tiles on the table: covered only where there is no better place nearby. */
  tiles?: readonly Box[];
  /** Higher for what stays there for long. */
  tileCost?: number;
}

const tailOf = (box: Box, speaker: Box): Pick<Placed, 'tail' | 'along'> => {
  const { x, y } = middle(speaker);
  if (box.x >= speaker.x + speaker.width || box.x + box.width <= speaker.x) {
    const tail = box.x > x ? 'left' : 'right';
    return { tail, along: within(y - box.y, CORNER, box.height - CORNER) };
  }
  return {
    tail: box.y > y ? 'up' : 'down',
    along: within(x - box.x, CORNER, box.width - CORNER),
  };
};

/** All points are in the coordinates of the bubbles' layer. */
export const placeBubble = (
  { width, height }: { width: number; height: number },
  { speaker, room, taken, tiles = [], tileCost = TILE_COST }: Surroundings,
): Placed => {
  const { x, y } = middle(speaker);
  const far = middle(room);
  const isAside = Math.abs(x - far.x) > room.width / 4;
  const isLeft = x < far.x;
  const lowest = room.y + room.height - height;
  const rightmost = room.x + room.width - width;
  const isBelow = y > room.y + room.height - speaker.height;

  // Beside a speaker at the edge, above one at the foot, below one at the top
  const beside = isLeft ? speaker.x + speaker.width + GAP : speaker.x - GAP - width;
  const home: Point =
    isAside && !isBelow
      ? { x: beside, y: y - FIRST_LINE }
      : {
          x: isAside ? speaker.x + (isLeft ? 0 : speaker.width - width) : x - width / 2,
          y: isBelow ? speaker.y - GAP - height : speaker.y + speaker.height + GAP,
        };

  const beyond = taken.flatMap(other => [other.x - GAP - width, other.x + other.width + GAP]);
  const columns = [home.x, beside, room.x, rightmost, ...beyond].map(left =>
    within(left, room.x, rightmost),
  );
  let best = { x: columns[0]!, y: within(home.y, room.y, lowest) };
  const costOf = (spot: Point): number => {
    const box = { ...spot, width, height };
    const covered = overlapWith(box, taken) + overlap(box, speaker);
    const away = Math.abs(spot.x - home.x) * 2 + Math.abs(spot.y - home.y);
    return covered * 100 + overlapWith(box, tiles) * tileCost + away;
  };
  let least = costOf(best);
  for (let top = room.y; top <= lowest && least > 0; top += STEP) {
    for (const left of columns) {
      const spot = { x: left, y: top };
      const cost = costOf(spot);
      if (cost < least) [least, best] = [cost, spot];
    }
  }
  return { ...best, ...tailOf({ ...best, width, height }, speaker) };
};
