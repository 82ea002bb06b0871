import type { HistoryEntry, SeenEntry } from './types';

/**
 * Where the played tiles lie. The line runs both ways from its first tile and turns back at a chosen
 * half-width, downwards on the right and upwards on the left. A tile is 2 units long and 1 wide.
 */

/** Degrees by where a tile's first half points. */
export const ROT = { W: 0, N: 90, E: 180, S: 270 } as const;

export interface ChainEntry {
  a: number;
  b: number;
  dbl: boolean;
}

export interface TilePlacement {
  /** Place in the chain; -1 for where the next tile would go. */
  i: number;
  /** The centre. */
  x: number;
  y: number;
  w: number;
  h: number;
  rot: number;
  dbl: boolean;
  /** A double that moved half a unit out of another's way. */
  nudge?: true;
  /** A double at which the line turns. */
  bend?: 'S' | 'N';
}

interface Box {
  x0: number;
  x1: number;
  y0: number;
  y1: number;
}

export interface ChainLayout {
  tiles: TilePlacement[];
  nextL: TilePlacement | null;
  nextR: TilePlacement | null;
  box: Box;
  /** Where the first tile will lie, until there is one. */
  center?: Pick<TilePlacement, 'x' | 'y' | 'w' | 'h' | 'rot'>;
}

export interface ChainFit {
  /** Pixels per unit. */
  u: number;
  cap: number;
  L: ChainLayout;
}

const LYING = { w: 2, h: 1 };
const UPRIGHT = { w: 1, h: 2, rot: ROT.N };
const TOUCH = 1e-6;

const overlaps = (one: TilePlacement, other: TilePlacement): boolean =>
  Math.min(one.x + one.w / 2, other.x + other.w / 2) -
    Math.max(one.x - one.w / 2, other.x - other.w / 2) >
    TOUCH &&
  Math.min(one.y + one.h / 2, other.y + other.h / 2) -
    Math.max(one.y - one.h / 2, other.y - other.h / 2) >
    TOUCH;

/** Two upright tiles side by side but out of step: it looks as if they were joined. */
const outOfStep = (one: TilePlacement, other: TilePlacement): boolean => {
  const apart = Math.abs(one.y - other.y);
  return (
    other.h === 2 && Math.abs(one.x - other.x) < 1 + TOUCH && apart > 1e-9 && apart < 2 - TOUCH
  );
};

/** One side of the line as it grows: `out` is 1 for the right arm and -1 for the left. */
interface Arm {
  out: 1 | -1;
  /** Where the next tile begins, and the way it goes. */
  edge: number;
  row: number;
  step: 1 | -1;
  justTurned: boolean;
  afterCross: boolean;
  hasTurned: boolean;
  nudged: boolean;
  pieces: TilePlacement[];
}

const newArm = (out: 1 | -1, opener: TilePlacement): Arm => ({
  out,
  edge: (out * opener.w) / 2,
  row: 0,
  step: out,
  justTurned: false,
  afterCross: opener.dbl,
  hasTurned: false,
  nudged: false,
  pieces: [opener],
});

const hasRoom = ({ step, edge }: Arm, cap: number, units: number): boolean =>
  step * edge + units <= cap;

const collides = ({ pieces }: Arm, piece: TilePlacement): boolean =>
  pieces.some(other => overlaps(piece, other) || outOfStep(piece, other));

const lying = ({ edge, step, row, out }: Arm, i: number): TilePlacement => {
  const rot = step === out ? ROT.W : ROT.E;
  return { i, x: edge + step, y: row, ...LYING, rot, dbl: false };
};

/** The tile hangs from its row towards the next one. */
const turning = ({ edge, step, row, out }: Arm, i: number, dbl: boolean): TilePlacement => ({
  i,
  x: edge + step / 2,
  y: row + out / 2,
  ...UPRIGHT,
  dbl,
});

const crosswise = ({ edge, step, row }: Arm, i: number): TilePlacement => ({
  i,
  x: edge + step / 2,
  y: row,
  ...UPRIGHT,
  dbl: true,
});

/** The next row runs back, this many units further out. */
const turnBack = (arm: Arm, rows: number): void => {
  arm.edge += arm.step;
  arm.row += rows * arm.out;
  arm.step = arm.step === 1 ? -1 : 1;
  Object.assign(arm, { justTurned: true, hasTurned: true, afterCross: false, nudged: false });
};

/** Where a tile that isn't a double would go. */
const nextPlain = (arm: Arm, cap: number, i: number): TilePlacement =>
  hasRoom(arm, cap, 2) || arm.afterCross ? lying(arm, i) : turning(arm, i, false);

const addPlain = (arm: Arm, cap: number, i: number): TilePlacement => {
  const piece = nextPlain(arm, cap, i);
  if (piece.h === 2) turnBack(arm, 2);
  else {
    arm.edge += 2 * arm.step;
    Object.assign(arm, { justTurned: false, afterCross: false });
  }
  return piece;
};

const addCrosswise = (arm: Arm, i: number): TilePlacement => {
  let piece = crosswise(arm, i);
  if (collides(arm, piece)) {
    piece = { ...piece, y: arm.row + arm.out / 2, nudge: true };
    arm.nudged = true;
  }
  arm.edge += arm.step;
  Object.assign(arm, { justTurned: false, afterCross: true });
  return piece;
};

const addDouble = (arm: Arm, cap: number, i: number): TilePlacement => {
  if (arm.justTurned) {
    arm.row += arm.out / 2;
    return addCrosswise(arm, i);
  }
  if (hasRoom(arm, cap, 3) || arm.afterCross) return addCrosswise(arm, i);

  const bend = crosswise(arm, i);
  if (arm.hasTurned && !arm.nudged && !collides(arm, bend)) {
    turnBack(arm, 1.5);
    return { ...bend, bend: arm.out === 1 ? 'S' : 'N' };
  }
  const piece = turning(arm, i, true);
  turnBack(arm, 2);
  return piece;
};

const boxOf = (pieces: readonly TilePlacement[]): Box => {
  const box = { x0: 0, x1: 0, y0: 0, y1: 0 };
  for (const { x, y, w, h } of pieces) {
    box.x0 = Math.min(box.x0, x - w / 2);
    box.x1 = Math.max(box.x1, x + w / 2);
    box.y0 = Math.min(box.y0, y - h / 2);
    box.y1 = Math.max(box.y1, y + h / 2);
  }
  return box;
};

export const layout = (chain: readonly ChainEntry[], opener: number, cap: number): ChainLayout => {
  const first = chain[opener];
  if (!first) {
    const center = { x: 0, y: 0, ...LYING, rot: ROT.W };
    return {
      tiles: [],
      nextL: null,
      nextR: null,
      center,
      box: boxOf([{ ...center, i: 0, dbl: false }]),
    };
  }
  const shape = first.dbl ? UPRIGHT : { ...LYING, rot: ROT.W };
  const middle: TilePlacement = { i: opener, x: 0, y: 0, ...shape, dbl: first.dbl };
  const right = newArm(1, middle);
  const left = newArm(-1, middle);
  const add = (arm: Arm, i: number) => {
    arm.pieces.push(chain[i]!.dbl ? addDouble(arm, cap, i) : addPlain(arm, cap, i));
  };
  for (let i = opener + 1; i < chain.length; i++) add(right, i);
  for (let i = opener - 1; i >= 0; i--) add(left, i);

  const tiles = [...left.pieces.slice(1).reverse(), ...right.pieces];
  const nextR = nextPlain(right, cap, -1);
  const nextL = nextPlain(left, cap, -1);
  return { tiles, nextL, nextR, box: boxOf([...tiles, nextR, nextL]) };
};

/** The first tile's place in the chain: every tile put down on the left came before it. */
export const openerIndex = (history: readonly (HistoryEntry | SeenEntry)[]): number =>
  history.filter(entry => entry.k === 'play' && entry.end === 'L').length;

const CAPS = { least: 3, most: 40 };
const UNIT = { least: 16, most: 52 };
const FULL_CHAIN: ChainEntry[] = Array.from({ length: 28 }, () => ({ a: 0, b: 1, dbl: false }));
const FULL_OPENERS = [14, 7, 21];

/** The biggest unit at which a layout fits, with half a unit of margin all round. */
export const unitFor = ({ box }: ChainLayout, width: number, height: number): number =>
  Math.min(width / (box.x1 - box.x0 + 1), height / (box.y1 - box.y0 + 1));

const chosenCaps = new Map<string, number>();

/** The half-width at which a full line is drawn biggest; found once for each size of board. */
export const capFor = (
  width: number,
  height: number,
  smallest?: number,
  largest?: number,
): number => {
  const [least, most] = [smallest || UNIT.least, largest || UNIT.most];
  const key = [Math.round(width / 8), Math.round(height / 8), least, most].join(':');
  const known = chosenCaps.get(key);
  if (known !== undefined) return known;

  let best = { cap: CAPS.least, unit: Number.NEGATIVE_INFINITY };
  for (let cap = CAPS.least; cap <= CAPS.most; cap++) {
    const units = FULL_OPENERS.map(opener =>
      unitFor(layout(FULL_CHAIN, opener, cap), width, height),
    );
    const unit = Math.min(most, ...units);
    if (unit >= best.unit - 1e-9) best = { cap, unit };
  }
  chosenCaps.set(key, best.cap);
  return best.cap;
};

/** The line as it fits a board of this size, in pixels. */
export const fit = (
  chain: readonly ChainEntry[],
  opener: number,
  width: number,
  height: number,
  smallest?: number,
  largest?: number,
): ChainFit => {
  const [least, most] = [smallest || UNIT.least, largest || UNIT.most];
  const cap = capFor(width, height, least, most);
  const L = layout(chain, opener, cap);
  const u = Math.min(most, Math.max(least, Math.floor(unitFor(L, width, height))));
  return { u, cap, L };
};

/** The layout as one object, for the page's globals. */
export const DominoLayout = { layout, fit, capFor, openerIndex, ROT };
