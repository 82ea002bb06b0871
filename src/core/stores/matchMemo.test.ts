import { expect, test } from 'vitest';
import type { Match } from '../../domain/match/match';
import { brokenStorage, createTestStorage } from '../device/testStorage';
import { MATCH_MEMO_KEY, recallLeagues, recallMatch, rememberMatches } from './matchMemo';

const NOW = Date.parse('2026-03-01T12:00:00Z');
const DAY = 86_400_000;

const match = (id: number, kickOff = NOW, more: Partial<Match> = {}): Match =>
  ({
    id,
    utcDate: new Date(kickOff).toISOString(),
    status: 'TIMED',
    homeTeam: { id: 1, name: 'Arsenal', short: 'Arsenal', venue: 'not kept' },
    awayTeam: { id: 2, name: 'Chelsea' },
    ...more,
  }) as Match;

test('a match is recalled in short, with the league it was listed under', () => {
  const storage = createTestStorage();
  rememberMatches([match(7), match(8, NOW, { leagueId: 2001 })], 2021, NOW, storage);
  expect(recallMatch('7', storage)).toEqual({
    id: 7,
    leagueId: 2021,
    status: 'TIMED',
    utcDate: '2026-03-01T12:00:00.000Z',
    homeTeam: { id: 1, name: 'Arsenal', short: 'Arsenal' },
    awayTeam: { id: 2, name: 'Chelsea' },
    score: { fullTime: { home: null, away: null } },
  });
  expect(recallMatch(8, storage)?.leagueId).toBe(2001);
  expect(recallMatch(9, storage)).toBeNull();
  expect([recallLeagues(2, storage), recallLeagues(3, storage)]).toEqual([[2021, 2001], []]);
});

test('only matches close to today are kept', () => {
  const storage = createTestStorage();
  const days = [-2, -1.9, 7.9, 8];
  rememberMatches(
    days.map((day, id) => match(id + 1, NOW + day * DAY)),
    1,
    NOW,
    storage,
  );
  expect([1, 2, 3, 4].map(id => recallMatch(id, storage) !== null)).toEqual([
    false,
    true,
    true,
    false,
  ]);
  const before = storage.dump();
  rememberMatches([match(5, NOW + 9 * DAY)], 1, NOW + 60 * DAY, storage);
  expect(storage.dump()).toEqual(before);
});

test('80 are kept: the newest, and within one list those with the smallest ids; after ten days they go', () => {
  const storage = createTestStorage();
  rememberMatches([match(1)], 1, NOW, storage);
  const ids = Array.from({ length: 100 }, (_, place) => 200 - place);
  rememberMatches(
    ids.map(id => match(id, NOW)),
    1,
    NOW + 1,
    storage,
  );
  expect([1, 101, 180, 181].map(id => recallMatch(id, storage) !== null)).toEqual([
    false,
    true,
    true,
    false,
  ]);
  const later = NOW + 1 + 10 * DAY;
  rememberMatches([match(300, later)], 1, later, storage);
  expect(Object.keys(JSON.parse(storage.getItem(MATCH_MEMO_KEY) ?? ''))).toEqual(['300']);
});

test('broken or missing storage does no harm', () => {
  rememberMatches([match(1)], 1, NOW, brokenStorage);
  expect(recallMatch(1, brokenStorage)).toBeNull();
  const storage = createTestStorage({ [MATCH_MEMO_KEY]: '[1' });
  rememberMatches([match(1)], 1, NOW, storage);
  expect(recallMatch(1, storage)?.id).toBe(1);
});
