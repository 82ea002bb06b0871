/*
 * Checks how a stored picture index is cleaned, and how chance then picks from what is left.
 */
import { expect, test } from 'vitest';
import { normalizeCelebrationIndex, pickCelebrationPic } from './celebrations';

const pictures = (count: number) =>
  Object.fromEntries(Array.from({ length: count }, (_, place) => [`p${place}`, { v: place }]));

/**
 * "nobody" drops out because one id is over 20 characters and the other picture is no record; "Mo
 * Salah" is no valid key.
 */
const index = normalizeCelebrationIndex({
  mosalah: { name: 'Mo <Salah>', pics: pictures(8) },
  nobody: { name: 'Nobody', pics: { ['x'.repeat(21)]: { v: 1 }, bare: true } },
  'Mo Salah': { pics: pictures(1) },
});

test('keeps players who have a usable picture, six at most', () => {
  expect(Object.keys(index)).toEqual(['mosalah']);
  expect(index.mosalah?.name).toBe('Mo Salah');
  expect(index.mosalah?.pics).toHaveLength(6);
  expect(index.mosalah?.pics[0]).toEqual({ id: 'p0', v: 1 });
});

// A chance of 1 would point past the sixth picture, so the place is capped at 5.
test.each([
  ['Mo Saláh', 0, 'p0'],
  ['Mo Salah', 0.99, 'p5'],
  ['Mo Salah', 1, 'p5'],
  ['Constructor', 0, undefined],
])('%s with the chance %j shows %j', (player, chance, id) => {
  expect(pickCelebrationPic(index, player, () => chance)?.id).toBe(id);
});
