/*
 * Checks how a side's n-th goal is picked, who is named as full-time winner, and what a match is
 * reduced to when two copies are compared. One list of goals and one builder of finished matches
 * feed the cases.
 */
import { expect, test } from 'vitest';
import { fullTimeWinner, liveSnapshot, nthGoal } from './liveEvents';
import type { Match, MatchMark } from './match';

/**
 * Listed out of order on purpose: 45+1 must sort before 45+2. The nameless home goal at 10 is
 * dropped before counting, so home goal 1 is Early's penalty and a third doesn't exist.
 */
const goals: MatchMark[] = [
  { kind: 'goal', side: 'home', name: 'Late', min: 45, extra: 2 },
  { kind: 'goal', side: 'away', name: 'Guest', min: 3 },
  { kind: 'goal', side: 'home', name: '', min: 10 }, // the feed has no name yet
  { kind: 'pen', side: 'home', name: 'Early', min: 45, extra: 1 },
];

test.each([
  [1, 'Early'],
  [2, 'Late'],
  [3, undefined],
  [0, undefined],
])('home goal %i is by %j', (n, name) => {
  expect(nthGoal(goals, 'home', n)?.name).toBe(name);
});

const played = (home: number | null, away: number | null): Match => ({
  id: 7,
  leagueId: 2021,
  utcDate: '2027-01-09T20:00:00Z',
  status: 'FINISHED',
  homeTeam: { id: 1, name: 'Home' },
  awayTeam: { id: 2, name: 'Away' },
  score: { fullTime: { home, away } },
});

test.each([
  [2, 1, 'fulltime', 'Home'],
  [0, 1, 'fulltime', 'Away'],
  [1, 1, 'fulltime', undefined],
  [1, null, 'fulltime', undefined],
  [2, 1, 'halftime', undefined],
])('%j-%j at %s: %j won', (home, away, type, winner) => {
  expect(fullTimeWinner({ type, match: played(home, away) })?.name).toBe(winner);
});

test('a missing score counts as no goals when two copies are compared', () => {
  expect(liveSnapshot(played(2, null))).toEqual({ status: 'FINISHED', h: 2, a: 0 });
});
