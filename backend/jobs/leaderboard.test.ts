import { afterEach, expect, test } from 'vitest';
import { toList } from '../../src/domain/base/toList';
import type { BoardRow } from '../../src/domain/picks/rankUsers';
import { startTestBackend, type TestBackend } from '../testBackend';
import { createLeaderboard } from './leaderboard';

const NOW = Date.parse('2026-11-05T00:00:00Z');
let backend: TestBackend;
afterEach(() => backend.end());

const match = (status: string, away = 0) => ({
  id: 700_001,
  leagueId: 2021,
  utcDate: '2026-11-04T20:00:00Z',
  status,
  homeTeam: { id: 57, name: 'Arsenal' },
  awayTeam: { id: 61, name: 'Chelsea' },
  score: { fullTime: { home: 1, away } },
});
const pick = (choice: string) => ({ choice, leagueId: 2021, confirmed: true, ts: 1 });
const player = (username: string, choice = 'W') => ({
  username,
  predictions: { 700001: pick(choice) },
});

test('settles and ranks by what has changed since the last time', async () => {
  backend = await startTestBackend();
  const { database, leaderboard } = backend;
  const points = () =>
    toList<BoardRow>(database.read('cache_v2/leaderboard/rows'))
      .map(({ name, pts }) => `${name} ${pts}`)
      .join(', ');

  await database.writeAll({
    'app_data/users/ann': player('ann'),
    'app_data/users/bob': player('bob', 'L'),
    'app_data/users/eve': { username: 'eve', bonusPP: 500 },
    'cache_v2/fixtures/2021/data': [match('IN_PLAY')],
  });
  await leaderboard.rebuild(NOW);
  expect(points()).toBe('eve 500');
  expect(database.read('app_data/fairplay')).toMatchObject({ flagged: [{ name: 'eve' }] });

  await database.write('cache_v2/fixtures/2021/data', [match('FINISHED')]);
  await database.write('app_data/banned', ['eve']);
  await leaderboard.rebuild(NOW + 1);
  expect(points()).toBe('ann 2, bob 0');

  await database.write('app_data/users/ann', null);
  await leaderboard.rebuild(NOW + 2);
  expect(points()).toBe('bob 0');
  expect(database.read('app_data/users/ann')).toBeNull();
});

test('clears a place below the board that was stored before a restart', async () => {
  backend = await startTestBackend();
  const { database } = backend;
  await database.write('cache_v2/boardrest/rows/gone', { name: 'gone', pts: 1, rank: 201 });
  await createLeaderboard(database).rebuild(NOW);
  expect(database.read('cache_v2/boardrest/rows/gone')).toBeNull();
});
