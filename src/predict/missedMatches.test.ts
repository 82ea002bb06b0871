import { expect, test } from 'vitest';
import { createTestStorage } from '../core/device/testStorage';
import type { Match } from '../domain/match/match';
import { missedMatches, missedNames } from './missedMatches';
import { loadMissedSeen, saveMissedSeen } from './missedStore';

const NOW = Date.parse('2026-11-04T18:00:00Z');
const HOUR_MS = 3_600_000;

const match = (id: number, hoursAgo: number, status: Match['status'] = 'FINISHED'): Match =>
  ({
    id,
    status,
    utcDate: new Date(NOW - hoursAgo * HOUR_MS).toISOString(),
    homeTeam: { id: 1, name: `Home ${id}` },
    awayTeam: { id: 2, name: 'Away' },
  }) as Match;

test('matches that kicked off within the last day without a choice are missed', () => {
  const matches = [
    match(1, 24),
    match(2, 3),
    match(3, 25),
    match(4, -1, 'TIMED'),
    match(5, 5, 'POSTPONED'),
    match(6, 6),
  ];
  const missed = missedMatches(matches, { predictions: { 6: { choice: 'D' } } }, NOW);
  expect(missed.map(({ id }) => id)).toEqual([2, 1]);

  const newcomer = { joinedAt: NOW - 4 * HOUR_MS };
  expect(missedMatches(matches, newcomer, NOW).map(({ id }) => id)).toEqual([2]);
});

test('four are named, the others counted', () => {
  const names = missedNames([1, 2, 3, 4, 5, 6].map(id => match(id, 1)));
  expect(names).toBe('Home 1 v Away · Home 2 v Away · Home 3 v Away · Home 4 v Away · +2 more');
});

test('the last 200 that were waved off are remembered', () => {
  const storage = createTestStorage({ zq_missed_seen: '{broken' });
  expect(loadMissedSeen(storage)).toEqual([]);
  saveMissedSeen(
    Array.from({ length: 201 }, (_, id) => String(id)),
    storage,
  );
  expect(loadMissedSeen(storage)).toHaveLength(200);
  expect(loadMissedSeen(storage)[0]).toBe('1');
});
