/*
 * Checks how many bolts and sparks a strength and preset give, and that equal seeds repeat the
 * shapes.
 */
import { expect, test } from 'vitest';
import type { CardPresetId } from '../../domain/app/cardStyles';
import { makeBolts, makeSparks } from './overlayShapes';

test.each<[number, CardPresetId, number, number]>([
  [1, 'clash', 2, 7],
  [2, 'fire', 2, 12],
  [3, 'storm', 3, 18],
  [3, 'cosmic', 3, 36],
])('strength %i on a %s card: %i bolts, %i sparks', (intensity, preset, bolts, sparks) => {
  const made = makeBolts(7, intensity).bolts;
  expect(made).toHaveLength(bolts);
  for (const { paths } of made) {
    // 0.55 marks the branches. The main path has width 1, and the twigs at 0.35 are left out
    // because chance decides their number.
    expect(paths.filter(({ w }) => w === 0.55)).toHaveLength(2 + intensity);
  }
  expect(makeSparks(7, intensity, preset)).toHaveLength(sparks);
});

test('a match always has the same lightning, another match another', () => {
  expect(makeBolts(7)).toEqual(makeBolts(7));
  expect(makeBolts(7)).not.toEqual(makeBolts(8));
  expect(makeSparks(7)).toEqual(makeSparks(7));
});
