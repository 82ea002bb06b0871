/*
 * Turns a seed into the bolts and sparks of a card's overlay, as plain data for whoever draws it.
 * makeBolts runs a jagged main line along the seam, hangs branches on it and writes each line as
 * SVG path text; makeSparks picks a flight pattern by preset and draws each spark's values from
 * it. Each call makes its own generator and takes numbers from it in a fixed order, so adding,
 * removing or moving a single draw changes all that follows for every seed.
 */
import { type CardPresetId, presetTraits } from '../../domain/app/cardStyles';
import { seededRandom } from '../../domain/base/seededRandom';

/** Places in the overlay's box of 100 x 100, which is stretched over the card. */
type Point = readonly [x: number, y: number];

interface BoltPath {
  d: string;
  /** Width relative to the main path's. */
  w: number;
}
export interface CardBolt {
  /** Seconds into the cycle. */
  delay: number;
  paths: BoltPath[];
}

const round = (value: number, decimals: number): number => Number(value.toFixed(decimals));

/** The overlay's seam has the slant of the lock-in scene's. */
const seamX = (y: number): number => 57 - 0.14 * y;

const jagged = (
  random: () => number,
  start: Point,
  end: Point,
  amplitude: number,
  rounds: number,
): Point[] => {
  let line = [start, end];
  // Each round puts a shifted midpoint into every segment, so 2 points become 2^rounds + 1: 33
  // after 5 rounds. The reach shrinks as the segments do, from 15 to 8.25 to about 4.5, which
  // keeps the fine detail small.
  for (let reach = amplitude, round = 0; round < rounds; round++, reach *= 0.55) {
    line = line.flatMap((to, place) => {
      const from = line[place - 1];
      // The first point has no predecessor and passes unchanged. Given points are never moved, so
      // both ends stay where the caller put them.
      if (!from) return [to];
      const x = (from[0] + to[0]) / 2 + (random() - 0.5) * reach;
      const y = (from[1] + to[1]) / 2 + (random() - 0.5) * reach * 0.35;
      return [[x, y], to];
    });
  }
  return line;
};

const pathText = (line: readonly Point[]): string =>
  `M${line.map(([x, y]) => `${x.toFixed(1)} ${y.toFixed(1)}`).join('L')}`;

const makeBranch = (random: () => number, main: readonly Point[]): BoltPath[] => {
  // Starts between 15% and 80% of the way along, away from both ends: index 4 to 26 of the 33
  // points.
  const [x, y] = main[Math.floor(main.length * (0.15 + random() * 0.65))]!;
  const side = random() < 0.5 ? -1 : 1;
  const length = 16 + random() * 22;
  const end: Point = [
    x + side * length * (0.45 + random() * 0.5),
    y + length * (0.55 + random() * 0.5),
  ];
  const branch = jagged(random, [x, y], end, 7, 4);
  const paths = [{ d: pathText(branch), w: 0.55 }];
  if (random() < 0.6) {
    const [fromX, fromY] = branch[Math.floor(branch.length * (0.3 + random() * 0.4))]!;
    const reach = 8 + random() * 10;
    // The minus sign sends the twig to the other side than its branch, though still downwards.
    const tip: Point = [
      fromX - side * reach * (0.45 + random() * 0.5),
      fromY + reach * (0.55 + random() * 0.5),
    ];
    paths.push({ d: pathText(jagged(random, [fromX, fromY], tip, 4, 3)), w: 0.35 });
  }
  return paths;
};

/** The lightning of a locked card: the same bolts for the same match, on every visit. */
export const makeBolts = (seed: number, intensity = 2): { bolts: CardBolt[] } => {
  const random = seededRandom(seed);
  const count = intensity >= 3 ? 3 : 2;
  const bolts = Array.from({ length: count }, (_, bolt) => {
    // Spreads the bolts evenly around the seam, 5 apart: -2.5 and 2.5 for two, -5, 0 and 5 for
    // three, each shifted by up to 1.5.
    const offset = (bolt - (count - 1) / 2) * 5 + (random() - 0.5) * 3;
    // Without an offset the ends lie close to the seam, which runs from 57 at the top to 43 at the
    // bottom. They reach 2 beyond the box on both sides.
    const main = jagged(random, [57 + offset, -2], [43 + 0.6 * offset, 102], 15, 5);
    const branches = Array.from({ length: 2 + intensity }, () => makeBranch(random, main)).flat();
    // The bolts strike one after another: from 0 and 1.9 seconds, or 0, 1.1 and 2.2 at strength 3,
    // each up to 0.4 later.
    const delay = bolt * (intensity >= 3 ? 1.1 : 1.9) + random() * 0.4;
    return { delay: round(delay, 2), paths: [{ d: pathText(main), w: 1 }, ...branches] };
  });
  return { bolts };
};

export interface CardSpark {
  id: number;
  /** % of the card. */
  x: number;
  y: number;
  /** Px of drift. */
  dx: number;
  dy: number;
  /** Size in px, duration and first wait in seconds. */
  s: number;
  d: number;
  t: number;
  /** Which of the two colours it glows in. */
  side: 0 | 1;
}

type Range = readonly [from: number, spread: number];

interface SparkFlight {
  y: Range;
  /** Without it, along the seam. */
  x?: Range;
  /** Without it, the spark stays where it is. */
  dy?: Range;
  dx?: number;
  size: Range;
  seconds: Range;
}

const ACROSS: Range = [4, 92];
const SHORT: Range = [0.9, 1.6];
const FROM_SEAM: SparkFlight = {
  y: [12, 82],
  dy: [-6, -24],
  dx: 56,
  size: [2, 3.5],
  seconds: SHORT,
};

const FLIGHTS: { [preset in CardPresetId]?: SparkFlight } = {
  fire: { y: [70, 28], x: ACROSS, dy: [-40, -70], dx: 30, size: [2, 3], seconds: SHORT },
  frost: { y: [2, 20], x: ACROSS, dy: [60, 90], dx: 40, size: [2, 3], seconds: SHORT },
  cosmic: { y: [4, 90], x: ACROSS, size: [1.5, 2.5], seconds: [1.6, 1.6] },
  gold: { ...FROM_SEAM, x: ACROSS },
};

const SPARK_COUNTS: Record<number, number> = { 1: 7, 2: 12, 3: 18 };
/**
 * Gives the sparks another random sequence than the bolts of the same seed.
 */
const SPARK_SALT = 2654435769;

export const makeSparks = (
  seed: number,
  intensity = 2,
  preset: CardPresetId = 'clash',
): CardSpark[] => {
  const random = seededRandom(seed ^ SPARK_SALT);
  const draw = ([from, spread]: Range): number => from + random() * spread;
  const flight = FLIGHTS[preset] ?? FROM_SEAM;
  // An unlisted strength counts as 12 sparks. A preset's factor multiplies that, and Array.from
  // cuts off any fraction.
  const count = (SPARK_COUNTS[intensity] ?? 12) * (presetTraits(preset).sparkFactor ?? 1);
  return Array.from({ length: count }, (_, id) => {
    // Drawn before x, which depends on it along the seam: at y = 50 the seam is at 50, so x lies
    // within 7 of that.
    const y = draw(flight.y);
    const x = flight.x ? draw(flight.x) : seamX(y) + (random() - 0.5) * 14;
    const dy = flight.dy ? draw(flight.dy) : 0;
    // Here `dx` is the whole width of the drift, centred on 0: 56 gives -28 to 28.
    const dx = flight.dx ? (random() - 0.5) * flight.dx : 0;
    const size = draw(flight.size);
    const seconds = draw(flight.seconds);
    return {
      id,
      x: round(x, 1),
      y: round(y, 1),
      dx: Math.round(dx),
      dy: Math.round(dy),
      s: round(size, 1),
      d: round(seconds, 2),
      t: round(random() * 3, 2),
      side: id % 2 === 0 ? 0 : 1,
    };
  });
};
