import { context2d, makeCanvas } from './textures';
import { clamp01 } from './timeline';

type Context = CanvasRenderingContext2D;

/** A canvas over the whole scene that draws in card coordinates. */
export interface Surface {
  readonly canvas: HTMLCanvasElement;
  readonly context: Context;
  clear(): void;
  /** Turns (radians) and stretches about a point of the card; `home` takes it back. */
  place(x: number, y: number, angle: number, scaleX: number, scaleY: number): void;
  home(): void;
  /** Fades the drawing out towards the borders, so that no glow ends in a straight line. */
  feather(): void;
  /** The same for one thing that flies: what is left of its light at that point of the card. */
  fadeAt(x: number, y: number): number;
  /** Draws the whole surface onto another one, stretched or shrunk to fit. */
  stampOn(target: Context): void;
}

interface Measures {
  readonly w: number;
  readonly h: number;
  readonly margin: number;
}

/** Share of the margin over which a drawing fades. */
const FEATHER = 0.6;

/** `ratio`: canvas pixels per CSS pixel. */
export const createSurface = ({ w, h, margin }: Measures, ratio: number): Surface => {
  const [left, top, right, bottom] = [-margin, -margin, w + margin, h + margin];
  const [width, height] = [right - left, bottom - top];
  const canvas = makeCanvas(
    Math.max(8, Math.round(width * ratio)),
    Math.max(8, Math.round(height * ratio)),
  );
  canvas.className = 'shx-canvas';
  const context = context2d(canvas);
  const [across, down] = [canvas.width / width, canvas.height / height];
  const home = (): void => context.setTransform(across, 0, 0, down, margin * across, margin * down);
  home();
  context.lineJoin = 'round';
  context.lineCap = 'round';

  const depth = margin * FEATHER;
  const borders = [
    [left, top, depth, 0],
    [right, top, -depth, 0],
    [left, top, 0, depth],
    [left, bottom, 0, -depth],
  ] as const;
  const fades = borders.map(([x, y, dx, dy]) => {
    const fill = context.createLinearGradient(x, y, x + dx, y + dy);
    fill.addColorStop(0, '#000');
    fill.addColorStop(1, 'rgba(0,0,0,0)');
    return () => {
      context.fillStyle = fill;
      context.fillRect(x, y, dx || width, dy || height);
    };
  });

  return {
    canvas,
    context,
    // A pixel more on each side tells the browser that nothing of the last frame is left to keep.
    clear: () => context.clearRect(left - 1, top - 1, width + 2, height + 2),
    place(x, y, angle, scaleX, scaleY) {
      const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
      context.setTransform(
        cos * scaleX * across,
        sin * scaleX * down,
        -sin * scaleY * across,
        cos * scaleY * down,
        (x + margin) * across,
        (y + margin) * down,
      );
    },
    home,
    feather() {
      context.save();
      context.globalCompositeOperation = 'destination-out';
      for (const fade of fades) fade();
      context.restore();
    },
    fadeAt: (x, y) => clamp01(Math.min(x - left, right - x, y - top, bottom - y) / depth),
    stampOn: target => target.drawImage(canvas, left, top, width, height),
  };
};
