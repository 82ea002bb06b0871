import { createCanvas, naturalSize } from '../canvas';
import { STAR_CHARS } from '../imageFile';
import { webpWithin } from '../webp';
import {
  applyAlphaMask,
  type BackgroundClass,
  classifyBackground,
  removeBorderBackground,
} from './borderCut';
import { aiCutoutMask, type CutoutMask } from './cutoutModel';

/** If a smaller share is removed, nothing was found; if a bigger one is, the player has gone as well. */
const CUT_SHARE = [0.03, 0.85] as const;
const QUALITIES = [0.9, 0.75, 0.6, 0.45];

export const foundNothing = (share: number): boolean => share < CUT_SHARE[0];
export const tookTooMuch = (share: number): boolean => share > CUT_SHARE[1];

export const isCuttableBackground = (background: BackgroundClass | null): boolean =>
  background !== null && background !== 'transparent';

interface Options {
  ai?: CutoutMask;
}

/** A copy of the pixels without their background, or null when no cut is good enough. */
export const cutBackground = async (
  { data, width, height }: ImageData,
  background: BackgroundClass,
  { ai = aiCutoutMask }: Options = {},
): Promise<ImageData | null> => {
  const copy = () => new ImageData(new Uint8ClampedArray(data), width, height);
  if (background === 'busy') {
    const found = copy();
    const mask = await ai(found.data, width, height, {}).catch(() => null);
    const { share } = applyAlphaMask(found.data, mask, width, height);
    if (!foundNothing(share)) return tookTooMuch(share) ? null : found;
  }
  const cut = copy();
  const { share } = removeBorderBackground(cut.data, width, height);
  return foundNothing(share) || tookTooMuch(share) ? null : cut;
};

const drawDataUrl = async (dataUrl: string) => {
  const picture = new Image();
  picture.src = dataUrl;
  await picture.decode();
  const size = naturalSize(picture);
  const { canvas, context } = createCanvas(size, { willReadFrequently: true });
  context.drawImage(picture, 0, 0);
  return { canvas, context, pixels: context.getImageData(0, 0, size.width, size.height) };
};

/** The picture without its background, or null when no cut is good enough. */
export const autoCutout = async (
  dataUrl: string,
  background: BackgroundClass,
  options?: Options,
): Promise<string | null> => {
  const { canvas, context, pixels } = await drawDataUrl(dataUrl);
  const cut = await cutBackground(pixels, background, options);
  if (!cut) return null;
  context.putImageData(cut, 0, 0);
  return webpWithin(canvas, QUALITIES, STAR_CHARS);
};

/** Null for a picture that can't be read. */
export const classifyDataUrlBackground = async (
  dataUrl: string,
): Promise<BackgroundClass | null> => {
  try {
    const { data, width, height } = (await drawDataUrl(dataUrl)).pixels;
    return classifyBackground(data, width, height);
  } catch {
    return null;
  }
};
