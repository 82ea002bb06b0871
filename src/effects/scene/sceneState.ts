import { fnv1a, seededRandom } from '../../domain/base/seededRandom';
import {
  type BoltGround,
  type BoltShapes,
  type ScheduledBolt,
  scheduleBolts,
} from './boltSchedule';
import { lighten, materialOf, mixColor, parseColor, type Rgb, type SceneSide } from './color';
import type { GlowGround } from './drawGlows';
import { type CrackStroke, crackHairlines } from './lightning';
import { noParticles, stepParticles } from './particles';
import { buildSeam, type SideSign } from './seam';
import { clamp01 } from './timeline';

type PickedSide = 'home' | 'away' | 'draw';

export interface SceneLook {
  /** Of the home (left) and the away (right) side. */
  colors?: readonly [string, string];
  choice?: PickedSide;
  /** Fixes every random shape; a match id of any kind. */
  seed?: number | string;
  /** The light form for weak devices. */
  lite?: boolean;
}

/** Everything that one run of the scene knows; it needs no page. */
export interface SceneState extends GlowGround, BoltGround {
  /** Corner radius of the card in px. */
  readonly radius: number;
  /** The half that the pick favours, 0 for a draw. */
  readonly pick: SideSign | 0;
  readonly cracks: { readonly home: CrackStroke[]; readonly away: CrackStroke[] };
  readonly bolts: readonly ScheduledBolt[];
  readonly boltShapes: BoltShapes;
  /** Ms up to which the particles have moved. */
  clock: number;
}

const DRAW_COLOR: Rgb = [255, 204, 80];
const SCENE_SALT = 1374496523;
const FULL_DENSITY = 1;
export const LOW_DENSITY = 0.55;
/** Longest step of the particles in ms, whatever the frame rate. */
const MAX_STEP = 16;

const PICKS: Record<PickedSide, SideSign | 0> = { home: -1, draw: 0, away: 1 };

/** Ids of digits count as numbers; any other text gets a number of its own. */
const seedNumber = (seed: number | string): number => {
  const value = String(seed).trim() === '' ? Number.NaN : Number(seed);
  return Number.isFinite(value) ? value >>> 0 : fnv1a(seed);
};

const createSide = (color: string): SceneSide => {
  const rgb = parseColor(color);
  return { color: rgb, material: materialOf(rgb) };
};

export const createSceneState = (
  { w, h, radius }: { w: number; h: number; radius: number },
  {
    colors = ['#4d7cff', '#e63946'],
    choice = 'draw',
    seed: givenSeed = 1,
    lite = false,
  }: SceneLook = {},
): SceneState => {
  const seed = seedNumber(givenSeed);
  const random = seededRandom(seed ^ SCENE_SALT);
  const home = createSide(colors[0]);
  const away = createSide(colors[1]);
  const mid = mixColor(home.color, away.color, 0.5);
  const seam = buildSeam(random, w, h);
  const hairlines = lite ? 8 : 12;
  const cracks = {
    home: crackHairlines(random, seam, w, -1, hairlines),
    away: crackHairlines(random, seam, w, 1, hairlines),
  };
  const ground = {
    w,
    h,
    radius,
    seed,
    seam,
    home,
    away,
    mid,
    lite,
    light: lighten(mid, 0.4),
    scale: Math.min(1.9, Math.max(0.8, w / 360)),
    margin: Math.round(Math.max(36, 0.12 * w)),
    maxGap: Math.max(14, 0.075 * w),
  };
  return {
    ...ground,
    random,
    cracks,
    bolts: scheduleBolts(ground, random),
    boltShapes: new Map(),
    pick: PICKS[choice] ?? 0,
    pickColor: { home: home.color, away: away.color, draw: DRAW_COLOR }[choice] ?? DRAW_COLOR,
    density: lite ? LOW_DENSITY : FULL_DENSITY,
    particles: noParticles(),
    badge: null,
    clock: 0,
  };
};

/** Lets everything that flies catch up with `t`. A time before the clock only sets it back. */
export const advanceScene = (scene: SceneState, t: number): void => {
  if (t < scene.clock) scene.clock = t;
  while (scene.clock < t) {
    const step = Math.min(MAX_STEP, t - scene.clock);
    scene.clock += step;
    stepParticles(scene, scene.clock, step / 1000);
  }
};

/** How much a half takes part in the glow: the picked one in full, the other faintly. */
export const emphasisOf = ({ pick }: SceneState, side: SideSign): number =>
  pick === 0 || pick === side ? 1 : 0.28;

/** Share of a crack that has drawn itself out from the seam. */
export const crackShownAt = (t: number, index: number): number => {
  const grown = clamp01((t - 120 - 16 * index) / 240);
  return t > 1540 ? grown * clamp01((1960 - t) / 420) : grown;
};
