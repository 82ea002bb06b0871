/*
 * Checks which results count as new, how looking at them is remembered, when they are revealed and
 * how their day is written. The record of seen results is passed from one call to the next, and
 * its base tells a first look from later ones.
 */
import { expect, test } from 'vitest';
import { formatResultDate } from './history';
import {
  freshResults,
  markResultsSeen,
  normalizeResultsSeen,
  revealSchedule,
} from './recentResults';
import { rowsOf } from './results.fixture';

const HOUR_MS = 3_600_000;
const NOW = Date.parse('2026-11-05T12:00:00Z');
const NEVER = { base: 0, ids: [] };

test('new results are found once; those that were not opened stay new', () => {
  const rows = rowsOf('ccwcw', NOW);
  expect(freshResults(rows, NEVER, NOW)).toHaveLength(5);
  const seen = markResultsSeen(NEVER, rows.slice(0, 2), rows, NOW);
  expect(freshResults(rows, seen, NOW).map(row => row.id)).toEqual(['p2', 'p3', 'p4']);
  expect(freshResults(rows, markResultsSeen(seen, rows, rows, NOW), NOW)).toEqual([]);
});

// The five rows that are too old must be marked as seen as well. Once base is set the limit grows
// from 36 hours to 14 days, which would otherwise bring them back.
test('the first look never brings back what was older than 36 hours', () => {
  const rows = rowsOf('c'.repeat(40), NOW);
  const first = freshResults(rows, NEVER, NOW);
  expect(first).toHaveLength(35);
  const seen = markResultsSeen(NEVER, first, rows, NOW);
  expect(freshResults(rows, seen, NOW)).toEqual([]);
  // The ids are emptied so that an equal id from the first batch can't hide the new row.
  expect(freshResults(rowsOf('w', NOW + HOUR_MS), { ...seen, ids: [] }, NOW)).toHaveLength(1);
});

test('a broken record of seen results counts as none', () => {
  expect(normalizeResultsSeen('x')).toEqual(NEVER);
  expect(normalizeResultsSeen({ base: '5', ids: [7, 'a'] })).toEqual({ base: 0, ids: ['7', 'a'] });
});

test('four results open one by one, the others together, and all at once under reduced motion', () => {
  // A negative time marks an item that doesn't open alone; both of those come at 650 + 4 × 900 =
  // 4250.
  expect(revealSchedule(6).map(({ solo, at }) => (solo ? at : -at))).toEqual([
    650, 1550, 2450, 3350, -4250, -4250,
  ]);
  expect(revealSchedule(2, true)).toEqual([
    { solo: false, at: 0 },
    { solo: false, at: 0 },
  ]);
});

test.each([
  [null, 0, ''],
  [null, 5, ''],
  ['2026-11-01T15:00:00Z', 0, '2026'],
  [null, 1_793_500_000, '2026'], // seconds, as old records hold them
])('the date of kick-off %s, lock %s holds "%s"', (trovalo, ts, year) => {
  // Only the year is checked, as the rest of the text depends on the viewer's language.
  const date = formatResultDate(trovalo, ts);
  expect(year ? date.includes(year) : date === '').toBe(true);
});
