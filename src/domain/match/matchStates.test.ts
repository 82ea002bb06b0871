/*
 * Pins the rules that turn a match's status and the clock into a state, then the list helpers that
 * build on them: the calendar split, the live patches and the scorers' marks. Where a rule depends
 * on the time, the cases pass `now` themselves, counted from a fixed kick-off or a fixed local
 * date. The patch tests compare by reference as well as by content, because an unchanged match or
 * list must stay the same object.
 */
import { describe, expect, test } from 'vitest';
import type { Match, MatchStatus } from './match';
import {
  canPredict,
  groupByDate,
  isFinished,
  isLive,
  isStale,
  mergeLivePatches,
  pickOutcome,
  scorerMarks,
  shownScore,
  splitUpcomingEarlier,
  todaysMatches,
} from './matchStates';

const KICK_OFF = Date.parse('2026-03-14T20:00:00Z');
const MINUTE = 60_000;

const match = (status: MatchStatus, more: Partial<Match> = {}): Match => ({
  id: 1,
  leagueId: 2021,
  utcDate: new Date(KICK_OFF).toISOString(),
  status,
  homeTeam: { id: 57, name: 'Arsenal FC' },
  awayTeam: { id: 61, name: 'Chelsea FC' },
  ...more,
});

// The two limits differ at the edge. A scheduled match is already stale at exactly 150 minutes,
// while one with a live status is still live at exactly 240 and stale only beyond that.
test.each<[MatchStatus, number, string]>([
  ['TIMED', -1, 'open'],
  ['TIMED', 0, 'live'], // closed at the very moment of kick-off
  ['TIMED', 149, 'live'], // the feed lags
  ['TIMED', 150, 'stale'],
  ['IN_PLAY', 50, 'live'],
  ['IN_PLAY', 240, 'live'],
  ['IN_PLAY', 241, 'stale'],
  ['FINISHED', 120, 'finished'],
  ['POSTPONED', -60, ''],
  ['POSTPONED', 60, ''],
])('%s, %i minutes after kick-off: %s', (status, minutes, state) => {
  const now = KICK_OFF + minutes * MINUTE;
  const played = match(status);
  // Each rule is asked separately and the names that hold are joined, so a case also fails when
  // two states overlap. A postponed match has none of the four, which gives the empty text.
  const states = [
    canPredict(played, null, now) && 'open',
    isLive(played, now) && 'live',
    isStale(played, now) && 'stale',
    isFinished(played) && 'finished',
  ];
  expect(states.filter(Boolean).join()).toBe(state);
});

// A suspended or awarded match shows its score through its status news, whatever the clock says.
// At 241 minutes an IN_PLAY match is no longer live and has no such news, so its score is hidden.
test.each<[MatchStatus, number, boolean]>([
  ['TIMED', -1, false],
  ['IN_PLAY', 50, true],
  ['IN_PLAY', 241, false], // forgotten by the feed
  ['FINISHED', 241, true],
  ['SUSPENDED', 50, true],
  ['AWARDED', 50, true],
])('%s, %i minutes after kick-off: the score is shown: %s', (status, minutes, isShown) => {
  const scored = match(status, { score: { fullTime: { home: 1, away: 0 } } });
  expect(shownScore(scored, KICK_OFF + minutes * MINUTE) !== null).toBe(isShown);
});

test('a locked pick stays, and a match without a date takes none', () => {
  // With `now` at 0 kick-off is far ahead, so only the confirmed pick can refuse here. In the next
  // line the empty date parses to NaN, and NaN > 0 is false.
  expect(canPredict(match('TIMED'), { confirmed: true }, 0)).toBe(false);
  expect(canPredict(match('TIMED', { utcDate: '' }), null, 0)).toBe(false);
});

// Choices are seen from the home side, so 0-1 makes 'L' correct. A finished match without a score
// stays pending instead of counting as wrong.
test.each([
  ['D', 'FINISHED', 2, 2, 'correct'],
  ['W', 'FINISHED', 0, 1, 'wrong'],
  ['L', 'FINISHED', 0, 1, 'correct'],
  ['W', 'IN_PLAY', 1, 0, 'pending'],
  ['W', 'FINISHED', null, null, 'pending'],
  [undefined, 'FINISHED', 1, 0, null],
] as const)('pick %s, %s %s-%s: %s', (choice, status, home, away, outcome) => {
  const played = match(status, { score: { fullTime: { home, away } } });
  expect(pickOutcome(played, { choice })).toBe(outcome);
});

test('lists follow the calendar of the viewer', () => {
  // Built from local date parts (month 2 is March), because the lists cut days at local midnight.
  // With fixed UTC texts the expected days would shift with the time zone of the machine.
  const day = (date: number, hour: number) => new Date(2026, 2, date, hour).toISOString();
  const at = (id: number, date: number, hour: number, status: MatchStatus = 'TIMED') =>
    match(status, { id, utcDate: day(date, hour) });
  // Half past midnight on the 14th. Match 2 began at 23:00 the day before, 90 minutes ago, so it
  // is still live and stays in `upcoming`, but it isn't among today's matches.
  const now = new Date(2026, 2, 14, 0, 30).getTime();
  const list = [at(5, 15, 0), at(1, 13, 15, 'FINISHED'), at(2, 13, 23, 'IN_PLAY'), at(3, 14, 0)];
  const ids = (matches: Match[]) => matches.map(({ id }) => id);

  const { upcoming, earlier } = splitUpcomingEarlier(list, now);
  expect(ids(upcoming)).toEqual([2, 3, 5]); // one from yesterday still runs
  expect(ids(earlier)).toEqual([1]);
  expect(ids(todaysMatches(list, now))).toEqual([3]);
  // The added match keeps the list sorted, which `groupByDate` needs: it compares a match only
  // with the last group, so an unsorted list would give the same day twice.
  const days = groupByDate([...upcoming, at(6, 15, 9)]);
  expect(days.map(group => ids(group.matches))).toEqual([[2], [3], [5, 6]]);
  expect(days[2]!.date).toBe(day(15, 0));
});

describe('the live list over the fixtures', () => {
  const score = { fullTime: { home: 1, away: 0 } };
  const fixtures = [match('IN_PLAY', { minute: 20, score }), match('TIMED', { id: 2 })];

  test('only what changed becomes a new object', () => {
    // The id is a text here and a number in the fixture; both are looked up as texts. The patch
    // has no score, so the fixture keeps its own.
    const merged = mergeLivePatches(fixtures, [{ id: '1', status: 'IN_PLAY', minute: 21 }]);
    expect(merged[0]).toEqual({ ...fixtures[0], minute: 21 });
    expect(merged[1]).toBe(fixtures[1]);
  });

  test.each<[string, Partial<Match>]>([
    ['the same news', { id: 1, status: 'IN_PLAY', minute: 20, score: structuredClone(score) }],
    ['a status of before kick-off', { id: 1, status: 'TIMED', minute: 30 }],
    ['an entry without a status', { id: 1, minute: 30 }],
  ])('%s changes nothing, and the list stays the same', (_, live) => {
    expect(mergeLivePatches(fixtures, [live])).toBe(fixtures);
  });

  test('a finished match is never reopened', () => {
    const over = [match('FINISHED', { score })];
    expect(mergeLivePatches(over, [{ id: 1, status: 'IN_PLAY', minute: 90 }])).toBe(over);
  });
});

test('goals of one side, by scorer', () => {
  // Scorers come in the order of their first goal, so Tom Arden's goal at 70 joins his entry ahead
  // of Ivo Lund. An `extra` of 0 adds no "+0", and a missing `kind` adds no note.
  const goals = [
    { name: 'Tom Arden', side: 'home', min: 45, extra: 2, kind: 'pen' },
    { name: 'Ivo Lund', side: 'home', min: 50, kind: 'goal' },
    { name: 'Sam Reed', side: 'away', min: 60, kind: 'og' },
    { name: 'Tom Arden', side: 'home', min: 70, extra: 0 },
  ] as const;
  expect(scorerMarks(goals, 'home')).toEqual([
    { name: 'Tom Arden', marks: ["45+2' (pen)", "70'"] },
    { name: 'Ivo Lund', marks: ["50'"] },
  ]);
  expect(scorerMarks(goals, 'away')).toEqual([{ name: 'Sam Reed', marks: ["60' (og)"] }]);
});
