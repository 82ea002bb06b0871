/** Gives numbers from 0 up to 1. */
export type Random = () => number;
/** CSS pixels of the card, x to the right and y downwards. */
export type Point = readonly [x: number, y: number];
export type Polyline = readonly Point[];
/** The left half of the card or the right one. */
export type SideSign = -1 | 1;

const CALMER = 0.52;

/** Bends a straight line into a jagged one of 2^passes + 1 points. */
export const displaceMidpoints = (
  random: Random,
  start: Point,
  end: Point,
  amplitude: number,
  passes: number,
  perpendicular = true,
): Polyline => {
  let line: Point[] = [start, end];
  for (let reach = amplitude, pass = 0; pass < passes; pass++, reach *= CALMER) {
    line = line.flatMap((to, place) => {
      const from = line[place - 1];
      if (!from) return [to];
      const shift = (random() - 0.5) * reach;
      const middle: Point = [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2];
      if (!perpendicular) return [[middle[0] + shift, middle[1]] as Point, to];
      const [dx, dy] = [to[0] - from[0], to[1] - from[1]];
      const length = Math.hypot(dx, dy) || 1;
      return [[middle[0] - (dy / length) * shift, middle[1] + (dx / length) * shift] as Point, to];
    });
  }
  return line;
};

/** The tear from the top of the card to its bottom. */
export const buildSeam = (random: Random, w: number, h: number): Polyline => {
  const line = displaceMidpoints(random, [0.57 * w, 0], [0.43 * w, h], 0.13 * w, 6, false);
  return line.map(([x, y], place) => {
    const kept = Math.min(0.8 * w, Math.max(0.2 * w, x));
    const isEnd = place === 0 || place === line.length - 1;
    return [isEnd ? kept : kept + (random() - 0.5) * 2.4, y];
  });
};

export const seamXAt = (seam: Polyline, y: number): number => {
  const next = seam.findIndex(point => point[1] >= y);
  const below = seam[next < 0 ? seam.length - 1 : next]!;
  const above = seam[next - 1];
  if (!above) return below[0];
  const part = (y - above[1]) / (below[1] - above[1] || 1);
  return above[0] + (below[0] - above[0]) * part;
};

/** The part of the card that lies on one side of the seam, with as much `room` around the card. */
export const halfPolygon = (
  seam: Polyline,
  w: number,
  h: number,
  side: SideSign,
  room = 0,
): Polyline => {
  const edge = side < 0 ? -room : w + room;
  if (!room) return [[edge, 0], ...seam, [edge, h]];
  const [top, bottom] = [seam[0]![0], seam.at(-1)![0]];
  return [[edge, -room], [top, -room], ...seam, [bottom, h + room], [edge, h + room]];
};
