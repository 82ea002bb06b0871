import {
  lighten,
  type Material,
  mixColor,
  type Rgb,
  rgbaText,
  type SceneSide,
  WHITE,
} from './color';
import { type Point, type Polyline, type Random, type SideSign, seamXAt } from './seam';
import { type Shard, spawnShards } from './shards';
import type { PuffKind } from './textures';
import { clamp01, gapAt, type Stretch, strainAt, T } from './timeline';

/** Ages and lives in seconds, speeds in px a second. */
export interface Spark {
  x: number;
  y: number;
  vx: number;
  vy: number;
  age: number;
  readonly life: number;
  readonly size: number;
  /** Colour as the canvas wants it. */
  readonly c: string;
  readonly g: number;
  /** What is left of the speed after a 60th of a second. */
  readonly drag: number;
  readonly ember: boolean;
  /** Phase of an ember's sway and twinkle. */
  readonly ph: number;
}

export interface FlyingShard extends Shard {
  age: number;
  readonly mat: Material;
  readonly col: Rgb;
}

export interface Puff {
  x: number;
  y: number;
  vx: number;
  vy: number;
  readonly r0: number;
  readonly r1: number;
  age: number;
  readonly life: number;
  /** Peak opacity. */
  readonly a: number;
  readonly kind: PuffKind;
  rot: number;
  readonly vr: number;
}

export interface Ring {
  readonly x: number;
  readonly y: number;
  readonly t0: number;
  readonly dur: number;
  /** Half the width and half the height of what it grows out of. */
  readonly r0: Point;
  readonly r1: number;
  readonly col: Rgb;
  readonly w: number;
}

type Moment = 'strike' | 'slam' | 'hit';

export interface Particles {
  sparks: Spark[];
  shards: FlyingShard[];
  puffs: Puff[];
  rings: Ring[];
  readonly fired: Set<Moment>;
  lastEmbers: number;
}

export const noParticles = (): Particles => ({
  sparks: [],
  shards: [],
  puffs: [],
  rings: [],
  fired: new Set(),
  lastEmbers: 0,
});

/** What the emitters need to know of the scene. */
export interface ParticleGround extends Stretch {
  readonly w: number;
  readonly h: number;
  readonly seam: Polyline;
  readonly home: SceneSide;
  readonly away: SceneSide;
  readonly light: Rgb;
  /** Colour of the ring at the hit: the picked side's, or a draw's. */
  readonly pickColor: Rgb;
  readonly random: Random;
  readonly particles: Particles;
  /** Where the locked badge is stamped, by its middle; null until there is one. */
  badge: { readonly x: number; readonly y: number; readonly w: number; readonly h: number } | null;
  /** Share of the particles that is emitted. */
  density: number;
}

const TURN = Math.PI * 2;
const RING_MS = 560;
const EMBER_GAP_MS = 22;
const HOT: Rgb = [255, 244, 200];
const PUFF_KINDS: Record<Material, PuffKind> = {
  fire: 'smoke',
  ice: 'mist',
  gold: 'haze',
  plasma: 'haze',
};

const sideOf = (ground: ParticleGround, side: SideSign): SceneSide =>
  side < 0 ? ground.home : ground.away;

const randomSide = (random: Random): SideSign => (random() < 0.5 ? -1 : 1);

const seamPoint =
  (ground: ParticleGround, lo = 0, hi = ground.h) =>
  (): Point => {
    const y = lo + ground.random() * (hi - lo);
    return [seamXAt(ground.seam, y) + (ground.random() - 0.5) * 6, y];
  };

const sparkColor = (random: Random, side: SceneSide): Rgb => {
  const draw = random();
  if (draw < 0.35) return WHITE;
  return draw < 0.5 ? lighten(side.color, 0.45) : side.color;
};

const emitSparks = (
  ground: ParticleGround,
  count: number,
  source: () => Point,
  speed = 1,
  color?: Rgb,
): void => {
  const { random, scale, seam, particles } = ground;
  const total = Math.ceil(count * ground.density);
  for (let spark = 0; spark < total; spark++) {
    const [x, y] = source();
    const side: SideSign = x < seamXAt(seam, y) ? -1 : 1;
    const angle = random() * TURN;
    const v = (180 + random() * 760) * speed * scale;
    particles.sparks.push({
      x,
      y,
      vx: Math.cos(angle) * v * 1.1 + side * 120 * scale,
      vy: Math.sin(angle) * v * 0.8 - 90 * scale,
      age: 0,
      c: rgbaText(color ?? sparkColor(random, sideOf(ground, side))),
      life: 0.35 + random() * 0.75,
      size: (0.9 + random() * 1.7) * scale,
      g: 520 * scale,
      drag: 0.965,
      ember: false,
      ph: 0,
    });
  }
};

const emitShards = (ground: ParticleGround, side: SideSign, count: number, speed: number): void => {
  const { random, seam, h, scale, density, particles } = ground;
  const { material, color } = sideOf(ground, side);
  const shards = spawnShards(random, seam, h, side, Math.round(count * density), scale, speed);
  for (const shard of shards) {
    particles.shards.push({ ...shard, age: -shard.delay, mat: material, col: color });
  }
};

const emitPuffs = (ground: ParticleGround, count: number, spread: number): void => {
  const { random, seam, h, scale, particles } = ground;
  const total = Math.ceil(count * ground.density);
  for (let puff = 0; puff < total; puff++) {
    const y = random() * h;
    const side = randomSide(random);
    particles.puffs.push({
      x: seamXAt(seam, y),
      y,
      vx: side * (20 + random() * 90) * scale,
      vy: -(15 + random() * 60) * scale,
      r0: (14 + random() * 18) * scale,
      r1: (60 + random() * 70 * spread) * scale,
      age: 0,
      life: 0.9 + random() * 0.9,
      a: 0.1 + random() * 0.14,
      kind: PUFF_KINDS[sideOf(ground, side).material],
      rot: random() * TURN,
      vr: (random() - 0.5) * 0.8,
    });
  }
};

/** Where a blow lands: the strike on the seam, the last one on the badge that it stamps. */
export const blowPoint = ({ seam, h, badge }: ParticleGround, moment: 'strike' | 'hit'): Point => {
  if (moment === 'hit' && badge) return [badge.x, badge.y];
  const y = (moment === 'hit' ? 0.5 : 0.42) * h;
  return [seamXAt(seam, y), y];
};

/** `radius` is a share of the card's width. */
const addRing = (
  { w, scale, particles }: ParticleGround,
  [x, y]: Point,
  t0: number,
  radius: number,
  col: Rgb,
  width: number,
  r0: Point = [0, 0],
): void => {
  const r1 = radius * w * scale;
  particles.rings.push({ x, y, t0, dur: RING_MS, r0, r1, col, w: width * scale });
};

const MOMENTS: Record<Moment, (ground: ParticleGround, t: number) => void> = {
  strike: (ground, t) => {
    emitSparks(ground, 150, seamPoint(ground), 1.1);
    emitSparks(ground, 40, seamPoint(ground, 0.25 * ground.h, 0.55 * ground.h), 1.4, HOT);
    emitShards(ground, -1, 34, 1);
    emitShards(ground, 1, 34, 1);
    emitPuffs(ground, 14, 1);
    const place = blowPoint(ground, 'strike');
    addRing(ground, place, t, 0.62, ground.light, 18);
    addRing(ground, place, t + 90, 0.42, WHITE, 8);
  },
  slam: ground => emitSparks(ground, 30, seamPoint(ground), 0.7),
  hit: (ground, t) => {
    emitSparks(ground, 120, seamPoint(ground), 1.25);
    emitShards(ground, -1, 16, 0.8);
    emitShards(ground, 1, 16, 0.8);
    emitPuffs(ground, 8, 0.8);
    const { badge, pickColor } = ground;
    const from: Point = badge ? [badge.w / 4, badge.h / 2] : [0, 0];
    addRing(ground, blowPoint(ground, 'hit'), t, 0.55, pickColor, 20, from);
  },
};

/** Each moment bursts once, when the stepped time first reaches it. */
const fireMoments = (ground: ParticleGround, t: number): void => {
  const { fired } = ground.particles;
  for (const moment of ['strike', 'slam', 'hit'] as const) {
    if (t < T[moment] || fired.has(moment)) continue;
    fired.add(moment);
    MOMENTS[moment](ground, t);
  }
};

const emberColor = (random: Random, { material, color }: SceneSide): Rgb => {
  switch (material) {
    case 'fire':
      return random() < 0.5 ? [255, 160, 50] : [255, 90, 20];
    case 'gold':
      return [255, 214, 90];
    case 'ice':
      return lighten(color, 0.7);
    case 'plasma':
      return lighten(color, 0.4);
  }
};

/** Embers rise out of the open gap. */
const emitEmbers = (ground: ParticleGround, t: number): void => {
  const { random, seam, h, scale, particles } = ground;
  if (t <= T.strike + 80 || t >= T.slam + 120) return;
  if (t - particles.lastEmbers < EMBER_GAP_MS) return;
  particles.lastEmbers = t;
  const batch = (ground.lite ? 1 : 2) * (1 + Math.round(2 * strainAt(t)));
  for (let ember = 0; ember < batch; ember++) {
    const y = random() * h;
    const x = seamXAt(seam, y) + (random() - 0.5) * gapAt(ground, t) * 1.6;
    const side = sideOf(ground, randomSide(random));
    particles.sparks.push({
      x,
      y,
      c: rgbaText(emberColor(random, side)),
      vx: (random() - 0.5) * 60 * scale,
      vy: -(40 + random() * 130) * scale,
      age: 0,
      life: 0.9 + random() * 1.1,
      size: (0.8 + random() * 1.6) * scale,
      g: -20,
      drag: 0.992,
      ember: true,
      ph: random() * TURN,
    });
  }
  if (random() < 0.3) emitPuffs(ground, 1, 0.6);
};

const moveSpark = (spark: Spark, dt: number, scale: number): boolean => {
  spark.age += dt;
  if (spark.age >= spark.life) return false;
  const kept = spark.drag ** (60 * dt);
  spark.vx *= kept;
  spark.vy = spark.vy * kept + spark.g * dt;
  spark.x += spark.vx * dt;
  spark.y += spark.vy * dt;
  if (spark.ember) spark.x += Math.sin(6 * spark.age + spark.ph) * 18 * dt * scale;
  return true;
};

const moveShard = (shard: FlyingShard, dt: number, scale: number): boolean => {
  shard.age += dt;
  if (shard.age < 0) return true;
  if (shard.age >= shard.life) return false;
  shard.vy += 1500 * scale * dt;
  shard.vx *= 0.992 ** (60 * dt);
  shard.x += shard.vx * dt;
  shard.y += shard.vy * dt;
  shard.rot += shard.vr * dt;
  shard.flip += shard.vf * dt;
  return true;
};

const movePuff = (puff: Puff, dt: number): boolean => {
  puff.age += dt;
  if (puff.age >= puff.life) return false;
  puff.x += puff.vx * dt;
  puff.y += puff.vy * dt;
  puff.vx *= 0.985;
  puff.rot += puff.vr * dt;
  return true;
};

/** Moves everything that flies to the time `t` (ms), by `dt` seconds. */
export const stepParticles = (ground: ParticleGround, t: number, dt: number): void => {
  fireMoments(ground, t);
  emitEmbers(ground, t);
  const { particles, scale } = ground;
  particles.sparks = particles.sparks.filter(spark => moveSpark(spark, dt, scale));
  particles.shards = particles.shards.filter(shard => moveShard(shard, dt, scale));
  particles.puffs = particles.puffs.filter(puff => movePuff(puff, dt));
  particles.rings = particles.rings.filter(ring => t - ring.t0 <= ring.dur);
};

const EMBER_RED: Rgb = [90, 22, 8];
const GLOWING: Rgb = [255, 120, 30];
const WHITE_HOT: Rgb = [255, 225, 150];

/** A fire shard glows when new and cools to dark; heat runs from 1 to 0. */
export const heatAt = (age: number): number => clamp01(1 - age / 0.95);

export const heatColor = (heat: number): Rgb =>
  heat > 0.55
    ? mixColor(GLOWING, WHITE_HOT, (heat - 0.55) / 0.45)
    : mixColor(EMBER_RED, GLOWING, heat / 0.55);
