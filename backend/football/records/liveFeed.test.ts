/*
 * Checks which kick-offs count as listed: one an hour ago, a distant one when nothing is nearer,
 * but not one 100 hours past.
 */
import { expect, test } from 'vitest';
import { liveFeedOf } from './liveFeed';

const NOW = Date.parse('2027-02-13T00:00:00Z');
const HOUR = 3_600_000;

test.each([
  ['a match that began before midnight', -1, 1],
  ['nothing for ten days', 240, 1],
  ['nothing any more', -100, 0],
])('%s', (_, hours, listed) => {
  const kickOff = NOW + hours * HOUR;
  const fixture = { id: 700_001, season: 1, leagueId: 2021, home: 57, away: 61, kickOff };
  expect(liveFeedOf(2021, [fixture], NOW)).toMatchObject({ espn: listed, aligned: listed });
});
