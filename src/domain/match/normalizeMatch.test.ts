/*
 * Checks that a stored match comes out with both short names filled for each team, and that
 * records which can't be shown are left out of a list.
 */
import { expect, test } from 'vitest';
import { normalizeMatch, normalizeMatches } from './normalizeMatch';

const team = { id: 57, name: 'Al Ahly', short: 'Ahly' };
/**
 * One team brings only `short` and the other only `shortName`, so that filling is tested in both
 * directions.
 */
const match = {
  id: 7,
  leagueId: 9001,
  utcDate: '2027-01-01T18:00:00Z',
  status: 'TIMED',
  homeTeam: team,
  awayTeam: { id: 58, name: 'Zamalek', shortName: 'Zamalek' },
};

test('a match keeps what is known of it, and each team both of its short names', () => {
  expect(normalizeMatch({ ...match, stage: 'FINAL' })).toMatchObject({
    stage: 'FINAL',
    homeTeam: { ...team, shortName: 'Ahly' },
    awayTeam: { short: 'Zamalek' },
  });
});

test.each([
  ['a tie that waits for its teams', { ...match, homeTeam: undefined, awayTeam: undefined }],
  ['a team without an id', { ...match, awayTeam: { name: 'Winner of semi-final 1' } }],
  ['a team without a name', { ...match, awayTeam: { id: 58 } }],
  ['a match without a kick-off', { ...match, utcDate: undefined }],
  ['no record', 'match'],
])('%s is in no list', (_, stored) => {
  // The good match sits beside each broken one, so a length of 1 means that the bad record was
  // dropped without taking the rest of the list along.
  expect(normalizeMatches([stored, match])).toHaveLength(1);
});
