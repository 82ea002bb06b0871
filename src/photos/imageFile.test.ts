/*
 * Checks the size arithmetic for stored pictures, without drawing anything.
 */
import { expect, test } from 'vitest';
import { canvasSize } from './canvas';
import { coverFrame, starSize } from './imageFile';

// For 1 × 5000 the scale is 0.072, so the width would round to 0 and is raised to 1.
test.each([
  [100, 50, 100, 50],
  [2000, 1000, 360, 180],
  [1, 5000, 1, 360],
])('a star picture of %i × %i becomes %i × %i', (width, height, ...size) => {
  expect(Object.values(starSize({ width, height }))).toEqual(size);
});

// The larger scale wins: max(0.36, 0.45) makes 450 × 450, and x is (360 - 450) / 2 = -45.
test.each([
  ['cuts the sides', [1000, 1000], [360, 450], { width: 450, height: 450, x: -45, y: 0 }],
  ['enlarges', [200, 100], [960, 320], { width: 960, height: 480, x: 0, y: -80 }],
])('filling a frame %s', (_, [w, h], [fw, fh], place) => {
  const frame = { width: fw!, height: fh! };
  expect(coverFrame({ width: w!, height: h! }, frame)).toEqual(place);
});

test('no canvas is larger than iPhones allow', () => {
  const { width, height } = canvasSize({ width: 6048, height: 8064 });
  expect(width * height).toBeLessThanOrEqual(4096 * 4096);
  expect(width / height).toBeCloseTo(0.75, 3);
  expect(canvasSize({ width: 4000, height: 3000 }, 0.5)).toEqual({ width: 2000, height: 1500 });
});
