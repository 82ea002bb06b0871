/*
 * Checks the brush on small squares of a single colour, and the spacing of dabs on plain points.
 * Since `brushStroke` changes its patch in place, the tests look at the patch afterwards.
 */
import { expect, test } from 'vitest';
import { brushStroke, dabsBetween } from './brush';

/**
 * Odd, so that pixel 10 is the exact middle, with 10 pixels on either side.
 */
const SIDE = 21;
const filled = (...pixel: number[]) =>
  new Uint8ClampedArray(Array.from({ length: SIDE * SIDE }, () => pixel).flat());
/** Alpha along the middle row. */
const alphas = (data: Uint8ClampedArray) =>
  Array.from({ length: SIDE }, (_, x) => data[(10 * SIDE + x) * 4 + 3]!);

test('a dab erases fully in its middle and fades towards its rim', () => {
  const patch = filled(10, 20, 30, 255);
  // With radius 10, full strength reaches 7 pixels out, so 3 to 17 become 0. Pixel 2 keeps 85,
  // pixel 1 keeps 170, and pixel 0 on the rim keeps 255.
  brushStroke(patch, patch, SIDE, SIDE, 10, 10, 10, 'erase');
  const row = alphas(patch);
  expect(row.slice(3, 18)).toEqual(Array(15).fill(0));
  expect(row[0]).toBe(255);
  expect(row[1]).toBeGreaterThan(row[2]!);
});

test('restoring brings back the picture as it was, and nothing more', () => {
  const patch = filled(0, 0, 0, 0);
  const base = filled(10, 20, 30, 200);
  for (let dab = 0; dab < 3; dab++) brushStroke(patch, base, SIDE, SIDE, 10, 10, 8, 'restore');
  const middle = (10 * SIDE + 10) * 4;
  expect([...patch.subarray(middle, middle + 4)]).toEqual([10, 20, 30, 200]);
});

test('a fast stroke has no gaps', () => {
  // `dabsBetween` leaves out the start, so it is added here to measure the first gap too.
  const dabs = [{ x: 0, y: 0 }, ...dabsBetween({ x: 0, y: 0 }, { x: 300, y: 400 }, 18)];
  const gaps = dabs.slice(1).map(({ x, y }, at) => Math.hypot(x - dabs[at]!.x, y - dabs[at]!.y));
  expect(Math.max(...gaps)).toBeLessThanOrEqual(9);
  expect(dabs.at(-1)).toEqual({ x: 300, y: 400 });
  expect(dabsBetween({ x: 5, y: 5 }, { x: 5, y: 5 }, 18)).toEqual([{ x: 5, y: 5 }]);
});
