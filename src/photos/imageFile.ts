import { clearBackground, featherAlpha } from '../effects/pictures/backdrop';
import { createCanvas, drawPicture, naturalSize, type Size } from './canvas';
import { loadImageElement } from './loadImage';
import { webpWithin } from './webp';

/** Pictures that the database keeps: WebP data URLs that are small enough for it. */

const STAR_SIDE = 360;
const STAR_QUALITIES = [0.88, 0.75, 0.6, 0.45];
/** Longer data URLs are not stored. */
export const STAR_CHARS = 170_000;

const AVATAR_SIDES = [160, 128, 96];
const AVATAR_QUALITIES = [0.85, 0.7, 0.55, 0.4];
const AVATAR_CHARS = 40_000;

const TOO_BIG = 'The picture is still too big after shrinking';
const TOO_BIG_TRY_ANOTHER = `${TOO_BIG}; use a smaller one`;

/** The whole picture with its longer side at most 360 px. */
export const starSize = ({ width, height }: Size): Size => {
  const scale = Math.min(1, STAR_SIDE / Math.max(width, height));
  const side = (length: number): number => Math.max(1, Math.round(length * scale));
  return { width: side(width), height: side(height) };
};

/** Where a picture lies if it fills a frame from edge to edge; what sticks out is cut off evenly. */
export const coverFrame = (picture: Size, frame: Size): Size & { x: number; y: number } => {
  const scale = Math.max(frame.width / picture.width, frame.height / picture.height);
  const width = picture.width * scale;
  const height = picture.height * scale;
  return { width, height, x: (frame.width - width) / 2, y: (frame.height - height) / 2 };
};

const drawCover = (picture: HTMLImageElement, frame: Size): HTMLCanvasElement => {
  const { canvas, context } = createCanvas(frame);
  drawPicture(context, picture, coverFrame(naturalSize(picture), frame));
  return canvas;
};

/** For players and stars. `clear` removes a white studio background. */
export const fileToStarImage = async (file: Blob | null, clear = true): Promise<string> => {
  const picture = await loadImageElement(file);
  const { width, height } = starSize(naturalSize(picture));
  const { canvas, context } = createCanvas({ width, height }, { willReadFrequently: true });
  drawPicture(context, picture, { width, height });
  if (clear) {
    const pixels = context.getImageData(0, 0, width, height);
    clearBackground(pixels.data, width, height);
    featherAlpha(pixels.data, width, height);
    context.putImageData(pixels, 0, 0);
  }
  const text = await webpWithin(canvas, STAR_QUALITIES, STAR_CHARS);
  if (!text) throw new Error(TOO_BIG_TRY_ANOTHER);
  return text;
};

/** Exactly this size. */
export const fileToFrameWebp = async (
  file: Blob | null,
  width: number,
  height: number,
): Promise<string> => {
  const canvas = drawCover(await loadImageElement(file), { width, height });
  const text = await webpWithin(canvas, STAR_QUALITIES, STAR_CHARS);
  if (!text) throw new Error(TOO_BIG);
  return text;
};

/** A square for profiles; a picture with too much detail for 160 px gets smaller. */
export const fileToAvatar = async (file: Blob | null): Promise<string> => {
  const picture = await loadImageElement(file);
  for (const side of AVATAR_SIDES) {
    const canvas = drawCover(picture, { width: side, height: side });
    const text = await webpWithin(canvas, AVATAR_QUALITIES, AVATAR_CHARS);
    if (text) return text;
  }
  throw new Error(TOO_BIG_TRY_ANOTHER);
};
