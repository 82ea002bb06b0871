import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import type { Match } from '../../domain/match/match';
import type { LockResult } from './lockPick';
import { createUsersRepository } from './usersRepository';

const MATCH: Match = {
  id: 501,
  leagueId: 2021,
  utcDate: '2027-03-06T15:00:00Z',
  status: 'TIMED',
  homeTeam: { id: 57, name: 'Arsenal FC', short: 'Arsenal' },
  awayTeam: { id: 61, name: 'Chelsea FC', short: 'Chelsea' },
};
const PICK = 'app_data/users/Anna/predictions/501';

const patches: unknown[] = [];
const dispatchEvent = (event: Event) => patches.push((event as CustomEvent).detail);
beforeEach(() => vi.stubGlobal('dispatchEvent', dispatchEvent));
afterEach(() => {
  patches.length = 0;
  vi.unstubAllGlobals();
});

const setup = (tree: unknown = null, result?: LockResult | null) => {
  const db = createMemoryAdapter(tree);
  const serverLock = async () => (result ? { ok: true as const, results: [result] } : null);
  const repo = createUsersRepository(db, result === undefined ? {} : { serverLock });
  return { db, repo };
};

test('accounts come back with their lists, even if the database has turned them into records', async () => {
  const anna = { username: 'Anna', leagues: { 0: 2021, 5: 2014 } };
  const { repo } = setup({ app_data: { users: { Anna: anna, broken: 5 } } });
  expect(await repo.fetchUser('Anna')).toEqual({ username: 'Anna', leagues: [2021, 2014] });
  expect(Object.keys(await repo.fetchAll())).toEqual(['Anna']);
  expect(await repo.fetchUser('Nobody')).toBeNull();
});

test('an account is only created if there is none', async () => {
  const { repo } = setup({ app_data: { users: { Anna: { email: 'old' } } } });
  expect(await repo.createUser('Anna', { email: 'new' })).toBe(false);
  expect(await repo.fetchUser('Anna')).toEqual({ email: 'old' });
  expect(await repo.createUser('Ben', { email: 'ben' })).toBe(true);
});

test('a change is announced once all of it is stored', async () => {
  const { db, repo } = setup();
  await repo.setFollow('Anna', 57, { goals: true });
  await repo.patchUser('Anna', { lastCheck: 5, 'follows/57': undefined });
  expect(patches).toEqual([
    { name: 'Anna', fields: { 'follows/57': { goals: true } } },
    { name: 'Anna', fields: { lastCheck: 5, 'follows/57': null } },
  ]);
  expect(await repo.fetchUser('Anna')).toEqual({ lastCheck: 5 });

  db.refuse(path => path.endsWith('bonusPP'));
  await expect(repo.patchUser('Anna', { lastCheck: 6, bonusPP: 9 })).rejects.toThrow();
  expect(patches).toHaveLength(2);
});

test('when one part of a change is refused, the other isn’t stored either', async () => {
  const leagues = 'app_data/users/Anna/leagues';
  const { db, repo } = setup({ app_data: { users: { Anna: { leagues: [2021, 2014] } } } });
  db.refuse(path => path.endsWith('myTeams'));
  const seen = { leagues: [2021], myTeams: {} };
  const change = repo.changeUser('Anna', { leagues: [2019], myTeams: { 2019: [98] } }, seen);
  await expect(change).rejects.toThrow('PERMISSION_DENIED');
  // Chosen on another device, and never seen here.
  await expect.poll(() => db.get(leagues)).toEqual([2014, 2021]);
});

test('names and ids that could lead elsewhere are refused', async () => {
  const { db, repo } = setup();
  await expect(repo.fetchUser('a.b')).rejects.toThrow('Invalid username');
  await expect(repo.fetchUser('')).rejects.toThrow('Invalid username');
  await expect(repo.setFollow('Anna', '5 7', null)).rejects.toThrow('Invalid club id');
  await expect(repo.patchPrediction('Anna', 'x/y', {})).rejects.toThrow('Invalid match id');
  const elsewhere = { ...MATCH, id: '1/choice' };
  await expect(repo.lockPrediction('Anna', null, elsewhere, 'W')).rejects.toThrow('Invalid match');
  expect([...db.reads, ...db.writes]).toEqual([]);
});

test('a lock made by the server is announced, and not written again', async () => {
  const patch = { choice: 'W' as const, confirmed: true, lockedAt: 7 };
  const { db, repo } = setup(null, { ok: true, patch, already: true });
  expect(await repo.lockPrediction('Anna', null, MATCH, 'W')).toEqual({
    ok: true,
    patch,
    already: true,
    by: 'server',
  });
  expect(patches).toEqual([{ name: 'Anna', fields: { 'predictions/501': patch } }]);
  expect(db.writes).toEqual([]);
});

test.each([
  [undefined, 'Could not lock this pick.'],
  ['The match has started.', 'The match has started.'],
])('a final refusal is accepted: %s', async (error, shown) => {
  const { db, repo } = setup(null, { ok: false, final: true, error });
  const outcome = await repo.lockPrediction('Anna', null, MATCH, 'W');
  expect(outcome).toEqual({ ok: false, error: shown, by: 'server' });
  expect(db.writes).toEqual([]);
});

test.each<[string, LockResult | null | undefined]>([
  ['no server', undefined],
  ['no decision', null],
  ['a refusal that may pass', { ok: false, error: 'Busy' }],
])('with %s, the page locks the pick itself', async (_, result) => {
  const { db, repo } = setup(null, result);
  const outcome = await repo.lockPrediction('Anna', null, MATCH, 'L', 99);
  expect(outcome).toMatchObject({ ok: true, by: 'direct', patch: { awayWin: true, fan: null } });
  expect(await db.get(PICK)).toMatchObject({ choice: 'L', confirmed: true, ts: 99, isDerby: true });
  expect(db.writes.at(-1)?.path).toBe(`${PICK}/confirmed`);
});

test('a lock whose answer got lost is not made again', async () => {
  const locked = { choice: 'W', confirmed: true, lockedAt: 7 };
  const users = { Anna: { predictions: { 501: locked } } };
  const { db, repo } = setup({ app_data: { users } }, null);
  const outcome = await repo.lockPrediction('Anna', null, MATCH, 'W');
  expect(outcome).toEqual({ ok: true, patch: locked, already: true, by: 'server' });
  expect(db.writes).toEqual([]);
});

test('if only half of a lock is stored, the pick stays open', async () => {
  const { db, repo } = setup();
  db.refuse(path => path.endsWith('homeName'));
  await expect(repo.lockPrediction('Anna', null, MATCH, 'W')).rejects.toThrow('PERMISSION_DENIED');
  expect(await db.get(`${PICK}/confirmed`)).toBeNull();
});

test('two bans at once are both kept', async () => {
  const { repo } = setup({ app_data: { banned: ['Bruno'] } });
  await Promise.all([repo.changeBan('Carl', true), repo.changeBan('Dora', true)]);
  expect(await repo.fetchBanned()).toEqual(['Bruno', 'Carl', 'Dora']);
  expect(await repo.changeBan('Bruno', false)).toEqual(['Carl', 'Dora']);
  await repo.setBanned(['Eve', 'Carl', 'Eve']);
  expect(await repo.fetchBanned()).toEqual(['Eve', 'Carl']);
});
