import type { Pixels } from './answerWithJpeg';

/** How a picture was stored: whether its rows became columns, and whether columns or rows start at the far end. */
const LAYOUTS: Readonly<
  Record<number, readonly [turned: boolean, right: boolean, below: boolean]>
> = {
  2: [false, true, false],
  3: [false, true, true],
  4: [false, false, true],
  5: [true, false, false],
  6: [true, false, true],
  7: [true, true, true],
  8: [true, true, false],
};

/** Scanners and cameras store a picture as they were held, with a number from 1 to 8 that says how. */
export const uprightPixels = (pixels: Pixels, lies: number): Pixels => {
  const layout = LAYOUTS[lies];
  if (!layout) return pixels;
  const [isTurned, fromRight, fromBelow] = layout;
  const { width, height } = pixels;
  const size = isTurned ? { width: height, height: width } : { width, height };
  const from = new Uint32Array(pixels.data.buffer);
  const to = new Uint32Array(from.length);
  for (let y = 0, at = 0; y < size.height; y++) {
    for (let x = 0; x < size.width; x++, at++) {
      const column = isTurned ? y : x;
      const row = isTurned ? x : y;
      to[at] =
        from[
          (fromBelow ? height - 1 - row : row) * width + (fromRight ? width - 1 - column : column)
        ]!;
    }
  }
  return { data: new Uint8ClampedArray(to.buffer), ...size };
};
