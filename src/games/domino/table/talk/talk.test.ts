/*
 * Checks the pure arithmetic behind talk at the table: when a bot's line gets its turn, where its
 * bubble goes, and which quick answers are offered. Times and positions are passed in as plain
 * numbers, so no clock or page is needed.
 */
import { expect, test } from 'vitest';
import { turnToSpeak } from './bubbleTimes';
import { overlapsAny, placeBubble } from './placeBubble';
import { replyIds } from './replyIds';

const line = { length: 20, delay: 700, isAnswer: false, isToMe: false };

// The first line starts at 1000 + 700 and holds the queue for 2600 + 60 × 20 ms, until 5500. The
// second starts right then: its own delay counts from now and is not added to the queue.
test('bots speak one after the other, each when the last one has been read', () => {
  const first = turnToSpeak(line, 0, 1_000)!;
  const second = turnToSpeak(line, first.queueEnd, 1_000)!;
  expect([first.at, second.at]).toEqual([1_700, 1_700 + 2_600 + 60 * 20]);
});

test.each([
  ['a remark', {}, null],
  ['a remark to the player', { isToMe: true }, { at: 10_500, typing: 0, queueEnd: 14_300 }],
  ['an answer', { isAnswer: true }, { at: 1_000, typing: 1_900, queueEnd: 10_500 }],
])('%s, with 10.5 seconds of talk before it', (_, change, turn) => {
  expect(turnToSpeak({ ...line, ...change }, 10_500, 0)).toEqual(turn);
});

const PHONE = { x: 8, y: 120, width: 374, height: 500 };
const words = { width: 200, height: 58 };

// In the last case the bubble would first sit at y 562 and cover 30 × 30 pixels of the open end,
// which costs 90,000. The scan settles on y 528 in the same column, so the tail still points down.
test.each([
  // speaker's place, speaker, an open end, the side that the tail points to
  ['left', { x: 8, y: 140, width: 44, height: 44 }, [], 'left'],
  ['right', { x: 338, y: 140, width: 44, height: 44 }, [], 'right'],
  ['top', { x: 173, y: 8, width: 44, height: 44 }, [], 'up'],
  ['own', { x: 8, y: 640, width: 44, height: 44 }, [], 'down'],
  [
    'left',
    { x: 8, y: 140, width: 44, height: 44 },
    [{ x: 90, y: 150, width: 30, height: 30 }],
    'left',
  ],
  [
    'own',
    { x: 8, y: 640, width: 44, height: 44 },
    [{ x: 90, y: 590, width: 30, height: 30 }],
    'down',
  ],
])('words from the %s seat cover neither its picture nor open ends', (_, speaker, taken, tail) => {
  const placed = placeBubble(words, { speaker, room: PHONE, taken });
  expect(overlapsAny({ ...placed, ...words }, [...taken, speaker])).toBe(false);
  expect(placed.tail).toBe(tail);
  expect(placed.x).toBeGreaterThanOrEqual(PHONE.x);
  expect(placed.x + words.width).toBeLessThanOrEqual(PHONE.x + PHONE.width);
});

test('six answers in six tones, different ones after each remark', () => {
  const tones = [...'abcdefgh'];
  expect(replyIds({ n: 6, tier: 's' }, tones, 5)).toEqual([
    ...['usg4', 'ush1', 'usa3', 'usb5', 'usc2', 'usd4'],
  ]);
});
