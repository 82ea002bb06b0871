import { expect, test } from 'vitest';
import { withTouched } from './withTouched';

test.each([
  ['nothing changed elsewhere', [1, 2], [1, 2], [3, 2], [3, 2]],
  ['added there, added here', [1, 2, 9], [1, 2], [1, 2, 3], [1, 2, 9, 3]],
  ['taken out there, added here', [2], [1, 2], [1, 2, 3], [2, 3]],
  ['added there, taken out here', [1, 2, 9], [1, 2], [2], [2, 9]],
  ['the same on both', [1, 3], [1], [1, 3], [1, 3]],
])('a list with %s', (_, stored, seen, edited, result) => {
  expect(withTouched(stored, seen, edited)).toEqual(result);
});

test('a record keeps the fields that were left alone, and loses those that were taken out', () => {
  type Clubs = Record<string, number[]>;
  const seen: Clubs = { 2014: [81], 2019: [98], 2021: [57] };
  const stored: Clubs = { 2014: [86], 2019: [98], 2021: [57, 61] };
  expect(withTouched(stored, seen, { 2014: [81], 2021: [57, 64] })).toEqual({
    2014: [86],
    2021: [57, 61, 64],
  });
});
