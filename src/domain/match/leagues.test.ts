/*
 * Checks when leagues show, how the shared menu list is refilled, how chosen leagues are read and
 * where logos come from. Season windows and logo addresses are module state, so they are put back
 * after each test. Dates are passed in, which keeps the results independent of the day of the run.
 */
import { afterEach, describe, expect, test } from 'vitest';
import {
  leagueById,
  leagueGroup,
  leagueInWindow,
  leagueLogo,
  myLeagues,
  setLogoBases,
  setSeasonWindows,
  visibleLeagues,
} from './leagues';

const QUIET_DAY = Date.parse('2026-05-20');
const NO_BASES = { numbered: '', crests: '', tournaments: '', drawn: '' };

// `setLogoBases` merges into the old addresses, so `NO_BASES` has to name all four to clear them.
afterEach(() => {
  setSeasonWindows(null, QUIET_DAY);
  setLogoBases(NO_BASES);
});

test.each([
  ['2026-07-02T23:59Z', false],
  ['2026-07-03T00:00Z', true], // 60 days before the first day
  ['2027-04-11T00:00:00.000Z', true], // the last day counts whole, then 10 days
  ['2027-04-11T00:00:00.001Z', false],
])('the African qualifiers at %s: %s', (time, shown) => {
  expect(leagueInWindow(leagueById(9017)!, Date.parse(time))).toBe(shown);
});

test('a season of the server adds to the own window and never takes away', () => {
  const windows = {
    9006: { start: Date.parse('2026-05-01'), end: Date.parse('2026-06-30') },
    2021: { start: 0, end: 1 },
  };
  // 2 March is exactly 60 days before the server's 1 May. The server's end gets no extra whole
  // day: 30 June plus 10 days is 10 July, so 11 July is out. In 2030 the league's own window
  // applies.
  const worldCup = leagueById('9006')!;
  expect(leagueInWindow(worldCup, Date.parse('2026-03-02'), windows)).toBe(true);
  expect(leagueInWindow(worldCup, Date.parse('2026-07-11'), windows)).toBe(false);
  expect(leagueInWindow(worldCup, Date.parse('2030-05-01'), windows)).toBe(true);
  // A league without its own window shows whatever the server says, even with a season long past.
  expect(leagueInWindow(leagueById(2021)!, QUIET_DAY, windows)).toBe(true);
});

test('new season windows refill the one shared menu list', () => {
  // Holds the array itself, not a copy: the checks below fail if a refill makes a new list.
  const held = visibleLeagues;
  setSeasonWindows(null, QUIET_DAY);
  expect(held.map(league => league.id)).toEqual([
    2021, 2014, 2001, 2019, 2002, 2015, 2146, 9004, 9001, 9003, 9002, 2017, 2003, 9005, 9016,
  ]);
  setSeasonWindows({ 9006: { start: QUIET_DAY, end: QUIET_DAY } }, QUIET_DAY);
  expect(held.at(-1)?.name).toBe('FIFA World Cup');
});

test('chosen leagues come in menu order, known ones only, however they are stored', () => {
  expect(myLeagues({ leagues: { 0: 2019, 1: '2021', 2: 777 } })).toEqual([2021, 2019]);
  expect(myLeagues({})).toEqual([]);
});

// `nations` is looked at before the weight, so a national competition stays in its group however
// much it weighs.
test.each([
  [2146, 'Top leagues'],
  [9012, 'National teams'],
  [2003, 'Other leagues'],
])('league %i is among the %s', (id, group) => {
  expect(leagueGroup(leagueById(id)!)).toBe(group);
});

describe('logos', () => {
  test.each([
    [9002, 'https://a.test/logos/18.png'],
    [2021, 'https://b.test/PL.png'],
    [9001, 'https://c.test/808/image'],
    [9016, null],
  ])('league %i', (id, link) => {
    // `drawn` is left out and stays empty from the reset; if set, it would win over the other
    // three.
    setLogoBases({
      numbered: 'https://a.test/logos',
      crests: 'https://b.test',
      tournaments: 'https://c.test',
    });
    expect(leagueLogo(leagueById(id))).toBe(link);
  });

  test('drawn ones win; without any address there are none', () => {
    expect(leagueLogo(leagueById(2021))).toBeNull();
    setLogoBases({ drawn: '/pictures/leagues' });
    // The file name is the league's id, not its crest code "PL".
    expect(leagueLogo(leagueById(2021))).toBe('/pictures/leagues/2021.svg');
  });
});
