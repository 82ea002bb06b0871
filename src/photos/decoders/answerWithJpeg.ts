import type { Size } from '../canvas';
import { JPEG, jpegSize, PAPER } from './jpeg';

/** Four bytes per pixel: red, green, blue, alpha. */
export interface Pixels extends Size {
  data: Uint8ClampedArray<ArrayBuffer>;
}

/**
 * A smaller copy: each pixel is the mean of those that it replaces. If a canvas did this, Chromium would hold on
 * to the memory of the large picture.
 */
const shrink = ({ data, width, height }: Pixels, size: Size): Pixels => {
  const small = new Uint8ClampedArray(size.width * size.height * 4);
  const starts = (from: number, to: number): number[] =>
    Array.from({ length: to + 1 }, (_, place) => Math.floor((place * from) / to));
  const columns = starts(width, size.width);
  const rows = starts(height, size.height);
  for (let y = 0; y < size.height; y++) {
    for (let x = 0; x < size.width; x++) {
      let red = 0;
      let green = 0;
      let blue = 0;
      let alpha = 0;
      for (let row = rows[y]!; row < rows[y + 1]!; row++) {
        const end = (row * width + columns[x + 1]!) * 4;
        for (let at = (row * width + columns[x]!) * 4; at < end; at += 4) {
          red += data[at]!;
          green += data[at + 1]!;
          blue += data[at + 2]!;
          alpha += data[at + 3]!;
        }
      }
      const count = (rows[y + 1]! - rows[y]!) * (columns[x + 1]! - columns[x]!);
      const at = (y * size.width + x) * 4;
      small[at] = red / count;
      small[at + 1] = green / count;
      small[at + 2] = blue / count;
      small[at + 3] = alpha / count;
    }
  }
  return { data: small, ...size };
};

const encode = async (pixels: Pixels): Promise<Blob> => {
  const size = jpegSize(pixels);
  const { data } = size.width < pixels.width ? shrink(pixels, size) : pixels;
  const canvas = new OffscreenCanvas(size.width, size.height);
  const context = canvas.getContext('2d')!;
  context.putImageData(new ImageData(data, size.width, size.height), 0, 0);
  context.globalCompositeOperation = 'destination-over';
  context.fillStyle = PAPER;
  context.fillRect(0, 0, size.width, size.height);
  return canvas.convertToBlob(JPEG);
};

/** The life of a decoding worker: one file in, one JPEG or the reason for none out. */
export const answerWithJpeg = (decode: (file: ArrayBuffer) => Pixels | Promise<Pixels>): void => {
  addEventListener('message', async ({ data: file }: MessageEvent<Blob>) => {
    try {
      postMessage(await encode(await decode(await file.arrayBuffer())));
    } catch (error) {
      postMessage(String(error));
    }
  });
};
