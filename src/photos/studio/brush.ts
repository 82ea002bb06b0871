import type { Point } from './crop';

/** The photo studio's brushes; they work on the bytes of a canvas. */

export type BrushMode = 'erase' | 'restore';

type Pixels = Uint8ClampedArray;

/** Up to this part of its radius, a brush has its full strength, which then falls to nothing at the rim. */
const FULL_PART = 0.7;
/** The dabs of a stroke are this part of the radius apart, so that a fast stroke has no gaps. */
const DAB_SPACING = 0.35;

/** One dab around a point. `base` is the picture as it was, of the same size as the patch. */
export const brushStroke = (
  patch: Pixels,
  base: Pixels,
  width: number,
  height: number,
  cx: number,
  cy: number,
  radius: number,
  mode: BrushMode,
): void => {
  const r = Math.max(1, radius);
  const right = Math.min(width - 1, Math.floor(cx + r));
  const bottom = Math.min(height - 1, Math.floor(cy + r));
  for (let y = Math.max(0, Math.ceil(cy - r)); y <= bottom; y++) {
    for (let x = Math.max(0, Math.ceil(cx - r)); x <= right; x++) {
      const part = Math.hypot(x - cx, y - cy) / r;
      if (part > 1) continue;
      const strength = part <= FULL_PART ? 1 : (1 - part) / (1 - FULL_PART);
      const first = (y * width + x) * 4;
      const alpha = patch[first + 3]!;
      if (mode === 'erase') {
        patch[first + 3] = Math.round(alpha * (1 - strength));
        continue;
      }
      const restored = Math.round(base[first + 3]! * strength);
      if (restored <= alpha) continue;
      patch.set(base.subarray(first, first + 3), first);
      patch[first + 3] = restored;
    }
  }
};

/** Where the brush dabs on its way between two points; the end is always one of them. */
export const dabsBetween = (from: Point, to: Point, radius: number): Point[] => {
  const length = Math.hypot(to.x - from.x, to.y - from.y);
  const steps = Math.max(1, Math.ceil(length / Math.max(1, radius * DAB_SPACING)));
  return Array.from({ length: steps }, (_, step) => {
    const part = (step + 1) / steps;
    return { x: from.x + (to.x - from.x) * part, y: from.y + (to.y - from.y) * part };
  });
};
