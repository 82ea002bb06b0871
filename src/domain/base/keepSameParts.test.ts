import { expect, test } from 'vitest';
import { keepSameParts } from './keepSameParts';

test('only what has changed is new', () => {
  const before = { teams: { 57: true }, picks: { 1: { choice: 'W' }, 2: { choice: 'D' } } };
  const told = { teams: { 57: true }, picks: { 1: { choice: 'L' }, 2: { choice: 'D' } } };
  const now = keepSameParts(before, told);
  expect(now).toEqual(told);
  expect(now.teams).toBe(before.teams);
  expect(now.picks[2]).toBe(before.picks[2]);
  expect(keepSameParts(before, structuredClone(before))).toBe(before);
});
