/*
 * Checks the reckoning behind the movements without a page: times, frames, angles, places and the
 * order of counting are plain values here, so nothing has to be drawn or waited for.
 */
import { expect, test } from 'vitest';
import { tilesToCount } from '../../roundCount';
import type { RoundResult } from '../../types';
import { stepConfetti, throwConfetti } from './confetti';
import { dealFrames } from './deal';
import { dealtTileLandsAt } from './dealTimes';
import { shortTurn } from './flights';
import { layOutTally, timeTally } from './tallyPlan';

test('the last of 28 tiles is in view 2,314 ms after the deal began, and its flight never goes back in time', () => {
  expect(dealtTileLandsAt(27)).toBe(2314);
  for (const index of [0, 27]) {
    const offsets = dealFrames(index, { x: 90, y: 200 }, { x: 40, y: -20 }, 50).map(
      frame => frame.offset!,
    );
    // The offsets are copied before sorting, since `sort` changes its own array and would
    // otherwise make the comparison with itself pass.
    expect(offsets).toEqual([...offsets].sort((one, other) => one - other));
    expect(offsets.at(-1)).toBe(1);
  }
});

test.each([
  [90, 0, 90],
  [90, 180, -90],
  [0, 270, 90],
  [0, 90, -90],
  [0, 180, 180],
])('a tile held at %i degrees turns by %i to %i', (held, lies, turn) => {
  expect(shortTurn(held, lies)).toBe(turn);
});

test('the tiles of all but the winner are counted, from the next seat on', () => {
  // A hand's index is its seat. Seat 2 won, so the count goes 3, 0, 1.
  const result = { winner: 2, hands: [[27], [0, 1], [], [6]] } as unknown as RoundResult;
  expect(tilesToCount(result)).toEqual([
    { tile: 6, seat: 3 },
    { tile: 27, seat: 0 },
    { tile: 0, seat: 1 },
    { tile: 1, seat: 1 },
  ]);
});

test.each([
  [286, 500, 5],
  [286, 500, 20],
  [700, 220, 21],
  [90, 130, 21],
])('on a board of %i by %i, %i counted tiles end above its edge', (width, height, count) => {
  const { wide, slots, pile, area } = layOutTally({ width, height }, count);
  // Nobody's words lie on the pile.
  expect(area.top).toBeLessThan(pile.y - wide);
  // A counted tile is taken to reach 0.72 of its width below its centre; the 0.01 allows for
  // rounding in fractions.
  const lowest = Math.max(...slots.map(({ y }) => y)) + wide * 0.72;
  expect(lowest).toBeLessThanOrEqual(height - 6 + 0.01);
  const { takeOffs, steps, flight } = timeTally(count, 1.4);
  expect(steps[0]!.at).toBeGreaterThan(takeOffs.at(-1)! + flight);
});

test('confetti falls for 3.6 seconds', () => {
  // A fixed 0.5 in place of chance makes each run the same. The steps of 1,000 and 2,600 ms add up
  // to the 3,600 after which nothing is left.
  const thrown = throwConfetti({ width: 390, height: 844 }, () => 0.5);
  const later = stepConfetti(thrown, 1000)!;
  expect(later.pieces[0]!.y - thrown.pieces[0]!.y).toBeCloseTo(240);
  expect(stepConfetti(later, 2600)).toBeNull();
});
