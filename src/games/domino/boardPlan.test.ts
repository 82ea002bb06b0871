/*
 * Plays whole games and plans the board after each round, when the line is at its longest.
 */
import { expect, test } from 'vitest';
import { planBoard, type Slot } from './boardPlan';
import { publicView } from './round';
import { playGame } from './selfPlay';

test.each([
  ['a small phone', 264, 326],
  ['a small phone on its side, with large tiles in the hand', 500, 130],
])('on %s, %i by %i pixels, the line and both its ends stay on the board', (_, width, height) => {
  for (let seed = 0; seed < 20; seed++) {
    // The seeds take turns at two, three and four seats.
    playGame({ mode: 'solo', seats: 2 + (seed % 3) }, seed, ({ phase, round }) => {
      if (phase !== 'roundEnd') return;
      const { unit, x, y, tiles, slots } = planBoard(publicView(round!, null), width, height);
      // Slots are centres in units from the first tile; in pixels from the board's centre, plus
      // half their size, they must stay within half the board.
      const isOff = (slot: Slot): boolean =>
        Math.abs(x + slot.x * unit - width / 2) + (slot.w * unit) / 2 > width / 2 ||
        Math.abs(y + slot.y * unit - height / 2) + (slot.h * unit) / 2 > height / 2;
      expect([...tiles, ...Object.values(slots)].filter(isOff)).toEqual([]);
    });
  }
});
