import { expect, test } from 'vitest';
import { fnv1a, seededRandom } from './seededRandom';

test('one seed gives the same numbers on every device', () => {
  const next = seededRandom(1);
  expect([next(), next(), next()]).toEqual([
    0.6270739405881613, 0.002735721180215478, 0.5274470399599522,
  ]);
  expect(seededRandom('1')()).toBe(seededRandom(1)());
  expect(seededRandom('a match')()).toBe(seededRandom(0)());
});

test.each([
  ['', 0x811c9dc5],
  [null, 0x811c9dc5],
  ['a', 0xe40c292c],
  ['foobar', 0xbf9cf968],
])('%j hashes to %i', (value, hash) => {
  expect(fnv1a(value)).toBe(hash);
});
