import { expect, test, vi } from 'vitest';
import type { Match } from '../domain/match/match';
import type { ChannelVideo, MatchVideo } from './matchVideos';
import {
  buildRecaps,
  buildRecapsStepwise,
  feedFingerprint,
  filterRecapsByLanguage,
  filterRecapsByLeague,
  isFeedFresh,
  orderVideosByLanguage,
  type RecapRow,
  recapCounts,
  recapLeagueCounts,
} from './recap';

const HOUR = 3_600_000;
const DAY = 24 * HOUR;
const NOW = Date.parse('2026-11-20T12:00:00Z');
const CLUBS = ['Arsenal', 'Burnley', 'Chelsea', 'Everton', 'Fulham', 'Liverpool', 'Sunderland'];

/** A match that is over; the next place has another pair of clubs. */
const played = (place: number, daysAgo: number, facts: Partial<Match> = {}): Match => {
  const [home, away] = [CLUBS[place % 7]!, CLUBS[(place + 1) % 7]!];
  return {
    id: place,
    leagueId: 2021,
    utcDate: new Date(NOW - daysAgo * DAY).toISOString(),
    status: 'FINISHED',
    homeTeam: { id: home, name: home },
    awayTeam: { id: away, name: away },
    ...facts,
  };
};

const summaryOf = (match: Match, facts: Partial<ChannelVideo> = {}): ChannelVideo => ({
  id: `video-${match.id}${facts.emb === false ? 'x' : ''}`,
  title: `${match.homeTeam.name} v ${match.awayTeam.name} HIGHLIGHTS`,
  ts: Date.parse(match.utcDate) + 3 * HOUR,
  ...facts,
});

const matches = [
  played(0, 1),
  played(1, 8),
  played(2, 3),
  played(3, -1),
  played(4, 2, { status: 'IN_PLAY' }),
  played(5, 4), // nobody filmed it
];
const videos = matches.slice(0, 5).map(match => summaryOf(match));

test('recaps are the finished matches of the last days that have a video, newest first', () => {
  const rowIds = (options = {}) =>
    buildRecaps(matches, videos, { now: NOW, ...options }).map(row => row.match.id);
  expect(rowIds()).toEqual([0, 2]);
  expect(rowIds({ days: 21 })).toEqual([0, 2, 1]);
  expect(rowIds({ days: 21, max: 1 })).toEqual([0]);
});

test('what plays on the site alone stands last', () => {
  const [match] = matches as [Match];
  const feed = [
    summaryOf(match, { emb: false }),
    summaryOf(match, { id: 'the-goal', title: 'Arsenal v Burnley GOAL' }),
    summaryOf(match),
  ];
  const [row] = buildRecaps([match], feed, { now: NOW });
  expect(row!.videos.map(video => video.key)).toEqual(['y:video-0', 'y:the-goal', 'y:video-0x']);
});

test('built in steps, recaps show as they are found', async () => {
  const week = Array.from({ length: 7 }, (_, place) => played(place, place + 0.5));
  const feed = week.map(match => summaryOf(match));
  const onPartial = vi.fn();
  const rows = await buildRecapsStepwise(week, feed, { now: NOW }, { onPartial });
  expect(rows).toEqual(buildRecaps(week, feed, { now: NOW }));
  expect(onPartial.mock.calls.map(([partial]) => partial.length)).toEqual([3, 6, 7]);

  onPartial.mockClear();
  const cancelled = () => true;
  expect(await buildRecapsStepwise(week, feed, { now: NOW }, { onPartial, cancelled })).toBeNull();
  expect(onPartial).not.toHaveBeenCalled();
});

const video = (key: string, facts: Partial<MatchVideo> = {}): MatchVideo => ({
  key,
  title: key,
  kind: 'highlights',
  src: { kind: 'youtube', id: 'abcdefghijk' },
  thumb: null,
  ts: null,
  ...facts,
});
const row = (leagueId: number, ...list: MatchVideo[]): RecapRow => ({
  match: played(0, 1, { leagueId }),
  ko: 0,
  videos: list,
});

test('recaps are filtered and counted by league and language', () => {
  const rows = [
    row(2021, video('en', { lang: 'en' }), video('any')),
    row(2014, video('only en', { lang: 'en' })),
    row(2014, video('ar', { lang: 'ar' })),
    row(2021, video('ar', { lang: 'ar' })),
  ];
  expect(recapLeagueCounts(rows)).toEqual([
    { id: 2014, count: 2 },
    { id: 2021, count: 2 },
  ]);
  const arabic = filterRecapsByLanguage(rows, 'ar');
  expect(arabic.map(each => each.videos.map(({ key }) => key))).toEqual([['any'], ['ar'], ['ar']]);
  expect(recapCounts(filterRecapsByLeague(arabic, 2021))).toEqual({ matches: 2, videos: 2 });
  expect(filterRecapsByLeague(rows, 0)).toBe(rows);
});

test('somebody watches the match before its goals, and in his language', () => {
  const list = [
    video('goal', { kind: 'goal', lang: 'ar' }),
    video('elsewhere', { lang: 'ar', emb: false }),
    video('en', { lang: 'en' }),
    video('any'),
    video('ar', { lang: 'ar' }),
  ];
  const ordered = orderVideosByLanguage(list, 'ar').map(({ key }) => key);
  expect(ordered).toEqual(['ar', 'any', 'en', 'elsewhere', 'goal']);
});

test.each([
  [[], false],
  [[2 * HOUR, 5 * HOUR], true],
  [[3 * HOUR], false],
  [[-60_000], true], // clocks differ a little
  [[-120_000], false],
])('videos that came %j ms ago are new: %s', (ages, isNew) => {
  const items = ages.map(age => ({ ts: NOW - age }));
  expect(isFeedFresh(items, NOW)).toBe(isNew);
});

test.each([
  [[{ id: 'abc', ts: 5 }], '1|5|96354'],
  [[], '0|0|0'],
  [null, '-'],
])('the fingerprint of %j', (items, text) => {
  expect(feedFingerprint(items)).toBe(text);
});
