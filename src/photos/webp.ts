import { freshImport } from '../core/loading/staleGuard';
import { readDataUrl } from './loadImage';

const WEBP = 'image/webp';

export const toWebp = async (canvas: HTMLCanvasElement, quality: number): Promise<string> => {
  const text = canvas.toDataURL(WEBP, quality);
  if (text.startsWith(`data:${WEBP}`)) return text;
  // iPhones write a PNG instead, which the stores refuse.
  const { default: encode } = await freshImport(() => import('@jsquash/webp/encode'));
  const pixels = canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height);
  const bytes = await encode(pixels, { quality: quality * 100 });
  return readDataUrl(new Blob([bytes], { type: WEBP }));
};

/** The canvas at the first of these qualities that makes the text short enough, or null. */
export const webpWithin = async (
  canvas: HTMLCanvasElement,
  qualities: readonly number[],
  mostChars: number,
): Promise<string | null> => {
  for (const quality of qualities) {
    const text = await toWebp(canvas, quality);
    if (text.length <= mostChars) return text;
  }
  return null;
};
