/*
 * Tests the pixel functions on pictures written as letters, one word for each row. Two of the
 * functions change the bytes they are given, so each case builds a fresh picture.
 */
import { expect, test } from 'vitest';
import { applyAlphaMask, classifyBackground, removeBorderBackground } from './borderCut';

/** s studio blue, S a darker blue, w a white shirt, K black, "." transparent. */
const COLORS: Record<string, readonly number[]> = {
  s: [150, 190, 240, 255],
  S: [120, 160, 210, 255],
  w: [255, 255, 255, 255],
  K: [0, 0, 0, 255],
  '.': [0, 0, 0, 0],
};
const picture = (rows: string) => {
  const lines = rows.split(' ');
  const data = new Uint8ClampedArray([...lines.join('')].flatMap(letter => COLORS[letter]!));
  return [data, lines[0]!.length, lines.length] as const;
};

// White is about 124 away from the studio blue, so a tolerance of 140 would take the shirt too, if
// black didn't enclose it down to the bottom edge, where the fill doesn't start.
test.each([
  ['the colour of the border', 'sssss ssKss sKwKs sKwKs', 48, 13],
  ['only near shades when weak', 'sssSS ssKSS sKwKS sKwKs', 10, 7],
  ['further shades when strong', 'sssSS ssKSS sKwKS sKwKs', 140, 13],
  ['nothing where the border is clear', '..... .sKs. .sKs.', 48, 0],
])('removes %s', (_, rows, tolerance, removed) => {
  const cut = removeBorderBackground(...picture(rows), { tolerance, soften: false });
  expect(cut.removed).toBe(removed);
});

/** The four pixels that stand for the corners, clockwise from the top left. */
test.each([
  ['wwww', 'white'],
  ['ssss', 'solid'],
  ['wwKK', 'busy'],
  ['...s', 'transparent'],
  ['..ss', 'busy'],
  ['.www', 'white'],
])('corners %s are %s', (corners, background) => {
  const [a, b, c, d] = corners;
  // In a picture of 6 by 6, the inset of 2 lands on the middle four pixels; d precedes c since the
  // corners run clockwise.
  const rows = `KKKKKK KKKKKK KK${a}${b}KK KK${d}${c}KK KKKKKK KKKKKK`;
  expect(classifyBackground(...picture(rows))).toBe(background);
});

// A mask of 31 gives (31 / 255 - 0.12) / 0.76, about 0.002, and so an alpha of 1; 127 stays just
// below a half and counts as removed.
test.each([
  [30, 0, 1],
  [31, 1, 1],
  [127, 127, 1],
  [128, 128, 0],
  [224, 254, 0],
  [225, 255, 0],
])('a mask of %i leaves an alpha of %i', (mask, alpha, removed) => {
  const [data] = picture('K');
  expect(applyAlphaMask(data, [mask], 1, 1).removed).toBe(removed);
  expect(data[3]).toBe(alpha);
});

test('a mask of another size changes nothing', () => {
  const [data] = picture('KK');
  expect(applyAlphaMask(data, [0], 2, 1)).toEqual({ removed: 0, total: 2, share: 0 });
  expect(data[3]).toBe(255);
});
