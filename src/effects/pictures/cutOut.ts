import { inTurn } from '../../core/loading/artTurns';
import { clearBackground, cutoutUsable, featherAlpha } from './backdrop';
import { cutoutCache } from './cutoutCache';

export * from './backdrop';

/** Cut-outs made; pictures that could not be loaded or read; pictures with nothing to cut. */
export const cutoutCounters = { ok: 0, blocked: 0, plain: 0 };
export const cutoutStats = () => ({ ...cutoutCounters });

const SMALL = 400;
const LARGE = 720;
const MOST_ENLARGED = 3;

/** Small pictures grow towards 400 px, large ones shrink to 720 px. */
export const workingSize = (width: number, height: number): [width: number, height: number] => {
  const longer = Math.max(width, height);
  const scale =
    longer < SMALL ? Math.min(MOST_ENLARGED, SMALL / longer) : Math.min(1, LARGE / longer);
  const scaled = (side: number): number => Math.max(1, Math.round(side * scale));
  return [scaled(width), scaled(height)];
};

const loadPicture = async (url: string): Promise<HTMLImageElement> => {
  const picture = new Image();
  // Pixels can only be read if the picture's server shares it with other sites.
  picture.crossOrigin = 'anonymous';
  picture.referrerPolicy = 'no-referrer';
  await new Promise((resolve, reject) => {
    picture.onload = resolve;
    picture.onerror = reject;
    picture.src = url;
  });
  return picture;
};

const cutPicture = async (picture: HTMLImageElement): Promise<Blob | null> => {
  const canvas = document.createElement('canvas');
  const [width, height] = workingSize(picture.naturalWidth, picture.naturalHeight);
  Object.assign(canvas, { width, height });
  const context = canvas.getContext('2d', { willReadFrequently: true })!;
  context.imageSmoothingEnabled = true;
  context.imageSmoothingQuality = 'high';
  context.drawImage(picture, 0, 0, width, height);
  const image = context.getImageData(0, 0, width, height);
  if (!cutoutUsable(clearBackground(image.data, width, height))) return null;
  featherAlpha(image.data, width, height);
  context.putImageData(image, 0, 0);
  return new Promise(resolve => canvas.toBlob(resolve, 'image/png'));
};

const makeCutout = async (url: string): Promise<string | null> => {
  try {
    const blob = await cutPicture(await inTurn(() => loadPicture(url)));
    cutoutCounters[blob ? 'ok' : 'plain'] += 1;
    return blob && URL.createObjectURL(blob);
  } catch {
    cutoutCounters.blocked += 1;
    return null;
  }
};

const running = new Map<string, Promise<string | null>>();

const cutOnce = async (url: string): Promise<string | null> => {
  const link = await makeCutout(url);
  cutoutCache.set(url, link);
  running.delete(url);
  return link;
};

/**
 * The link of a picture without its backdrop, or null. One picture is cut once, however many cards ask
 * for it; never rejects.
 */
export const cutoutPicture = async (url: string): Promise<string | null> => {
  const known = cutoutCache.get(url);
  if (known !== undefined) return known;
  const cutout = running.get(url) ?? cutOnce(url);
  running.set(url, cutout);
  return cutout;
};
