import { type BrushMode, brushStroke, dabsBetween } from './brush';
import type { Point } from './crop';

const MOST_UNDO_STEPS = 12;

export interface Brush {
  mode: BrushMode;
  /** The radius, in pixels of the canvas. */
  size: number;
}

/** The frame while its background is being removed: the canvas, how it was before, and the steps to undo. */
export const createCleaner = (canvas: HTMLCanvasElement) => {
  const { width, height } = canvas;
  const context = canvas.getContext('2d', { willReadFrequently: true })!;
  const read = (): ImageData => context.getImageData(0, 0, width, height);
  const base = read();
  let steps: ImageData[] = [];

  const remember = (): void => {
    steps = [...steps, read()].slice(-MOST_UNDO_STEPS);
  };

  return {
    read,
    remember,
    /** How many steps "Undo" can take back. */
    steps: () => steps.length,

    undo(): void {
      const last = steps.pop();
      if (last) context.putImageData(last, 0, 0);
    },

    startOver(): void {
      steps = [];
      context.putImageData(base, 0, 0);
    },

    /** One step: new pixels for the whole frame. */
    replace(pixels: ImageData): void {
      remember();
      context.putImageData(pixels, 0, 0);
    },

    /** Part of a stroke. Reads and writes only the pixels around it. */
    paint(from: Point, to: Point, { mode, size }: Brush): void {
      const left = Math.max(0, Math.floor(Math.min(from.x, to.x) - size));
      const top = Math.max(0, Math.floor(Math.min(from.y, to.y) - size));
      const right = Math.min(width, Math.ceil(Math.max(from.x, to.x) + size) + 1);
      const bottom = Math.min(height, Math.ceil(Math.max(from.y, to.y) + size) + 1);
      const w = right - left;
      const h = bottom - top;
      if (w <= 0 || h <= 0) return;
      const patch = context.getImageData(left, top, w, h);
      const before = new Uint8ClampedArray(w * h * 4);
      for (let row = 0; row < h; row++) {
        const start = ((top + row) * width + left) * 4;
        before.set(base.data.subarray(start, start + w * 4), row * w * 4);
      }
      for (const { x, y } of dabsBetween(from, to, size)) {
        brushStroke(patch.data, before, w, h, x - left, y - top, size, mode);
      }
      context.putImageData(patch, left, top);
    },
  };
};

export type Cleaner = ReturnType<typeof createCleaner>;
