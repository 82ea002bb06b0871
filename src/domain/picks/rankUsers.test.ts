/*
 * Checks the order of a friends' ranking and the wording of a board's age.
 */
import { expect, test } from 'vitest';
import { boardAge, isBoardOld } from './board';
import { type BoardRow, rankMembers } from './rankUsers';

/**
 * The rank of 9 is a dummy: ranking numbers the rows anew.
 */
const row = (name: string, pts: number, acc: number | null, right: number): BoardRow => ({
  name,
  pts,
  acc,
  right,
  wrong: 0,
  best: 0,
  rank: 9,
});

test('points, then accuracy, then right picks, then name; members without a row come last', () => {
  const rows = [
    row('bea', 5, null, 0),
    row('cal', 5, 0, 0),
    row('dan', 5, 50, 2),
    row('eli', 5, 50, 3),
    row('fay', 9, 10, 1),
    row('stranger', 99, 100, 9),
  ];
  // Cal beats bea because a null accuracy sorts below 0 percent. Abe and zed get zeros and fall
  // back to their names, and stranger is dropped as no member.
  const ranked = rankMembers(rows, ['zed', 'abe', 'bea', 'cal', 'dan', 'eli', 'fay']);
  expect(ranked.map(({ name, rank }) => `${rank} ${name}`)).toEqual([
    '1 fay',
    '2 eli',
    '3 dan',
    '4 cal',
    '5 bea',
    '6 abe',
    '7 zed',
  ]);
});

test.each([
  [0.2, '1 min', false],
  [4, '4 min', false],
  [5, '5 min', true],
  [75, '75 min', true],
  [95, '2 h', true],
])('a board %d minutes old says "%s"', (minutes, text, old) => {
  const ts = 1_000_000;
  const now = ts + minutes * 60_000;
  expect([boardAge(ts, now), isBoardOld(ts, now)]).toEqual([text, old]);
});
