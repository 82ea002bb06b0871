import { seededRandom } from '../../domain/base/seededRandom';
import { lighten, type Rgb, type SceneSide } from './color';
import { type Bolt, boltAlongSeam, boltBetween, truncateBolt } from './lightning';
import {
  displaceMidpoints,
  type Point,
  type Polyline,
  type Random,
  type SideSign,
  seamXAt,
} from './seam';
import { clamp01, gapAt, type Stretch } from './timeline';

interface FlickerStep {
  t0: number;
  /** Strength. */
  k: number;
}

export interface ScheduledBolt {
  t0: number;
  /** Ms until it has its full length. */
  grow: number;
  col: Rgb;
  big: number;
  flick: readonly FlickerStep[];
  build(random: Random): Bolt;
}

/** What the bolts need to know of the scene. */
export interface BoltGround extends Stretch {
  readonly w: number;
  readonly h: number;
  readonly margin: number;
  readonly seed: number;
  readonly seam: Polyline;
  readonly home: SceneSide;
  readonly away: SceneSide;
  readonly mid: Rgb;
  readonly light: Rgb;
}

const FLICKER_PATTERN = [1, 0.35, 0.95, 0.25, 0.7, 0.2, 0.45, 0.1] as const;
/** A bolt is gone this long after its last flicker. */
const LAST_STEP_MS = 70;
const BRIGHT_MS = 24;

const flicker = (t0: number, steps: number, gap = 42): FlickerStep[] =>
  FLICKER_PATTERN.slice(0, steps).map((k, step) => ({ t0: t0 + step * gap, k }));

const arcs = (ground: BoltGround, random: Random): ScheduledBolt[] => {
  const { h, scale, seam, lite } = ground;
  const count = lite ? 6 : 10;
  return Array.from({ length: count }, (_, arc) => {
    const t0 = 640 + (arc / count) * 680 + random() * 50;
    const y = h * (0.08 + random() * 0.84);
    const isBridge = random() < 0.55;
    const side: SideSign = random() < 0.5 ? -1 : 1;
    const reach = (50 + random() * 90) * scale;
    const steps = 3 + Math.floor(random() * 2);
    const gap = gapAt(ground, t0 + 30);
    const x = seamXAt(seam, y);
    const timing = { t0, grow: 20, flick: flicker(t0, steps, 36) };
    if (isBridge) {
      return {
        ...timing,
        col: lighten(ground.mid, 0.3),
        big: 0.7,
        build: r => {
          const end: Point = [x + gap + 3, y + (r() - 0.5) * 50];
          return boltBetween(r, [x - gap - 3, y], end, { rough: 0.45, depth: 4, forks: 1 });
        },
      };
    }
    return {
      ...timing,
      col: lighten((side < 0 ? ground.home : ground.away).color, 0.2),
      big: 0.5,
      build: r => {
        const end: Point = [x + side * (gap + reach), y + (r() - 0.5) * reach];
        return boltBetween(r, [x + side * gap, y], end, { rough: 0.35, depth: 4, forks: 2 });
      },
    };
  });
};

/** Every bolt of the scene in its fixed order: the place in the list seeds its shapes. */
export const scheduleBolts = (ground: BoltGround, random: Random): ScheduledBolt[] => {
  const { w, h, margin, scale, seam, home, away, light, lite } = ground;
  const top = (x: number): Point => [x, -0.85 * margin];
  const onSeam = (part: number, beside: number): Point => [
    seamXAt(seam, part * h) + beside,
    part * h,
  ];

  const start = seam[0]!;
  const entry = top(start[0] + 6);
  const leadIn = displaceMidpoints(
    seededRandom(ground.seed + 3),
    entry,
    start,
    0.2 * margin,
    3,
  ).slice(0, -1);
  const downTheSeam = seam.filter((_, place) => place % 5 === 0 || place === seam.length - 1);
  const main = [...leadIn, ...downTheSeam];

  const strike = (
    t0: number,
    grow: number,
    side: SceneSide,
    big: number,
    flick: FlickerStep[],
    from: number,
    to: Point,
    shape: { depth: number; forks: number },
  ): ScheduledBolt => ({
    t0,
    grow,
    col: side.color,
    big,
    flick,
    build: r => boltBetween(r, top(from * w), to, { rough: 0.2, ...shape }),
  });
  const long = { depth: 6, forks: 4 };
  const short = { depth: 5, forks: 2 };

  return [
    {
      t0: 186,
      grow: 70,
      col: light,
      big: 1.35,
      flick: flicker(186, 8),
      build: r => boltAlongSeam(r, main, { forks: lite ? 5 : 8, shake: 5 * scale }),
    },
    strike(210, 60, home, 0.9, flicker(210, 6, 48), 0.12, onSeam(0.5, -4), long),
    strike(230, 60, away, 0.9, flicker(230, 6, 48), 0.88, onSeam(0.55, 4), long),
    ...arcs(ground, random),
    strike(1410, 50, home, 0.85, flicker(1410, 4, 40), 0.18, onSeam(0.45, -2), short),
    strike(1420, 50, away, 0.85, flicker(1420, 4, 40), 0.82, onSeam(0.5, 2), short),
    {
      t0: 1490,
      grow: 40,
      col: light,
      big: 1.1,
      flick: flicker(1490, 5, 40),
      build: r => boltAlongSeam(r, main, { forks: 5, shake: 4 * scale }),
    },
  ];
};

export interface VisibleBolt {
  bolt: Bolt;
  col: Rgb;
  big: number;
  strength: number;
  /** The light round it stays where the first stroke ran and dies away there: large areas must not flash. */
  glow: { bolt: Bolt; strength: number };
}

/** Shapes by bolt and flicker step; every step shows a new one, every run the same ones. */
export type BoltShapes = Map<string, Bolt>;

/** The bolts that light the scene at `t`. */
export const boltsAt = (
  schedule: readonly ScheduledBolt[],
  shapes: BoltShapes,
  seed: number,
  t: number,
): VisibleBolt[] =>
  schedule.flatMap((entry, index) => {
    const end = entry.flick.at(-1)!.t0 + LAST_STEP_MS;
    const step = entry.flick.findLastIndex(({ t0 }) => t0 <= t);
    const now = entry.flick[step];
    if (!now || t > end) return [];
    const shapeOf = (step: number): Bolt => {
      const key = `${index}:${step}`;
      const known = shapes.get(key);
      if (known) return known;
      const built = entry.build(seededRandom(seed * 7 + index * 101 + step * 13));
      shapes.set(key, built);
      return built;
    };
    const first = truncateBolt(shapeOf(0), clamp01((t - entry.t0) / entry.grow));
    return [
      {
        bolt: step === 0 ? first : shapeOf(step),
        col: entry.col,
        big: entry.big,
        strength: now.k * (t - now.t0 > BRIGHT_MS ? 0.8 : 1),
        glow: { bolt: first, strength: 0.8 * (1 - (t - entry.t0) / (end - entry.t0)) },
      },
    ];
  });
