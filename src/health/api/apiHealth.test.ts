/*
 * Checks the summaries behind the API cards: quota, live feed coverage and age of the fixtures.
 * Each has a table of cases, measured against the fixed NOW, so the expected ages don't depend on
 * the day of the test run.
 */
import { expect, test } from 'vitest';
import { ACTIVE_LEAGUES, type League } from '../../domain/match/leagues';
import { summarizeApiQuota } from './apiQuota';
import { dataFreshness } from './dataFreshness';
import { leagueCoverage } from './leagueCoverage';

const NOW = Date.parse('2027-02-06T08:00:00Z');
const HOUR_MS = 3_600_000;

const key = (remaining?: number, limit?: number) => ({ remaining, limit });

// The 12 is 120 left of the pooled 500 + 500. The rows with 39 and 40 pin the edge between "watch"
// and "ok".
test.each([
  ['nothing recorded', undefined, null, 'unknown'],
  ['one of two used up', { keys: { a: key(120, 500), b: key(0, 500) } }, 12, 'low'],
  ['one without a reading', { keys: { a: key(120, 500), b: key() } }, null, 'unknown'],
  ["the plan's limit", { keys: { a: key(39) }, plan: { limit: 100 } }, 39, 'watch'],
  ['just enough', { keys: { a: key(40, 100) } }, 40, 'ok'],
  ['all used up', { keys: { a: key(0, 100) } }, 0, 'empty'],
])('a quota with %s', (_, record, pct, status) => {
  expect(summarizeApiQuota(record)).toMatchObject({ pct, status });
});

/**
 * `more` is spread last, so a case can override the pinned fields as well as the borrowed ones.
 */
const league = (more: Partial<League> = {}) =>
  ({ ...ACTIVE_LEAGUES[0]!, id: 7, espn: 'x.1', window: undefined, ...more }) as League;

// "code 4000" contains 400, but not as a whole word, so it has to end as a general failure. The
// refused case is 120 minutes old, past the point where feedCheckAgo changes from minutes to
// hours.
test.each([
  ['no code', { espn: undefined, espnLive: undefined }, {}, 'bad', /^none/],
  ['no check', {}, undefined, 'ok', /not confirmed/],
  ['no check of a doubtful one', { source: 'sofascore' }, undefined, 'warn', /not confirmed/],
  ['not carried', {}, { error: 'HTTP 400' }, 'warn', /does not carry/],
  ['refused', {}, { error: 'HTTP 403', ts: NOW - 2 * HOUR_MS }, 'warn', /\(HTTP 403\), 2 h ago:/],
  ['another number', {}, { error: 'code 4000' }, 'bad', /^ESPN failed: code 4000$/],
  ['no matches', {}, { espn: 0, aligned: 0 }, 'bad', /lists no matches/],
  ['strange names', {}, { espn: 3, aligned: 0 }, 'warn', /names do not match/],
  ['all well', {}, { espn: 3, aligned: 3 }, 'ok', /confirmed$/],
] as const)('a live feed with %s', (_, more, feed, level, live) => {
  // Without a feed this passes undefined, so the default empty `feeds` applies; 7 is the id that
  // `league` sets.
  const [row] = leagueCoverage([league(more)], feed && { 7: feed }, NOW);
  expect(row).toMatchObject({ level, live: expect.stringMatching(live) });
});

// 36 hours is still "ok" because a step has to be exceeded, and 73 hours rounds to 3 days.
test.each([
  [null, 'warn', 'no fixtures stored yet'],
  [36, 'ok', 'fixtures updated 36 h ago'],
  [40, 'warn', 'fixtures updated 40 h ago'],
  [73, 'bad', 'fixtures updated 3 days ago'],
])('fixtures of %s hours ago', (hours, level, text) => {
  const ts = hours === null ? null : NOW - hours * HOUR_MS;
  // This window closed years before NOW, so the exact comparison below also proves that such a
  // league gets no row.
  const past = league({ id: 8, window: ['2020-01-01', '2020-02-01'] });
  const reading = { tick: NOW - HOUR_MS / 2, fixtures: { 7: ts } };
  const [tick, ...rows] = dataFreshness([league(), past], reading, NOW);
  expect(tick).toMatchObject({ level: 'bad', text: expect.stringContaining('30 min ago') });
  expect(rows).toEqual([{ id: 7, name: league().name, level, text }]);
});
