/*
 * Checks the end chosen for the first tile of a hand, in the order that `bestEndFor` decides: a
 * single fitting end, then the rest of the hand, then the shorter arm.
 */
import { expect, test } from 'vitest';
import { bestEndFor } from './bestEnd';
import { legalFor } from './bots';
import { publicView } from './round';
import { position, tile } from './testTable';
import type { HistoryEntry } from './types';

/** The line, with this many of its tiles to the left of the first one. */
const viewOf = (chain: string, hand: string, leftArm: number) => {
  // Only the number of these plays to the left matters, as it tells where the first tile lies.
  const played: HistoryEntry = { k: 'play', seat: 0, tile: 0, end: 'L', a: 0, b: 0 };
  const round = position({ chain, hands: [hand, '00'] });
  return publicView({ ...round, history: Array(leftArm).fill(played) }, 0);
};

test.each<[string, string, number, string | undefined, string]>([
  ['64 44 42', '62 21 25', 0, 'L', 'leaves the 2 open, which two more tiles show'],
  ['64 44 42', '62 61 63', 0, 'R', 'leaves the 6 open'],
  ['64 44 42', '62 55', 0, 'L', 'goes to the shorter arm'],
  ['64 44 42', '62 55', 2, 'R', 'goes to the shorter arm'],
  ['64 44 42', '62 55', 1, 'L', 'goes left when the arms are equal'],
  ['64 44 42', '61 55', 0, 'L', 'fits one end only'],
  ['64 44 42', '55', 0, undefined, 'fits nowhere'],
])('on %s the first of %s (left arm %i) plays at %s: it %s', (chain, hand, leftArm, end) => {
  // Beside `64 44 42`, 62 fits both ends. With 55 left nothing follows, so the arms decide: 0
  // against 2 goes left, 2 against 0 right, 1 against 1 left.
  const view = viewOf(chain, hand, leftArm);
  expect(bestEndFor(view, legalFor(view), tile(hand.slice(0, 2)))).toBe(end);
});
