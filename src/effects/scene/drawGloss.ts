import { traceLine } from './drawBolts';
import type { GlowGround } from './drawGlows';
import { halfPolygon } from './seam';
import type { Surface } from './surface';
import { afterglowAt, clamp01, openAt, poseAt, T } from './timeline';

/** Share of the card's width, and px sideways per px downwards. */
const BAND = 0.34;
const SLANT = Math.tan((15 * Math.PI) / 180);

/** A band of light that slides over each open half. */
export const drawGloss = ({ context }: Surface, ground: GlowGround, t: number): void => {
  const alpha = clamp01(0.9 * openAt(ground, t)) * afterglowAt(t);
  if (alpha < 0.01) return;
  const { w, h, seam } = ground;
  const width = BAND * w;
  const shine = context.createLinearGradient(0, 0, width, 0);
  shine.addColorStop(0, 'rgba(255,255,255,0)');
  shine.addColorStop(0.48, 'rgba(255,255,255,.34)');
  shine.addColorStop(0.62, 'rgba(255,255,255,.08)');
  shine.addColorStop(1, 'rgba(255,255,255,0)');
  for (const side of [-1, 1] as const) {
    const { x, y, degrees } = poseAt(ground, side, t);
    const edge = side < 0 ? 0 : w;
    const moved = (t - T.strike) / 600 + (side > 0 ? 0.8 : 0);
    context.save();
    context.translate(edge + x, h / 2 + y);
    context.rotate((degrees * Math.PI) / 180);
    context.translate(-edge, -h / 2);
    traceLine(context, halfPolygon(seam, w, h, side));
    context.clip();
    context.globalAlpha = alpha;
    context.fillStyle = shine;
    context.transform(1, 0, -SLANT, 1, moved * width + (SLANT * h) / 2, 0);
    context.fillRect(0, 0, width, h);
    context.restore();
  }
};
