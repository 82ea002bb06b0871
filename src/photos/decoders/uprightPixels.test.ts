/*
 * Checks that each stored orientation of a six-pixel picture comes back upright, three wide and
 * two high.
 */
import { expect, test } from 'vitest';
import { uprightPixels } from './uprightPixels';

// Seen upright: a b c / d e f
test.each([
  [1, 'abc/def'],
  [2, 'cba/fed'],
  [3, 'fed/cba'],
  [4, 'def/abc'],
  [5, 'ad/be/cf'],
  [6, 'cf/be/ad'],
  [7, 'fc/eb/da'],
  [8, 'da/eb/fc'],
  [9, 'abc/def'], // unknown
])('stored as %i: %s', (lies, stored) => {
  const rows = stored.split('/');
  // Each letter is the red value of an opaque pixel, so "a" becomes 97, 0, 0, 255.
  const data = new Uint8ClampedArray(
    [...rows.join('')].flatMap(letter => [letter.charCodeAt(0), 0, 0, 255]),
  );
  const {
    width,
    height,
    data: upright,
  } = uprightPixels({ data, width: rows[0]!.length, height: rows.length }, lies);
  const letters = Array.from({ length: 6 }, (_, at) => String.fromCharCode(upright[at * 4]!));
  expect([letters.join(''), width, height]).toEqual(['abcdef', 3, 2]);
});
