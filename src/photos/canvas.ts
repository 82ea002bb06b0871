/** Canvases with more pixels stay empty on iPhones. */
const MOST_PIXELS = 4096 * 4096;

export interface Size {
  width: number;
  height: number;
}

/** The size at this scale, or the largest that a canvas can have. */
export const canvasSize = ({ width, height }: Size, scale = 1): Size => {
  const most = Math.sqrt(MOST_PIXELS / (width * height));
  const side = (length: number): number =>
    Math.max(1, most < scale ? Math.floor(length * most) : Math.round(length * scale));
  return { width: side(width), height: side(height) };
};

export const naturalSize = ({ naturalWidth, naturalHeight }: HTMLImageElement): Size => ({
  width: naturalWidth,
  height: naturalHeight,
});

/** A new canvas and its context, which scales pictures well. */
export const createCanvas = (
  { width, height }: Size,
  settings?: CanvasRenderingContext2DSettings,
): { canvas: HTMLCanvasElement; context: CanvasRenderingContext2D } => {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width, height });
  const context = canvas.getContext('2d', settings)!;
  context.imageSmoothingQuality = 'high';
  return { canvas, context };
};

/** A canvas of size zero gives its memory back at once. */
export const release = (canvas: HTMLCanvasElement): void => {
  Object.assign(canvas, { width: 0, height: 0 });
};

/** If it shrinks a large photo further than this in one go, Chromium decodes every pixel, and keeps them all. */
const MOST_SHRUNK = 8;

/** Draws the whole picture at this place and size; if that is far smaller, in two steps. */
export const drawPicture = (
  context: CanvasRenderingContext2D,
  picture: HTMLImageElement,
  { x = 0, y = 0, width, height }: Size & { x?: number; y?: number },
): void => {
  const size = naturalSize(picture);
  if (width * MOST_SHRUNK >= size.width) {
    context.drawImage(picture, x, y, width, height);
    return;
  }
  const halfway = createCanvas(canvasSize(size, 1 / MOST_SHRUNK));
  halfway.context.drawImage(picture, 0, 0, halfway.canvas.width, halfway.canvas.height);
  context.drawImage(halfway.canvas, x, y, width, height);
  release(halfway.canvas);
};
