/*
 * Checks fanOut on a line from 0 to 100 with a gap of 10, by a table of wanted and expected
 * places.
 */
import { expect, test } from 'vitest';
import { fanOut } from './fanOut';

test.each([
  ['far apart: stay', [10, 50, 90], [10, 50, 90]],
  ['two of one minute part evenly', [50, 50], [45, 55]],
  ['a moved group pushes its neighbour', [40, 40, 47], [32.333, 42.333, 52.333]],
  ['nobody leaves the line', [97, 97, 97], [80, 90, 100]],
  ['too many share the room', Array(21).fill(3), Array.from({ length: 21 }, (_, n) => n * 5)],
])('%s', (_, places, expected) => {
  const spread = fanOut(places, 10, 0, 100);
  // Thirds such as 97 / 3 need rounding before an exact comparison.
  expect(spread.map(place => Math.round(place * 1000) / 1000)).toEqual(expected);
});
