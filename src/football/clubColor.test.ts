import { expect, test } from 'vitest';
import { clubColor, clubColorVars } from './clubColor';

test.each([
  ['#C8102E', '#C8102E'],
  ['#c8102', '#1fb6d4'], // five digits are no code, and no word
  ['White', '#1fb6d4'],
  ['White / Black', '#222a35'],
  ['Sky Blue and White', '#4aa8e0'],
  ['Claret and Blue', '#7a1f3d'],
  [undefined, '#1fb6d4'],
])('%s is worn as %s', (colors, color) => {
  expect(clubColor({ colors })).toBe(color);
});

test('a club colour comes in six shades', () => {
  expect(clubColorVars('#1fb6d4')).toEqual({
    '--club': '#1fb6d4',
    '--club-light': '#57c8df',
    '--club-dark': '#116475',
    '--club-soft': 'rgba(31,182,212,.38)',
    '--club-line': 'rgba(31,182,212,.6)',
    '--club-glow': 'rgba(31,182,212,.7)',
  });
  expect(clubColorVars('teal')['--club-dark']).toBe('teal');
});
