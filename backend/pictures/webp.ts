import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import encode, { init } from '@jsquash/webp/encode.js';
import { createLine } from '../base/breathe';
import { draw, type PictureSize } from './png';

/** Takes some 12 ms for a banner; more effort saves little. */
const OPTIONS = { quality: 60, method: 2 };
const ENCODER = '@jsquash/webp/codec/enc/webp_enc_simd.wasm';

/** The encoder works on the main thread, so one picture at a time. */
const turn = createLine();
let encoder: Promise<unknown> | undefined;

const startEncoder = async (): Promise<void> => {
  const wasmBinary = await readFile(createRequire(import.meta.url).resolve(ENCODER));
  await init({ wasmBinary } as object);
};

/** The renderer's colours are already dimmed by their opacity, and the encoder dims them itself. */
const undimmed = (pixels: Buffer): Uint8ClampedArray<ArrayBuffer> => {
  const plain = new Uint8ClampedArray(pixels);
  for (let at = 0; at < plain.length; at += 4) {
    const opacity = plain[at + 3]!;
    if (opacity === 0 || opacity === 255) continue;
    for (let channel = at; channel < at + 3; channel += 1) {
      plain[channel] = (plain[channel]! * 255) / opacity;
    }
  }
  return plain;
};

/** Turns a drawing into a WebP picture of this size. */
export const toWebp = (svg: string, size: PictureSize): Promise<Buffer> => {
  encoder ??= startEncoder();
  return draw(svg, size, async image => {
    await encoder;
    await turn();
    const data = undimmed(image.pixels);
    return Buffer.from(
      await encode({ data, width: image.width, height: image.height, colorSpace: 'srgb' }, OPTIONS),
    );
  });
};

/** The same as a text, for pictures that are stored as one. */
export const toWebpData = async (svg: string, width: number): Promise<string> =>
  `data:image/webp;base64,${(await toWebp(svg, { width })).toString('base64')}`;
