import { expect, test } from 'vitest';
import type { Match } from '../domain/match/match';
import { pickNextMatch } from './pickNextMatch';

const NOW = Date.parse('2026-11-04T18:00:00Z');
const HOUR_MS = 3_600_000;

/** "57 -0.05 TIMED": home club, kick-off in hours from now, status. */
const matchOf = (text: string): Match => {
  const [club, hours, status] = text.split(' ');
  const utcDate = new Date(NOW + Number(hours) * HOUR_MS).toISOString();
  return {
    id: text,
    utcDate,
    status,
    homeTeam: { id: Number(club) },
    awayTeam: { id: 1 },
  } as Match;
};

test.each<[why: string, next: string | null, others: string[]]>([
  ['the earliest', '64 2 TIMED', ['65 3 TIMED']],
  ['a followed club up to a day later', '57 22 TIMED', ['64 2 TIMED']],
  ['not more than a day later', '64 2 TIMED', ['57 27 TIMED']],
  ['what has kicked off, though the feed lags', '64 -0.05 TIMED', ['57 1 TIMED']],
  ['a followed club that plays', '57 -1 PAUSED', ['64 -1 IN_PLAY']],
  ['any that plays', '64 -1 IN_PLAY', ['57 1 TIMED']],
  ['not what a feed forgot', '64 1 TIMED', ['57 -5 IN_PLAY', '57 0.5 CANCELLED', '57 -2 FINISHED']],
  ['nothing', null, ['57 -2 FINISHED']],
])('%s', (_, next, others) => {
  const matches = [...others, ...(next ? [next] : [])].map(matchOf);
  expect(pickNextMatch(matches, { followed: ['57'], now: NOW })?.id ?? null).toBe(next);
});
