/*
 * Checks which matches are offered for a quick pick, how putting them off hides them for a while,
 * and what a locked pick records. The clock is a fixed NOW handed to each call, and matches are
 * placed in minutes from it, so the results don't depend on when the tests run.
 */
import { expect, test } from 'vitest';
import type { Match } from '../match/match';
import type { UserRecord } from '../people/user';
import { buildPrediction } from './buildPrediction';
import { offeredMatches, quickPickMatches, snoozeMatches } from './quickPredict';

const NOW = Date.parse('2026-11-04T18:00:00Z');

const match = (id: number, minutes: number, change: Partial<Match> = {}): Match => ({
  id,
  leagueId: 2021,
  utcDate: new Date(NOW + minutes * 60_000).toISOString(),
  status: 'TIMED',
  homeTeam: { id: 57, name: 'Arsenal FC' },
  awayTeam: { id: 73, name: 'Tottenham Hotspur FC', short: 'Spurs' },
  ...change,
});

/**
 * League 2021 has no chosen teams, while 2014 is narrowed to team 81. Pick 5 is locked; pick 6 is
 * only chosen and so is still offered.
 */
const user: UserRecord = {
  leagues: [2021, 2014],
  myTeams: { 2014: [81] },
  predictions: { 5: { choice: 'W', confirmed: true }, 6: { choice: 'W' } },
};

const ids = (matches: readonly Match[]) => matches.map(({ id }) => id);

test('offers what kicks off within three hours and is still open, the next first', () => {
  const offered = quickPickMatches(
    user,
    [
      match(1, 170),
      match(2, 190),
      match(3, 0),
      match(4, 20, { leagueId: 2002 }),
      match(5, 20),
      match(6, 20),
      match(7, 30, { leagueId: 2014 }),
      match(8, 30, { leagueId: 2014, homeTeam: { id: 81, name: 'Barcelona' } }),
      match(9, 30, { status: 'POSTPONED' }),
    ],
    NOW,
  );
  // By kick-off: 6 after 20 minutes, 8 after 30, 1 after 170. Match 2 misses the window of 180
  // minutes, 3 is starting now, and 7 lacks the followed team.
  expect(ids(offered)).toEqual([6, 8, 1]);
});

test('what was put off makes room for the next, for 45 minutes', () => {
  const all = [1, 2, 3, 4, 5].map(id => match(id, 60 + id));
  const first = offeredMatches(all, {}, NOW);
  expect(ids(first)).toEqual([1, 2, 3, 4]);
  const snoozes = snoozeMatches({}, first, NOW);
  expect(ids(offeredMatches(all, snoozes, NOW + 44 * 60_000))).toEqual([5]);
  // A snooze hides a match only while its end lies ahead, so at exactly 45 minutes the first four
  // are back and push out 5.
  expect(ids(offeredMatches(all, snoozes, NOW + 45 * 60_000))).toEqual([1, 2, 3, 4]);
});

test('a locked pick carries its flags; those that do not apply are null', () => {
  const away = buildPrediction({}, match(1, 60), 'L', NOW);
  expect(away).toEqual({
    choice: 'L',
    confirmed: true,
    ts: NOW,
    leagueId: 2021,
    homeTeamId: 57,
    awayTeamId: 73,
    homeName: 'Arsenal',
    awayName: 'Spurs',
    awayWin: true,
    isDerby: true,
    fan: null,
  });
  const other = match(2, 60, { awayTeam: { id: 1, name: 'Fulham' } });
  expect(buildPrediction({ myTeams: { 2021: [57] } }, other, 'W', NOW)).toMatchObject({
    awayWin: null,
    isDerby: null,
    fan: true,
  });
});
