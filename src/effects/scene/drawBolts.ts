import type { VisibleBolt } from './boltSchedule';
import { lighten, type Rgb, rgbaText, WHITE } from './color';
import type { Bolt } from './lightning';
import type { Polyline } from './seam';
import { createSurface, type Surface } from './surface';

type Context = CanvasRenderingContext2D;

/** Width at scale 1, colour, opacity. */
type Pass = readonly [width: number, color: (bolt: Rgb) => Rgb, alpha: number];

const HALO: Pass = [15, color => lighten(color, 0.1), 0.14];
const MIDDLE: Pass = [6, color => lighten(color, 0.5), 0.4];
const CORE: Pass = [2.3, () => WHITE, 1];
const SHARP = [MIDDLE, CORE];
const WHOLE = [HALO, MIDDLE, CORE];

export const traceLine = (context: Context, line: Polyline, shift = 0): void => {
  context.beginPath();
  for (const [x, y] of line) context.lineTo(x + shift, y);
};

/** Every n-th point and the last: enough where the drawing is blurred, and much less to draw. */
export const coarse = (line: Polyline, step: number): Polyline =>
  line.filter((_, place) => place % step === 0 || place === line.length - 1);

export const strokeBolt = (
  context: Context,
  bolt: Bolt,
  color: Rgb,
  size: number,
  strength: number,
  passes: readonly Pass[] = WHOLE,
): void => {
  for (const [width, tint, alpha] of passes) {
    context.strokeStyle = rgbaText(tint(color), alpha * strength);
    for (const { pts, w } of bolt) {
      context.lineWidth = Math.max(0.5, width * w * size * (0.6 + 0.4 * strength));
      traceLine(context, pts);
      context.stroke();
    }
  }
};

const strokeBolts = (
  { context }: Surface,
  bolts: readonly VisibleBolt[],
  scale: number,
  passes: readonly Pass[],
): void => {
  context.save();
  context.globalCompositeOperation = 'lighter';
  for (const { bolt, col, big, strength } of bolts) {
    strokeBolt(context, bolt, col, big * scale, strength, passes);
  }
  context.restore();
};

/** The bolts without their halo, which is part of the bloom. */
export const drawBolts = (surface: Surface, bolts: readonly VisibleBolt[], scale: number): void =>
  strokeBolts(surface, bolts, scale, SHARP);

/** Blurs by drawing small and stretching, which costs next to nothing; the wide glow is the first to go. */
const NEAR = { ratio: 1 / 8, alpha: 0.95 } as const;
const WIDE = { ratio: 1 / 32, alpha: 0.9 } as const;
const RICH_DENSITY = 0.7;

interface BloomGround {
  readonly w: number;
  readonly h: number;
  readonly margin: number;
  readonly scale: number;
  readonly density: number;
}

/** Draws the light that the bolts throw around them. */
export const createBloom = (
  ground: BloomGround,
): ((target: Surface, bolts: readonly VisibleBolt[]) => void) => {
  const near = createSurface(ground, NEAR.ratio);
  const wide = createSurface(ground, WIDE.ratio);
  return (target, bolts) => {
    if (!bolts.length) return;
    const { context } = target;
    const soft = bolts.map(visible => ({
      ...visible,
      strength: visible.glow.strength,
      bolt: visible.glow.bolt.map(({ pts, w }) => ({ pts: coarse(pts, 4), w })),
    }));
    strokeBolts(target, soft, ground.scale, [HALO]);
    near.clear();
    strokeBolts(near, soft, ground.scale, WHOLE);
    context.save();
    context.globalCompositeOperation = 'lighter';
    context.globalAlpha = NEAR.alpha;
    near.stampOn(context);
    if (ground.density > RICH_DENSITY) {
      wide.clear();
      near.stampOn(wide.context);
      context.globalAlpha = WIDE.alpha;
      wide.stampOn(context);
    }
    context.restore();
  };
};
