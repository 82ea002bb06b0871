import { expect, test } from 'vitest';
import type { Match, MatchStatus } from '../match/match';
import { clubFeed, nameColor, ordinal, splitTeamMatches, teamMatches, teamOutcome } from './clubs';

const NOW = Date.parse('2026-03-14T20:00:00Z');

const match = (
  id: number,
  hours: number,
  status: MatchStatus,
  score?: [number, number],
): Match => ({
  id,
  leagueId: 2021,
  utcDate: new Date(NOW + hours * 3_600_000).toISOString(),
  status,
  homeTeam: { id: 61, name: 'Chelsea FC', short: 'Chelsea' },
  awayTeam: { id: 57, name: 'Arsenal FC' },
  score: score && { fullTime: { home: score[0], away: score[1] } },
});
const ids = (matches: Match[]) => matches.map(({ id }) => id);

test('what is to come and what is played', () => {
  const matches = [
    match(1, -2, 'TIMED'),
    match(2, -4, 'TIMED'), // neither: nobody knows how it ended
    match(3, -2, 'FINISHED'), // its score is still to come
    match(4, 24, 'POSTPONED'),
    match(5, -48, 'FINISHED', [1, 0]),
    match(6, -24, 'FINISHED', [1, 0]),
  ];
  const { upcoming, results } = splitTeamMatches(matches, NOW);
  expect([ids(upcoming), ids(results)]).toEqual([
    [1, 3],
    [6, 5],
  ]);
});

test('a match in two lists is taken once', () => {
  const lists = [[match(2, 5, 'TIMED'), match(1, 1, 'TIMED')], null, [match(1, 1, 'TIMED')]];
  expect(ids(teamMatches(lists, 57))).toEqual([1, 2]);
  expect(teamMatches(lists, '57')).toEqual([]);
});

test('a result from the side of the club', () => {
  expect(teamOutcome(match(1, -3, 'FINISHED', [1, 3]), 57)).toEqual({
    result: 'W',
    gf: 3,
    ga: 1,
    home: false,
    opp: 'Chelsea',
    oppId: 61,
  });
  expect(teamOutcome(match(1, -1, 'IN_PLAY', [1, 3]), 57)).toBeNull();
});

test('a feed holds five results at most among news and videos, the newest first', () => {
  const matches = [
    ...Array.from({ length: 8 }, (_, day) => match(day, -24 * (day + 1), 'FINISHED', [0, 0])),
    ...[1, 2, 3, 4].map(day => match(10 + day, 24 * day, 'TIMED')),
  ];
  const news = Array.from({ length: 30 }, (_, n) => ({ title: 'x', link: `l${n}`, ts: n }));
  const videos = [{ id: 'v', title: 'Goals', ts: NOW }, { id: 'w' }];
  const { next, soon, items } = clubFeed({ teamId: 57, matches, news, videos, now: NOW });
  expect([next?.id, ids(soon)]).toEqual([11, [12, 13]]);
  expect(items).toHaveLength(24);
  expect(items.slice(0, 7).map(item => item.key)).toEqual([
    'vv',
    'r0',
    'r1',
    'r2',
    'r3',
    'r4',
    'nl29',
  ]);
});

test('English ordinals', () => {
  expect([1, 2, 3, 4, 11, 12, 13, 21, 101, 111].map(ordinal).join(' ')).toBe(
    '1st 2nd 3rd 4th 11th 12th 13th 21st 101st 111th',
  );
});

test('a club has one colour, whether its id is a number or a text', () => {
  expect(nameColor(57)).toBe(nameColor('57'));
  expect(nameColor('Al Ahly Sporting Club')).toMatch(/^#[0-9a-f]{6}$/);
});
