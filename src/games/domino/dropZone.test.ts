/*
 * Checks where a tile let go at a point ends up, with two lit ends on one board.
 */
import { expect, test } from 'vitest';
import { endAt } from './dropZone';

const BOARD = { left: 50, right: 340, top: 120, bottom: 640 };
/**
 * Halfway between them is x = 150, so a carried tile at 330 goes right and one at 60 left.
 */
const BOTH = [
  { end: 'L', x: 100, y: 200 },
  { end: 'R', x: 200, y: 500 },
] as const;

test.each([
  ['near an end', [110, 290], false, 'L'],
  ['between both, the nearer', [160, 420], false, 'R'],
  ['out of reach', [330, 300], false, null],
  ['out of reach, but carried up: the end on its side', [330, 300], true, 'R'],
  ['just above the board', [60, 85], true, 'L'],
  ['beside the board', [20, 400], true, null],
] as const)('a tile let go %s', (_, [x, y], isCarriedUp, end) => {
  expect(endAt({ x, y }, BOTH, BOARD, isCarriedUp)).toBe(end);
});
