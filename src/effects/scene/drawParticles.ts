import type { Puff, Spark } from './particles';
import type { Surface } from './surface';
import { type PuffKind, puffTexture } from './textures';
import { clamp01, easeOutCubic } from './timeline';

const PUFF_STRENGTH: Record<PuffKind, number> = { haze: 0.5, smoke: 1.6, mist: 1.2 };

export const drawPuffs = (surface: Surface, puffs: readonly Puff[]): void => {
  const { context } = surface;
  const cloud = (kind: PuffKind, size: number, alpha: number, isAdded: boolean): void => {
    context.globalCompositeOperation = isAdded ? 'lighter' : 'source-over';
    context.globalAlpha = clamp01(alpha);
    context.drawImage(puffTexture(kind), -size, -size, size * 2, size * 2);
  };
  for (const { x, y, r0, r1, age, life, a, kind, rot } of puffs) {
    const n = age / life;
    const radius = r0 + (r1 - r0) * easeOutCubic(n);
    const alpha = a * (1 - n) * Math.min(1, 7 * n);
    surface.place(x, y, rot, 1, 1);
    cloud(kind, radius, alpha * PUFF_STRENGTH[kind], kind === 'haze');
    // Fresh smoke still glows inside.
    if (kind === 'smoke' && n < 0.5) {
      cloud('haze', radius * 0.7, 0.55 * alpha * (1 - 2 * n), true);
    }
  }
  context.globalCompositeOperation = 'source-over';
  context.globalAlpha = 1;
  surface.home();
};

/** Seconds of flight that a streak shows. */
const SPARK_TRAIL = 0.026;
const EMBER_TRAIL = 0.012;

/** A kite with its nose at (x, y): it thins out along the way that the spark came. */
const traceStreak = (
  context: CanvasRenderingContext2D,
  { x, y, vx, vy }: Spark,
  seconds: number,
  width: number,
): void => {
  const speed = Math.hypot(vx, vy) || 1;
  const [aheadX, aheadY] = [((vx / speed) * width) / 2, ((vy / speed) * width) / 2];
  context.beginPath();
  context.moveTo(x + aheadX, y + aheadY);
  context.lineTo(x - aheadY, y + aheadX);
  context.lineTo(x - vx * seconds - aheadX, y - vy * seconds - aheadY);
  context.lineTo(x + aheadY, y - aheadX);
  context.fill();
};

export const drawSparks = ({ context, fadeAt }: Surface, sparks: readonly Spark[]): void => {
  context.save();
  context.globalCompositeOperation = 'lighter';
  for (const spark of sparks) {
    const { x, y, age, life, size, c, ember, ph } = spark;
    const n = age / life;
    const left = (1 - n) * fadeAt(x, y);
    if (left === 0) continue;
    context.fillStyle = c;
    if (ember) {
      context.globalAlpha = left * (0.55 + 0.45 * Math.sin(31 * age + ph));
      traceStreak(context, spark, EMBER_TRAIL, size * 1.2);
      continue;
    }
    context.globalAlpha = left ** 1.4;
    traceStreak(context, spark, SPARK_TRAIL, size * (1.4 - n / 2));
    if (n >= 0.5) continue;
    context.fillStyle = '#fff';
    traceStreak(context, spark, SPARK_TRAIL / 5, size * 1.4);
  }
  context.restore();
};
