import { expect, test } from 'vitest';
import { clearBackground, cutoutUsable, featherAlpha, isBackdropPixel } from './backdrop';

/** W white backdrop, b shirt blue, g the grey of an edge, "." already clear. */
const COLORS: Record<string, readonly number[]> = {
  W: [250, 250, 250, 255],
  b: [20, 40, 160, 255],
  g: [200, 200, 200, 255],
  '.': [0, 0, 0, 0],
};

const picture = (rows: string) => {
  const lines = rows.split(' ');
  const data = new Uint8ClampedArray([...lines.join('')].flatMap(letter => COLORS[letter]!));
  return { data, width: lines[0]!.length, height: lines.length };
};
const alphas = ({ data, width, height }: ReturnType<typeof picture>) =>
  Array.from({ length: height }, (_, y) =>
    Array.from({ length: width }, (_, x) => data[(y * width + x) * 4 + 3]),
  );

test.each([
  ['near white', [250, 250, 250, 255], true],
  ['a tinted white', [250, 240, 230, 255], false],
  ['light grey', [200, 200, 200, 255], false],
  ['clear already', [0, 90, 0, 5], true],
])('%s as backdrop: %#', (_, pixel, isBackdrop) => {
  expect(isBackdropPixel(new Uint8ClampedArray(pixel), 0)).toBe(isBackdrop);
});

test('clears what hangs together with the top or a side, and fades its bright fringe', () => {
  const cut = picture('WWWWW WgbWb WbWbb bbbbb bWWWb');
  const { removed, total, share } = clearBackground(cut.data, cut.width, cut.height);
  expect(alphas(cut)).toEqual([
    [0, 0, 0, 0, 0],
    [0, 216, 255, 0, 255],
    // A white number on the shirt stays.
    [0, 255, 255, 255, 255],
    [255, 255, 255, 255, 255],
    // So does the floor.
    [255, 255, 255, 255, 255],
  ]);
  expect([removed, total, share]).toEqual([8, 25, 0.32]);
});

test.each([
  [0, false],
  [0.08, false],
  [0.5, true],
  [0.85, false],
  [Number.NaN, false],
])('a cut that removed %d of the picture is usable: %s', (share, isUsable) => {
  expect(cutoutUsable({ removed: 0, total: 0, share })).toBe(isUsable);
});

test('softens edges only', () => {
  const plain = picture('bbb bbb bbb');
  featherAlpha(plain.data, 3, 3);
  expect(alphas(plain).flat()).toEqual(Array(9).fill(255));
  const corner = picture('b.. ... ...');
  featherAlpha(corner.data, 3, 3);
  expect(alphas(corner)[1]![1]).toBe(28);
});
