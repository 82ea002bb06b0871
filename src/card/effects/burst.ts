/*
 * Computes and paints a short burst of particles and rings on a 2D canvas. makeBurstParticles
 * builds the particle list once, stepBurst moves those same objects in place, and drawBurst paints
 * whatever state they are in, so a frame steps first and draws afterwards. Rings hold no moving
 * state: their look follows from the elapsed time alone. Nothing here asks for frames or keeps a
 * clock; the caller passes in both the step and the seconds since the start.
 */
import type { GraphicsCaps } from '../../effects/graphics';

/** Px, px a second, seconds. */
interface BurstParticle {
  x: number;
  y: number;
  vx: number;
  vy: number;
  life: number;
  age: number;
  size: number;
  /** What slows it, per second. */
  drag: number;
  /** Px a second squared, downwards. */
  gravity: number;
  ember: boolean;
  color: string;
}

interface BurstRing {
  x: number;
  y: number;
  color: string;
  /** Largest radius in px. */
  max: number;
  /** Seconds. */
  delay?: number;
  life?: number;
}

/**
 * The second number is a width, not an upper end: [200, 420] gives values from 200 to just under
 * 620.
 */
type Range = readonly [from: number, spread: number];
interface Kind {
  speed: Range;
  /** Extra speed upwards. */
  rise: number;
  life: Range;
  size: Range;
  drag: number;
  gravity: number;
}

const SPARK: Kind = {
  speed: [200, 420],
  rise: 0,
  life: [0.35, 0.4],
  size: [0.9, 1.6],
  drag: 2.6,
  gravity: 260,
};
/**
 * Canvas y grows downwards, so the negative gravity, together with `rise`, carries these up.
 */
const EMBER: Kind = {
  speed: [40, 90],
  rise: 30,
  life: [0.7, 0.45],
  size: [1.4, 2.2],
  drag: 1.4,
  gravity: -40,
};

export const makeBurstParticles = ({
  count = 80,
  x = 0,
  y = 0,
  colors = ['#ffd54f'],
  rng = Math.random,
  power = 1,
}: {
  count?: number;
  x?: number;
  y?: number;
  colors?: readonly string[];
  rng?: () => number;
  power?: number;
} = {}): BurstParticle[] => {
  const draw = ([from, spread]: Range): number => from + rng() * spread;
  return Array.from({ length: Math.max(0, Math.floor(count)) }, (_, place) => {
    // Places 3, 7, 11 and so on are embers: 8 particles hold 2 of them.
    const ember = place % 4 === 3;
    const kind = ember ? EMBER : SPARK;
    const angle = rng() * Math.PI * 2;
    const speed = draw(kind.speed) * power;
    // With an empty palette the index is NaN and the colour falls back to white. The modulo brings
    // an `rng` that answers exactly 1 back to the first colour.
    return {
      x,
      y,
      vx: Math.cos(angle) * speed,
      vy: Math.sin(angle) * speed - kind.rise,
      age: 0,
      life: draw(kind.life),
      size: draw(kind.size),
      drag: kind.drag,
      gravity: kind.gravity,
      ember,
      color: colors[Math.floor(rng() * colors.length) % colors.length] || '#fff',
    };
  });
};

/** Moves every particle by `dt` seconds; answers how many still live. */
export const stepBurst = (particles: readonly BurstParticle[], dt: number): number => {
  let alive = 0;
  for (const particle of particles) {
    particle.age += dt;
    // Dead particles stay in the list and merely stop moving, so drawing has to skip them as well.
    if (particle.age >= particle.life) continue;
    alive += 1;
    // Exponential decay makes the drag independent of the frame rate: two steps of dt / 2 keep the
    // same share of speed as one of dt.
    const kept = Math.exp(-particle.drag * dt);
    particle.vx *= kept;
    particle.vy = particle.vy * kept + particle.gravity * dt;
    particle.x += particle.vx * dt;
    particle.y += particle.vy * dt;
  }
  return alive;
};

/** Radius and opacity of a ring `t` seconds into the burst, null while it isn't there. */
export const ringAt = (
  t: number,
  { max, delay = 0, life = 0.7 }: BurstRing,
): { r: number; a: number } | null => {
  // Progress from 0 to 1 within the ring's own life. With delay 0.1 and life 0.8, t = 0.5 gives p
  // = 0.5: the radius is already 87.5% of `max`, the opacity about 0.33.
  const p = (t - delay) / life;
  return p > 0 && p < 1 ? { r: max * (1 - (1 - p) ** 3), a: (1 - p) ** 1.6 } : null;
};

export const burstRings = ({
  x,
  y,
  w,
  h,
  colors,
  caps,
}: {
  x: number;
  y: number;
  w: number;
  h: number;
  colors: readonly string[];
  caps: Pick<GraphicsCaps, 'particles'>;
}): BurstRing[] => {
  const side = Math.max(w, h);
  const first = { x, y, color: colors[0] ?? '#fff', max: 0.6 * side };
  // Written as a negation so that NaN, too, gives the single ring.
  if (!(caps.particles >= 1)) return [first];
  return [first, { x, y, color: colors[1] ?? '#fff', max: 0.85 * side, delay: 0.1, life: 0.8 }];
};

/**
 * The factor is held between 0 and 1, and a missing one counts as 0: 130 at 0.5 gives 65, at 2
 * still 130.
 */
export const burstCount = (count: number, caps: Partial<Pick<GraphicsCaps, 'particles'>>): number =>
  Math.round(Math.max(0, count) * Math.min(1, Math.max(0, caps.particles ?? 0)));

type Context = CanvasRenderingContext2D;

const drawRing = (context: Context, ring: BurstRing, t: number): void => {
  const now = ringAt(t, ring);
  if (!now) return;
  context.beginPath();
  context.arc(ring.x, ring.y, now.r, 0, Math.PI * 2);
  context.globalAlpha = 0.55 * now.a;
  context.strokeStyle = ring.color;
  context.lineWidth = 2 + 10 * now.a;
  context.stroke();
  // Stroking keeps the path, so the same circle gets a thin white core over its wide coloured
  // band.
  context.globalAlpha = 0.9 * now.a;
  context.strokeStyle = '#fff';
  context.lineWidth = 1;
  context.stroke();
};

const drawStreak = (
  context: Context,
  { x, y, vx, vy }: BurstParticle,
  seconds: number,
  [color, width, alpha]: readonly [string, number, number],
): void => {
  context.globalAlpha = alpha;
  context.strokeStyle = color;
  context.lineWidth = width;
  context.beginPath();
  // The tail points back along the velocity: at 400 px a second, 0.045 seconds make 18 px. Streaks
  // therefore shorten as drag slows the spark.
  context.moveTo(x - vx * seconds, y - vy * seconds);
  context.lineTo(x, y);
  context.stroke();
};

const drawParticle = (context: Context, particle: BurstParticle): void => {
  const { x, y, age, life, size, ember, color } = particle;
  const left = 1 - age / life;
  if (left <= 0) return;
  if (ember) {
    context.globalAlpha = 0.8 * left;
    context.fillStyle = color;
    context.beginPath();
    // The radius shrinks from 1.2 times the size at birth towards 0.6 times at the end.
    context.arc(x, y, size * (0.6 + 0.6 * left), 0, Math.PI * 2);
    context.fill();
    return;
  }
  drawStreak(context, particle, 0.045, [color, size * 2.4, 0.35 * left]);
  drawStreak(context, particle, 0.03, ['#fff', size, 0.95 * left]);
};

/** Draws one frame, `t` seconds into the burst. */
export const drawBurst = (
  context: Context,
  particles: readonly BurstParticle[],
  rings: readonly BurstRing[],
  t: number,
  w: number,
  h: number,
): void => {
  context.clearRect(0, 0, w, h);
  // Overlapping light adds up instead of covering what lies below. The mode and the opacity are
  // set back after the last particle.
  context.globalCompositeOperation = 'lighter';
  context.lineCap = 'round';
  for (const ring of rings) drawRing(context, ring, t);
  for (const particle of particles) drawParticle(context, particle);
  context.globalAlpha = 1;
  context.globalCompositeOperation = 'source-over';
};
