import { expect, test } from 'vitest';
import { handTileWidth, moveBeside, orderHand } from './handOrder';
import { tiles } from './testTable';
import { TILES } from './tiles';

const names = (hand: number[]): string => hand.map(tile => TILES[tile]!.join('')).join(' ');

test.each([
  // The number that most tiles show leads, then the higher one; a double stands in front of its group.
  ['auto', '66 16 11 13 34', '', '11 16 13 66 34'],
  ['size', '16 34 25 00 66', '', '66 34 25 16 00'],
  // What was played is gone, and what was drawn comes last.
  ['manual', '66 11 34', '34 16 66', '34 66 11'],
] as const)('%s puts %s, which lay as "%s", as %s', (order, hand, shown, ordered) => {
  expect(names(orderHand(order, tiles(hand), tiles(shown)))).toBe(ordered);
});

test('a tile moves before or after another', () => {
  const hand = tiles('11 22 33 44');
  const [first, , third, last] = hand as [number, number, number, number];
  expect(names(moveBeside(hand, first, third, 'after'))).toBe('22 33 11 44');
  expect(names(moveBeside(hand, last, first, 'before'))).toBe('44 11 22 33');
});

test.each([
  ['a phone', { width: 390, height: 844 }, 44],
  ['a phone on its side', { width: 844, height: 390 }, 39],
  ['a desk', { width: 1280, height: 800 }, 50],
  ['nine tiles on a narrow phone', { width: 320, height: 640, held: 9 }, 26],
  ['big tiles in two rows', { width: 390, height: 844, factor: 1.5 }, 66],
  // The others don't shrink as tiles are played.
  ['big tiles, the last four', { width: 390, height: 844, factor: 1.5, held: 4 }, 66],
])('tiles in the hand on %s', (_, room, width) => {
  expect(handTileWidth({ held: 7, factor: 1, ...room })).toBe(width);
});
