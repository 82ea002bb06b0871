import { displaceMidpoints, type Point, type Polyline, type Random, type SideSign } from './seam';

export interface BoltStroke {
  pts: Polyline;
  /** Width, as a share of the main stroke's. */
  w: number;
}
export type Bolt = readonly BoltStroke[];

const FORK_WIDTH = 0.5;
const SUB_FORK_WIDTH = 0.28;

const pickPoint = (line: Polyline, part: number): Point => line[Math.floor(line.length * part)]!;

const along = ([x, y]: Point, angle: number, length: number): Point => [
  x + Math.cos(angle) * length,
  y + Math.sin(angle) * length,
];

/** Turned away from `angle` to either side, by at least `least` radians. */
const turned = (random: Random, angle: number, least: number, more: number): number =>
  angle + (random() < 0.5 ? -1 : 1) * (least + random() * more);

/** The main line, the first stroke, with forks that grow out of it. */
export const forkBolt = (
  random: Random,
  main: Polyline,
  length: number,
  angle: number,
  forks: number,
): Bolt => {
  const strokes: BoltStroke[] = [{ pts: main, w: 1 }];
  for (let fork = 0; fork < forks; fork++) {
    const base = pickPoint(main, 0.08 + random() * 0.78);
    const heading = turned(random, angle, 0.3, 0.55);
    const reach = length * (0.1 + random() * 0.26);
    const pts = displaceMidpoints(random, base, along(base, heading, reach), 0.24 * reach, 4);
    strokes.push({ pts, w: FORK_WIDTH });
    if (random() >= 0.45) continue;
    const subBase = pickPoint(pts, 0.3 + random() * 0.4);
    const subHeading = turned(random, heading, 0.4, 0.5);
    const subReach = reach * (0.3 + random() * 0.3);
    const subEnd = along(subBase, subHeading, subReach);
    strokes.push({
      pts: displaceMidpoints(random, subBase, subEnd, 0.3 * subReach, 3),
      w: SUB_FORK_WIDTH,
    });
  }
  return strokes;
};

const distance = (a: Point, b: Point): number => Math.hypot(b[0] - a[0], b[1] - a[1]) || 1;

export const boltBetween = (
  random: Random,
  start: Point,
  end: Point,
  { rough = 0.2, depth = 6, forks = 4 } = {},
): Bolt => {
  const length = distance(start, end);
  const main = displaceMidpoints(random, start, end, length * rough, depth);
  const angle = Math.atan2(end[1] - start[1], end[0] - start[0]);
  return forkBolt(random, main, length, angle, forks);
};

/** A bolt that runs down a given line, trembling by `shake` px. */
export const boltAlongSeam = (
  random: Random,
  line: Polyline,
  { forks = 6, shake = 4 } = {},
): Bolt => {
  const main = line.map(
    ([x, y]): Point => [x + (random() - 0.5) * shake, y + (random() - 0.5) * shake * 0.4],
  );
  return forkBolt(random, main, distance(main[0]!, main.at(-1)!), Math.PI / 2, forks);
};

/** The bolt while it still grows: the first part of every stroke. */
export const truncateBolt = (bolt: Bolt, part: number): Bolt =>
  part >= 1
    ? bolt
    : bolt.map(({ pts, w }) => ({
        pts: pts.slice(0, Math.max(2, Math.ceil(pts.length * part))),
        w,
      }));

export interface CrackStroke extends BoltStroke {
  /** Opacity. */
  a: number;
}

/** Hairline cracks that run from the seam into one half. */
export const crackHairlines = (
  random: Random,
  seam: Polyline,
  w: number,
  direction: SideSign,
  count = 11,
): CrackStroke[] => {
  const cracks: CrackStroke[] = [];
  for (let crack = 0; crack < count; crack++) {
    const base = pickPoint(seam, 0.06 + (0.88 * (crack + random() * 0.8)) / count);
    const reach = w * (0.05 + random() * 0.22);
    const angle = (random() - 0.5) * 1.1;
    const end: Point = [
      base[0] + direction * Math.cos(angle) * reach,
      base[1] + Math.sin(angle) * reach * 0.8,
    ];
    const pts = displaceMidpoints(random, base, end, 0.35 * reach, 4);
    cracks.push({ pts, w: 0.6 + random() * 0.6, a: 0.28 + random() * 0.4 });
    if (random() >= 0.55) continue;
    const from = pickPoint(pts, 0.3 + random() * 0.4);
    const length = reach * (0.3 + random() * 0.3);
    const heading = turned(random, angle, 0.5, 0.6);
    const to: Point = [
      from[0] + direction * Math.cos(heading) * length,
      from[1] + Math.sin(heading) * length,
    ];
    cracks.push({
      pts: displaceMidpoints(random, from, to, 0.4 * length, 3),
      w: 0.5,
      a: 0.22 + random() * 0.25,
    });
  }
  return cracks;
};
