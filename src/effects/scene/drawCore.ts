import { lighten, type Rgb, rgbaText } from './color';
import { coarse, traceLine } from './drawBolts';
import type { GlowGround } from './drawGlows';
import type { Polyline } from './seam';
import type { Surface } from './surface';
import { noiseTexture } from './textures';
import { coreAt, gapAt, strainAt } from './timeline';

type Context = CanvasRenderingContext2D;

/** Energy patterns by colour; a scene keeps them between frames. */
export type CorePatterns = Map<string, CanvasPattern | null>;

/** The strip between the seam moved by `from` px and by `to` px. */
const traceBand = (context: Context, seam: Polyline, from: number, to: number): void => {
  traceLine(context, seam, from);
  for (const [x, y] of [...seam].reverse()) context.lineTo(x + to, y);
  context.closePath();
};

/** Two layers of energy that stream against each other: size, shift by ms, strength. */
const STREAMS = [
  { size: [1.5, 3.4], from: 0, drift: [0.03, -0.2], alpha: 1 },
  { size: [0.85, 2.2], from: 40, drift: [-0.02, 0.11], alpha: 0.8 },
] as const;

const corePattern = (
  context: Context,
  patterns: CorePatterns,
  color: Rgb,
): CanvasPattern | null => {
  const key = color.join();
  if (!patterns.has(key)) patterns.set(key, context.createPattern(noiseTexture(color), 'repeat'));
  return patterns.get(key) ?? null;
};

const fillStreams = (
  context: Context,
  patterns: CorePatterns,
  { scale }: GlowGround,
  color: Rgb,
  strength: number,
  t: number,
): void => {
  const pattern = corePattern(context, patterns, lighten(color, 0.3));
  if (!pattern) return;
  context.fillStyle = pattern;
  for (const { size, from, drift, alpha } of STREAMS) {
    try {
      pattern.setTransform(
        new DOMMatrix([size[0] * scale, 0, 0, size[1] * scale, from + drift[0] * t, drift[1] * t]),
      );
    } catch {
      // The energy then stands still.
    }
    context.globalAlpha = strength * alpha;
    context.fill();
  }
};

/** Light that is full between two heights and gone at the ends. */
const fadeBetween = (
  context: Context,
  color: Rgb,
  [top, fullTop, fullBottom, bottom]: readonly [number, number, number, number],
): CanvasGradient => {
  const fill = context.createLinearGradient(0, top, 0, bottom);
  const place = (y: number): number => (y - top) / (bottom - top);
  fill.addColorStop(0, rgbaText(color, 0));
  fill.addColorStop(place(fullTop), rgbaText(color));
  fill.addColorStop(place(fullBottom), rgbaText(color));
  fill.addColorStop(1, rgbaText(color, 0));
  return fill;
};

const DARKNESS: Rgb = [4, 6, 14];
const BLACK: Rgb = [0, 0, 0];

/** The energy that burns between the halves, and streams out above and below them. */
export const drawCore = (
  { context }: Surface,
  ground: GlowGround,
  patterns: CorePatterns,
  t: number,
): void => {
  const strength = coreAt(t);
  if (strength < 0.01) return;
  const { w, h, margin, scale, mid, home, away } = ground;
  const heat = strainAt(t);
  const tear = coarse(ground.seam, 4);
  const [top, bottom] = [tear[0]!, tear.at(-1)!];
  const seam: Polyline = [[top[0], -margin], ...tear, [bottom[0], h + margin]];
  // The halves don't end at one height, so the dark ends before their corners.
  const soft = 22 * scale;
  const inside = [0, soft, h - soft, h] as const;
  const gap = gapAt(ground, t);
  const reach = gap + 16 * scale;
  context.save();
  context.lineCap = 'butt';
  context.globalAlpha = strength;
  context.fillStyle = fadeBetween(context, DARKNESS, inside);
  traceBand(context, tear, -reach, reach);
  context.fill();

  context.globalCompositeOperation = 'lighter';
  traceBand(context, seam, -reach, 0);
  fillStreams(context, patterns, ground, home.color, strength, t);
  traceBand(context, seam, 0, reach);
  fillStreams(context, patterns, ground, away.color, strength, t);

  const line = (
    color: string | CanvasGradient,
    width: number,
    alpha: number,
    shift = 0,
    along = seam,
  ): void => {
    context.globalAlpha = alpha;
    context.strokeStyle = color;
    context.lineWidth = width;
    traceLine(context, along, shift);
    context.stroke();
  };
  line(rgbaText(mid, 0.35), 2.2 * gap + 10, strength);
  const flicker = 0.7 + 0.3 * Math.sin(t / 37);
  const white = lighten(mid, 0.7 + 0.3 * heat);
  line(rgbaText(white, 0.8), Math.max(2, 0.22 * gap * (1 + 2 * heat)), strength * flicker);

  // Shadows that the halves throw on the light.
  context.globalCompositeOperation = 'source-over';
  const shadow = fadeBetween(context, BLACK, inside);
  line(shadow, 20 * scale, 0.5 * strength, -gap, tear);
  line(shadow, 20 * scale, 0.5 * strength, gap, tear);

  context.globalAlpha = 1;
  context.globalCompositeOperation = 'destination-in';
  context.fillStyle = fadeBetween(context, BLACK, [-margin, soft, h - soft, h + margin]);
  context.fillRect(-margin, -margin, w + 2 * margin, h + 2 * margin);
  context.restore();
};

/** Gap in px from which the thread of light shows fully. */
const THREAD_GAP = 8;

/** A thread of light in the middle of the energy, thin enough to want a sharp surface. */
export const drawThread = ({ context }: Surface, ground: GlowGround, t: number): void => {
  const gap = gapAt(ground, t);
  const alpha = coreAt(t) * Math.min(1, gap / THREAD_GAP);
  if (alpha < 0.01) return;
  context.save();
  context.strokeStyle = rgbaText(lighten(ground.mid, 0.9), 0.85 * alpha);
  context.lineWidth = Math.max(1, 0.05 * gap);
  traceLine(context, ground.seam);
  context.stroke();
  context.restore();
};
