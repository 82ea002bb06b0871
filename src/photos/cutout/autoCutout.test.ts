/*
 * Runs cutBackground on tiny drawn photos to see which of its two ways, the model or the fill from
 * the border, makes the cut, and when neither does. Each case compares the share of clear pixels
 * with the expected one, or expects null.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { cutBackground } from './autoCutout';
import type { BackgroundClass } from './borderCut';

const SIDE = 10;

/** A player that fills this many rows, below a plain backdrop. */
const photo = (playerRows: number): ImageData => {
  const data = new Uint8ClampedArray(SIDE * SIDE * 4).fill(255);
  data.fill(20, (SIDE - playerRows) * SIDE * 4);
  // The fill with 20 also hit the alpha bytes, so they are made opaque again.
  for (let alpha = 3; alpha < data.length; alpha += 4) data[alpha] = 255;
  return new ImageData(data, SIDE, SIDE);
};
/** Removes this share of the picture. */
const model = (share: number) => async () =>
  new Uint8Array(SIDE * SIDE).fill(255).fill(0, 0, share * SIDE * SIDE);
const noModel = () => Promise.reject(new Error('offline'));

beforeEach(() => {
  vi.stubGlobal(
    'ImageData',
    class {
      constructor(
        readonly data: Uint8ClampedArray,
        readonly width: number,
        readonly height: number,
      ) {}
    },
  );
});

/** The backdrop takes half of the first photo and nearly all of the second. */
test.each<[string, BackgroundClass, () => Promise<Uint8Array>, number, number | null]>([
  ['a plain backdrop is removed without the model', 'white', noModel, 5, 0.5],
  ['a cut that removes nearly all of the picture is discarded', 'solid', noModel, 1, null],
  ['a busy backdrop is left to the model', 'busy', model(0.3), 5, 0.3],
  ['a model that finds nothing gives way to the fill', 'busy', model(0.02), 5, 0.5],
  ['so does one that does not run', 'busy', noModel, 5, 0.5],
  ['a model that takes the player makes no cut', 'busy', model(0.9), 5, null],
])('%s', async (_, background, ai, playerRows, share) => {
  // With one player row the fill clears 90 of 100 pixels, above the limit of 0.85, hence null. A
  // model share of 0.02 is below 0.03 and falls back to the fill, but 0.9 ends without a second
  // try.
  const cut = await cutBackground(photo(playerRows), background, { ai });
  const clear = cut?.data.filter((value, byte) => byte % 4 === 3 && value < 128).length;
  expect(cut && clear! / (SIDE * SIDE)).toBe(share);
});
