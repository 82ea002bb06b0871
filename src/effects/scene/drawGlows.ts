import { lighten, type Rgb, rgbaText, WHITE } from './color';
import { blowPoint, type ParticleGround } from './particles';
import { seamXAt } from './seam';
import type { Surface } from './surface';
import { easeOutCubic, strainAt, T } from './timeline';

type Context = CanvasRenderingContext2D;

export interface GlowGround extends ParticleGround {
  readonly mid: Rgb;
  /** Px of room round the card. */
  readonly margin: number;
}

const IMPACTS = [
  { moment: 'strike', strength: 1 },
  { moment: 'hit', strength: 0.75 },
] as const;

const glow = (
  context: Context,
  radius: number,
  stops: readonly (readonly [place: number, color: string])[],
): void => {
  const fill = context.createRadialGradient(0, 0, 0, 0, 0, radius);
  for (const [place, color] of stops) fill.addColorStop(place, color);
  context.fillStyle = fill;
  context.fillRect(-radius, -radius, radius * 2, radius * 2);
};

/** The light that gathers in the open card, and falls on both halves. */
export const drawStrain = ({ context }: Surface, ground: GlowGround, t: number): void => {
  const power = strainAt(t);
  if (power < 0.01) return;
  const { w, h, seam, light } = ground;
  context.save();
  context.globalCompositeOperation = 'lighter';
  context.translate(seamXAt(seam, h / 2), h / 2);
  context.scale((0.3 + 0.25 * power) * (w / h), 1);
  glow(context, 0.8 * h, [
    [0, rgbaText(WHITE, 0.5 * power)],
    [0.3, rgbaText(light, 0.3 * power)],
    [1, rgbaText(light, 0)],
  ]);
  context.restore();
};

/** The light of the two blows, and the shockwave rings. */
export const drawImpacts = ({ context }: Surface, ground: GlowGround, t: number): void => {
  const { w, scale, light, particles } = ground;
  context.save();
  context.globalCompositeOperation = 'lighter';
  for (const { moment, strength } of IMPACTS) {
    const p = (t - T[moment]) / 320;
    if (p < 0 || p > 1.6) continue;
    const power = Math.exp(-3.2 * p) * strength;
    context.save();
    context.translate(...blowPoint(ground, moment));
    glow(context, (95 + 40 * p) * scale, [
      [0, rgbaText(WHITE, 0.95 * power)],
      [0.22, rgbaText(light, 0.55 * power)],
      [1, rgbaText(light, 0)],
    ]);
    context.scale(1, 0.05);
    glow(context, 0.75 * w, [
      [0, rgbaText(WHITE, 0.9 * power)],
      [0.3, rgbaText(light, 0.4 * power)],
      [1, rgbaText(light, 0)],
    ]);
    context.restore();
  }
  for (const ring of particles.rings) {
    const p = (t - ring.t0) / ring.dur;
    if (p < 0 || p > 1) continue;
    const grown = easeOutCubic(p);
    const [across, down] = ring.r0.map(from => from + (ring.r1 - from) * grown) as [number, number];
    const fade = (1 - p) ** 1.6;
    context.beginPath();
    context.ellipse(ring.x, ring.y, across, down * 0.92, 0, 0, Math.PI * 2);
    context.strokeStyle = rgbaText(lighten(ring.col, 0.4), 0.36 * fade);
    context.lineWidth = ring.w * (1 - p) + 1.5;
    context.stroke();
    context.strokeStyle = rgbaText(ring.col, 0.15 * fade);
    context.lineWidth = 2.4 * ring.w * (1 - p) + 3;
    context.stroke();
  }
  context.restore();
};
