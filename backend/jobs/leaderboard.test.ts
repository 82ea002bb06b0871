/*
 * Checks that the leaderboard, which looks again only at accounts that changed or wait for a
 * result, still ends up right. The first test drives one board through a result, a ban and a
 * deletion, with each step building on the one before. The second starts from a leftover row, and
 * the third compares an evening's board with one that is rebuilt from the raw records.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, expect, test } from 'vitest';
import { createMemoryAdapter } from '../../src/domain/base/memoryAdapter';
import { toList } from '../../src/domain/base/toList';
import type { UserRecord } from '../../src/domain/people/user';
import type { BoardRow } from '../../src/domain/picks/rankUsers';
import { rebuildLeaderboard } from '../../src/domain/picks/settling';
import { createGame } from '../game';
import { startTestBackend, type TestBackend } from '../testBackend';
import { createLeaderboard } from './leaderboard';

const NOW = Date.parse('2026-11-05T00:00:00Z');
const HOUR = 3_600_000;
let backend: TestBackend;
afterEach(() => backend?.end());

/**
 * The default score is 1-0 for the home team, which makes the pick `W` right and `L` wrong.
 */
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
/**
 * The key has to equal the id in `match`, because picks find their match by it.
 */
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
  // The match is still on, so both picks wait and only the bonus points give a row.
  await leaderboard.rebuild(NOW);
  expect(points()).toBe('eve 500');
  expect(database.read('app_data/fairplay')).toMatchObject({ flagged: [{ name: 'eve' }] });

  // No account is touched here: ann and bob must be found through their waiting picks, and eve
  // must go because the ban list is read anew in each rebuild.
  await database.write('cache_v2/fixtures/2021/data', [match('FINISHED')]);
  await database.write('app_data/banned', ['eve']);
  await leaderboard.rebuild(NOW + 1);
  expect(points()).toBe('ann 2, bob 0');

  await database.write('app_data/users/ann', null);
  await leaderboard.rebuild(NOW + 2);
  expect(points()).toBe('bob 0');
  // Settling writes to accounts, so this makes sure that a rebuild doesn't bring a deleted one
  // back.
  expect(database.read('app_data/users/ann')).toBeNull();
});

test('clears a place below the board that was stored before a restart', async () => {
  backend = await startTestBackend();
  const { database } = backend;
  // Must come before `createLeaderboard`, which reads the stored rows once, when it is created.
  await database.write('cache_v2/boardrest/rows/gone', { name: 'gone', pts: 1, rank: 201 });
  await createLeaderboard(database).rebuild(NOW);
  expect(database.read('cache_v2/boardrest/rows/gone')).toBeNull();
});

test('after an evening of matches, the board is the one that a rebuild from scratch gives', async () => {
  const dataDir = await mkdtemp(join(tmpdir(), 'trovalo-board-'));
  const game = await createGame({ dataDir, startAt: NOW, speed: 0, seed: 7 });
  const { database } = game;
  const read = <T>(path: string): T => database.read(path) as T;
  const before = read<Record<string, UserRecord>>('app_data/users');
  for (let hours = 0; hours < 6; hours += 0.5) await game.advance(HOUR / 2);

  const users = read<Record<string, UserRecord>>('app_data/users');
  let settled = 0;
  for (const [name, { predictions }] of Object.entries(users)) {
    for (const [id, one] of Object.entries(predictions ?? {})) {
      // Only results that came during these six hours are taken back. Those from before stay, so
      // `settled` is exactly what the rebuild has to settle again.
      if (!one.result || before[name]?.predictions?.[id]?.result) continue;
      settled += 1;
      delete one.result;
      delete one.score;
      delete one.ppEarned;
    }
  }
  // The stored board is not handed over, so equal rows can only come from ranking everybody anew.
  const db = createMemoryAdapter({
    app_data: { users, banned: read('app_data/banned') },
    cache_v2: { fixtures: read('cache_v2/fixtures'), live: read('cache_v2/live') },
  });
  expect(await rebuildLeaderboard({ db })).toMatchObject({ settled });
  // Without enough new results, the comparison would pass without having tested any settling.
  expect(settled).toBeGreaterThan(50);
  expect(await db.get('cache_v2/leaderboard/rows')).toEqual(read('cache_v2/leaderboard/rows'));
  await game.stop();
  await rm(dataDir, { recursive: true, force: true });
});
