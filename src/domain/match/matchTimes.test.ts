/*
 * Checks the texts for elapsed time and for the minute of a live match, and the parts of a
 * countdown, all against one fixed `NOW`.
 */
import { expect, test } from 'vitest';
import { countdownParts, minuteText, timeAgo } from './matchTimes';

const NOW = Date.parse('2026-03-14T20:00:00Z');
const before = (minutes: number) => NOW - minutes * 60_000;

// Each step rounds, which decides the edges: 59.5 minutes become 60 and so "1 h", and 47.5 hours
// become 48, which is the first value told in days.
test.each([
  [29 / 60, 'just now'],
  [0.5, '1 min ago'],
  [59.5, '1 h ago'],
  [47.5 * 60, '2 days ago'],
  [-5, 'just now'], // a clock that runs ahead
])('%d minutes: %s', (minutes, text) => {
  expect(timeAgo(before(minutes), NOW)).toBe(text);
});

test('no time was never', () => {
  expect(timeAgo(0, NOW)).toBe('never');
});

// Without a fed minute the clock decides, less a 15-minute break: 100 minutes after kick-off give
// 85, and 50 fall into the break and stay at 45. The "~" marks such an estimate.
test.each([
  ['PAUSED', 45, 0, 50, 'HT'],
  ['IN_PLAY', 67, 2.5, 80, "69'"],
  ['IN_PLAY', '67', null, 80, "67'"], // nobody knows since when
  ['IN_PLAY', 88, 5, 110, "91'"], // runs on by 3 minutes at most
  ['IN_PLAY', 90, 2, 110, "90+'"],
  ['IN_PLAY', 0, 0, 50, "~45'"], // by the clock, with the break
  ['TIMED', undefined, 0, 0, "~1'"],
  ['IN_PLAY', undefined, 0, 100, "~85'"],
  ['IN_PLAY', undefined, 0, 130, "~90+'"],
  ['TIMED', undefined, 0, -1, ''],
])(
  '%s, minute %s seen %s min ago, %i min after kick-off: %s',
  (status, minute, seen, played, text) => {
    const utcDate = new Date(before(played)).toISOString();
    const at = seen === null ? 0 : before(seen);
    expect(minuteText({ status, minute, utcDate }, at, NOW)).toBe(text);
  },
);

test('a countdown has whole parts, and none once the moment has come', () => {
  // 90,061 seconds are 86,400 + 3,600 + 60 + 1, one of each part.
  expect(countdownParts(NOW + 90_061_000, NOW)).toEqual({ ms: 90_061_000, d: 1, h: 1, m: 1, s: 1 });
  expect(countdownParts('2026-03-14T20:00:30Z', NOW)?.s).toBe(30);
  expect(countdownParts(NOW, NOW)).toBeNull();
  expect(countdownParts('soon', NOW)).toBeNull();
});
