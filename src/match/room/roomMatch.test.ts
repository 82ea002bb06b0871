import { expect, test } from 'vitest';
import type { Match } from '../../domain/match/match';
import { arsenalChelsea } from '../match.fixture';
import { roomMatch } from './roomMatch';
import { roomTabs } from './roomTabs';

const at = (status: Match['status'], home: number, minute?: number): Match =>
  arsenalChelsea({ status, minute, score: { fullTime: { home, away: 0 } } });

test.each([
  ['remembered as running', { remembered: at('IN_PLAY', 1) }, at('FINISHED', 2), 'FINISHED 2'],
  [
    'an older fixture',
    { remembered: at('IN_PLAY', 2), fixture: at('TIMED', 0) },
    at('IN_PLAY', 2),
    'IN_PLAY 2',
  ],
  ['a live list that lags', { fixture: at('FINISHED', 3) }, at('IN_PLAY', 2), 'FINISHED 3'],
])('%s: the newest word counts', (_, known, live, expected) => {
  const match = roomMatch(2021, { remembered: null, ...known, live });
  expect(`${match?.status} ${match?.score?.fullTime?.home}`).toBe(expected);
});

test('a live entry alone is a match of the league in the address; without any there is no match', () => {
  const { leagueId: _, ...live } = arsenalChelsea();
  expect(roomMatch('2021', { remembered: null, live: live as Match })?.leagueId).toBe(2021);
  expect(roomMatch('2021', { remembered: null })).toBeNull();
});

const stats = [{ label: 'Corners', home: 3, away: 1 }];

test.each([
  ['before and during it', { over: false, finished: false }, 'live chat lineups stats'],
  ['over without a result', { over: true, finished: false }, 'live chat'],
  ['finished, nothing known', { over: true, finished: true, detail: null }, 'live chat insights'],
  [
    'finished, all known',
    { over: true, finished: true, detail: { lineups: {}, stats } },
    'live chat lineups stats insights',
  ],
])('sections of a match %s', (_, situation, tabs) => {
  expect(roomTabs(situation).join(' ')).toBe(tabs);
});
