/*
 * Runs whole rebuilds against an in-memory database and checks what they return, read and store.
 * `worldOf` makes a fresh database for each rebuild test, with the same match lists and ban list,
 * so the tests differ by their accounts. The adapter's `reads` and `writes` show which paths were
 * touched, and `refuse` makes chosen paths fail.
 */
import { expect, test } from 'vitest';
import { createMemoryAdapter } from '../base/memoryAdapter';
import type { PredictionRecord } from '../people/user';
import { matchList, rebuildLeaderboard } from './settling';

const NOW = Date.parse('2026-11-05T00:00:00Z');

const match = (id: number, status: string, home?: number, away?: number) => ({
  id,
  utcDate: '2026-11-04T20:00:00Z',
  status,
  homeTeam: { id: 57, name: 'Arsenal' },
  awayTeam: { id: 61, name: 'Chelsea' },
  ...(home === undefined ? {} : { score: { fullTime: { home, away } } }),
});

const locked = (pick: PredictionRecord = {}): PredictionRecord => ({
  choice: 'W',
  leagueId: 2021,
  confirmed: true,
  ...pick,
});

/**
 * Match 701 is in both lists: 0-0 and in play in the fixtures, finished 1-0 in the live list,
 * which must win. 703 is only live and paused, so `readMatches` leaves it out and its picks stay
 * pending.
 */
const worldOf = (users: Record<string, unknown>) =>
  createMemoryAdapter({
    app_data: { users, banned: ['cheat'] },
    cache_v2: {
      fixtures: {
        2021: { data: [match(700, 'FINISHED', 2, 0), match(701, 'IN_PLAY', 0, 0)], ts: 1 },
        2014: { data: [match(702, 'FINISHED', 0, 1)], ts: 1 },
      },
      live: { matches: [match(701, 'FINISHED', 1, 0), match(703, 'PAUSED', 1, 0)], ts: 1 },
    },
  });

const pickAt = (db: ReturnType<typeof worldOf>, name: string, id: number) =>
  db.get(`app_data/users/${name}/predictions/${id}`);

test('reads only the leagues that owe a result, settles from fixtures and live list, and ranks', async () => {
  const predictions = { 700: locked(), 701: locked(), 703: locked() };
  const db = worldOf({
    ann: { predictions },
    bob: { predictions: { 700: locked({ choice: 'L' }) } },
    cheat: { bonusPP: 500 },
    idle: { bonusPP: 0 },
  });
  // Ann's 700 and 701 and Bob's 700 make three settled picks. All four accounts are counted, but
  // the banned one and the one without points or picks get no row.
  expect(await rebuildLeaderboard({ db, now: NOW })).toEqual({
    players: 2,
    accounts: 4,
    settled: 3,
    flagged: 1,
  });
  expect(db.reads.filter(path => path.startsWith('cache_v2/fixtures'))).toEqual([
    'cache_v2/fixtures/2021',
  ]);
  expect(await db.get('cache_v2/leaderboard')).toEqual({
    ts: NOW,
    rows: [
      { name: 'ann', pts: 4, right: 2, wrong: 0, acc: 100, best: 2, rank: 1 },
      { name: 'bob', pts: 0, right: 0, wrong: 1, acc: 0, best: 0, rank: 2 },
    ],
  });
  expect(await db.get('app_data/fairplay')).toMatchObject({
    checked: 4,
    flagged: [{ name: 'cheat' }],
  });
});

test('a result and its points are stored in one write, and a refused one stays pending', async () => {
  const db = worldOf({ ann: { predictions: { 700: locked(), 701: locked() } } });
  db.refuse(path => path.endsWith('/700'));
  expect(await rebuildLeaderboard({ db, now: NOW })).toMatchObject({ players: 1, settled: 1 });
  expect(await pickAt(db, 'ann', 700)).toEqual(locked());
  expect(await pickAt(db, 'ann', 701)).toEqual(
    locked({ result: 'correct', score: '1-0', ppEarned: 2 }),
  );
  // A second write here would mean that a reader could see the result without its points.
  expect(db.writes.filter(({ path }) => path.includes('/701'))).toHaveLength(1);

  // With 700 accepted again, only that pick is settled: 701 has its result and is no longer
  // pending.
  db.refuse(() => false);
  expect(await rebuildLeaderboard({ db, now: NOW })).toMatchObject({ settled: 1 });
  expect(await pickAt(db, 'ann', 700)).toMatchObject({ result: 'correct', ppEarned: 2 });
});

test('an account deleted during the rebuild does not come back', async () => {
  const db = worldOf({ ann: { predictions: { 700: locked() } } });
  const get = async (path: string) => {
    // The live list is read after the accounts and before any pick is saved, so the deletion falls
    // in between. The transaction then finds no pick and writes nothing.
    if (path === 'cache_v2/live') await db.set('app_data/users/ann', null);
    return db.get(path);
  };
  expect(await rebuildLeaderboard({ db: { ...db, get }, now: NOW })).toMatchObject({ settled: 0 });
  expect(await db.get('app_data/users')).toBeNull();
});

// The last number is how many leagues are read; the live list adds one, so 26 leagues make 27
// reads. A missing `leagueId` becomes an empty id, which stands for every league.
test.each([
  ['nothing pending: no matches at all', locked({ result: 'wrong' }), true, 0],
  ['settling switched off', locked(), false, 0],
  ['a pick that names no league: every league', { choice: 'W', confirmed: true }, true, 26],
] as const)('%s', async (_, pick, settle, leagues) => {
  const db = worldOf({ ann: { predictions: { 700: pick } } });
  await rebuildLeaderboard({ db, now: NOW, settle });
  const reads = db.reads.filter(path => path.startsWith('cache_v2/'));
  expect(reads).toHaveLength(leagues ? leagues + 1 : 0);
  expect(await db.get('cache_v2/leaderboard/ts')).toBe(NOW);
});

test('200 of 250 players are on the board, and the others can be looked up', async () => {
  // The bonus runs from 1 for p0 to 250 for p249, so rank 200 falls to p50 with 51 points.
  const users = Array.from({ length: 250 }, (_, place) => [`p${place}`, { bonusPP: place + 1 }]);
  const db = worldOf(Object.fromEntries(users));
  // `flagged` counts everybody the scan found, while the stored list is cut to 30.
  expect(await rebuildLeaderboard({ db, now: NOW })).toMatchObject({ players: 200, flagged: 250 });
  expect(await db.get('cache_v2/leaderboard/rows/199')).toMatchObject({ name: 'p50', rank: 200 });
  expect(await db.get('cache_v2/boardrest/rows/p0')).toMatchObject({ pts: 1, rank: 250 });
  expect(await db.get('app_data/fairplay/flagged')).toHaveLength(30);
});

test.each([
  [[match(1, 'TIMED')]],
  [{ data: [match(1, 'TIMED')], ts: 5 }],
  [{ items: { 4: match(1, 'TIMED') } }],
  [{ matches: [match(1, 'TIMED')] }],
])('reads a stored list of any shape', stored => {
  expect(matchList(stored)).toEqual([match(1, 'TIMED')]);
  expect(matchList({ ts: 5 })).toEqual([]);
});
