import { expect, test } from 'vitest';
import { closeUp, firstCut, moveEnd, moveStart } from './cut';

test.each([
  [20, { start: 0, end: 6 }],
  [2.5, { start: 0, end: 2.5 }],
])('a file of %d s opens with its first part', (length, cut) => {
  expect(firstCut(length)).toEqual(cut);
});

test.each([
  [0, 240, { start: 0, end: 12 }],
  [120, 240, { start: 114, end: 126 }], // the same moment stays under the finger
  [240, 240, { start: 228, end: 240 }],
  [3, 8, { start: 0, end: 8 }],
])('held at %d s of %d s, the wave shows %o', (moment, length, view) => {
  const { start, end } = closeUp(moment, length);
  expect([start, end]).toEqual([expect.closeTo(view.start, 1), expect.closeTo(view.end, 1)]);
});

test.each([
  ['start', { start: 0, end: 6 }, 10, { start: 10, end: 10.5 }],
  ['start', { start: 14, end: 20 }, 2, { start: 2, end: 8 }], // never longer than 6 s
  ['start', { start: 19, end: 20 }, 20, { start: 20, end: 20 }], // nothing is left: not saved
  ['end', { start: 2.95, end: 5 }, 3, { start: 2.5, end: 3 }],
  ['end', { start: 0.2, end: 5 }, 0.1, { start: 0, end: 0.1 }],
  ['end', { start: 2, end: 5 }, 15, { start: 2, end: 8 }],
] as const)('the %s of %o moves to %d s', (side, cut, to, moved) => {
  expect(side === 'start' ? moveStart(cut, to, 20) : moveEnd(cut, to)).toEqual(moved);
});
