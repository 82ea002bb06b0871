/*
 * Runs checks from the real list against a made-up world: an in-memory database, a table of server
 * answers and a pretend sign-in. Each test describes how its world differs from the normal one, a
 * context is built from that, and the check is looked up by id and run. The tests then compare the
 * answer, and often also what is left in the database, because a check that saves must leave
 * people's data as it was. Some replace database methods to imitate refusals, delays and lost
 * confirmations.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  createMemoryAdapter,
  type MemoryAdapter,
  permissionDenied,
} from '../../../domain/base/memoryAdapter';
import type { CheckContext } from '../check';
import { ALL_CHECKS } from '../checkList';

/** The checks that look at the server, the sign-in and the database, run against made-up ones. */

const DATA = {
  profileblobs: { Lina: 'her own face' },
  playerblobs: { __check: 'check 1798000000000' },
  starlog: { __check: 'a value of somebody’s' },
  banned: { a: 'Bruno' },
};

let database: MemoryAdapter;
beforeEach(() => {
  // Only Date is faked. Timers stay real, so the delayed read further down still finishes by
  // itself.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.parse('2027-02-06T15:00:00Z') });
  // A new database for each test, so refusals, spies and the log of writes don't carry over.
  database = createMemoryAdapter({ app_data: DATA });
});
afterEach(() => void vi.useRealTimers());

const json = (body: unknown, status = 200): Response => Response.json(body, { status });
/**
 * Strips the outer app_data level, so the result can be compared with DATA directly.
 */
const stored = (): unknown => (database.dump() as { app_data: unknown }).app_data;

/**
 * What differs from the normal case; a part left out gets a working default.
 */
interface World {
  /** Method and path -> answer. */
  server?: Record<string, () => Response>;
  session?: Partial<Awaited<ReturnType<CheckContext['secure']>>>;
  /**
   * In milliseconds; a positive value means that this device is behind the server.
   */
  offset?: number;
  more?: Partial<CheckContext>;
}

/**
 * Holds just the members that these checks use, hence the cast. The database methods are copied
 * when the context is made, so a spy must be in place before that.
 */
const contextOf = ({ server = {}, session = {}, offset = 0, more }: World): CheckContext =>
  ({
    name: 'Lina',
    isAdmin: false,
    roles: ['photo'],
    services: {
      probe: {
        get: database.get,
        set: database.set,
        clockReady: async () => offset,
        clockKnown: () => true,
      },
    },
    secure: async () => ({
      secureSessionName: async () => 'Lina',
      secureClaims: async () => null,
      getIdToken: async () => 'token',
      ...session,
    }),
    // A request that the world doesn't list throws, so a test has to name each call that its check
    // makes.
    fetch: async (path: string, { method = 'GET' }: RequestInit = {}) =>
      server[`${method} ${path}`]!(),
    ...more,
  }) as unknown as CheckContext;

const find = (id: string) => ALL_CHECKS.find(check => check.id === id)!;
/**
 * Calls run directly, without looking at the check's when condition. Being async, it also turns an
 * immediate throw into a rejection, which the rejects assertions need.
 */
const run = async (id: string, world: World = {}) => find(id).run(contextOf(world));

const READY = { 'GET /api/session': () => json({ ok: true, node: 'v22.1.0', steps: {} }) };
const proof = (body: object): World => ({ server: { 'POST /api/rules-check': () => json(body) } });

test.each<[string, string, World, string, RegExp]>([
  [
    'secure',
    'somebody else is signed in',
    { session: { secureSessionName: async () => 'Karim' } },
    'fail',
    /Karim/,
  ],
  ['clock', '30 s behind', { offset: 30_000 }, 'pass', /^30 s behind/],
  ['clock', '31 s behind', { offset: 31_000 }, 'warn', /31 s behind/],
  ['clock', '150 s ahead', { offset: -150_000 }, 'warn', /3 min ahead of/],
  [
    'claims',
    'nobody is signed in',
    { session: { secureSessionName: async () => null } },
    'fail',
    /no secure sign-in/,
  ],
  [
    'sessionServer',
    'a wrong password is refused',
    { server: { ...READY, 'POST /api/session': () => json({ error: 'No.' }, 401) } },
    'pass',
    /refuses a wrong password/,
  ],
  [
    'sessionServer',
    'a wrong password gets a token',
    { server: { ...READY, 'POST /api/session': () => json({ token: 'x' }) } },
    'fail',
    /let in/,
  ],
  [
    'sessionServer',
    'a step is missing',
    {
      server: {
        'GET /api/session': () => json({ ok: false, node: 'v18', steps: { database: 'no key' } }),
      },
    },
    'fail',
    /^Node.js v18. database: no key/,
  ],
  ['rulesProof', 'it tried nothing', proof({}), 'warn', /tried nothing/],
  ['rulesProof', 'it could not run', proof({ error: 'no key' }), 'warn', /could not run: no key/],
  [
    'rulesProof',
    'one forgery got through',
    proof({ accepted: ['a lock'], refused: ['x'] }),
    'warn',
    /1 forged write \(a lock\)/,
  ],
  [
    'rulesProof',
    'normal saves are blocked, which weighs more',
    proof({ accepted: ['a lock'], allowedBlocked: ['leagues'] }),
    'fail',
    /BLOCK normal saves: leagues/,
  ],
  [
    'rulesProof',
    'all is well',
    proof({ accepted: [], refused: ['x', 'y'], allowedOk: ['z'] }),
    'pass',
    /^all 2 .* 1 normal/,
  ],
])('%s: %s', async (id, _, world, status, detail) => {
  expect(await run(id, world)).toMatchObject({ status, detail: expect.stringMatching(detail) });
});

test('somebody who is signed in but gets no answer is not told to sign in again', async () => {
  // The default session has a name but no claims: signed in, yet without an answer. That must
  // reject and not become a fail with sign-in advice.
  await expect(run('claims')).rejects.toThrow('did not answer');
  await expect(
    run('serverLock', {
      server: { 'POST /api/lock': () => json({}, 401) },
      session: { getIdToken: async () => null },
    }),
  ).rejects.toThrow('did not answer');
});

test('checks that save leave everything as it was, and clear away test values of earlier runs', async () => {
  // The checks run one after another on the same database, so something left behind by one shows
  // up at the end.
  for (const id of ['profileSave', 'followSave', 'roomSave', 'savePhoto', 'saveAdmin']) {
    expect(await run(id)).toMatchObject({ status: 'pass' });
  }
  // The __check value in playerblobs has the form of an earlier run's test value and must go, and
  // its emptied parent with it. The one in starlog looks like somebody's own and must stay.
  const { playerblobs: _, ...others } = DATA;
  expect(stored()).toEqual(others);
});

test('the place that refuses is named, and those before it are restored', async () => {
  database.refuse(path => path.startsWith('app_data/starlog'));
  expect(await run('savePhoto')).toEqual({
    status: 'fail',
    detail: 'starlog: refused by the database rules',
  });
  // The second part of a path is its area, for example starlog in app_data/starlog/__check. A Set
  // keeps the order of first insertion, so the next line also proves the order of the trials and
  // that nothing was tried after the refusal.
  const tried = new Set(database.writes.map(({ path }) => path.split('/')[1]));
  expect([...tried]).toEqual(['playerblobs', 'playerphotos', 'starblobs', 'starpicks', 'starlog']);
  expect(stored()).toMatchObject({ starlog: DATA.starlog });
});

test('a test value that can’t be removed is a failure that names its place', async () => {
  // Writing null is how a value is removed, so saving works here and just the clearing away is
  // refused.
  database.refuse((path, value) => value === null && path.includes('playerfans'));
  expect(await run('followSave')).toMatchObject({
    status: 'fail',
    detail: expect.stringContaining('app_data/playerfans/__check/Lina'),
  });
});

test('after a break in the connection, writes overtake reads, and saving is no failure for that', async () => {
  const { get } = database;
  // Slows down the first read alone. It looks up its value after 20 ms, by which time a later
  // write may already be in place.
  vi.spyOn(database, 'get').mockImplementationOnce(async path => {
    await new Promise(resolve => setTimeout(resolve, 20));
    return get(path);
  });
  expect(await run('profileSave')).toMatchObject({ status: 'pass' });
  expect(stored()).toEqual(DATA);
});

test('a test message is removed even if its saving was never confirmed', async () => {
  const { set } = database;
  vi.spyOn(database, 'set').mockImplementation(async (path, value) => {
    await set(path, value);
    // The value is stored before the error, like a save whose confirmation got lost. Removals pass
    // normally, so the check is able to clean up.
    if (value !== null) throw new Error('The database did not answer.');
  });
  await expect(run('roomSave')).rejects.toThrow('did not answer');
  expect(stored()).toEqual(DATA);
});

test('two people who are the first to run it, at once, can both send a report', async () => {
  const { set } = database;
  // What a report is about can only be written once.
  vi.spyOn(database, 'set').mockImplementation(async (path, value) => {
    // Refuses a second meta, as a write-once rule does. Whoever comes second must cope with that
    // refusal and still pass.
    if (path.endsWith('/meta') && (await database.get(path))) throw permissionDenied();
    return set(path, value);
  });
  const people = ['Lina', 'Karim'].map(name => contextOf({ more: { name } }));
  // Both start before either has finished, so each may find the report's place still empty.
  const answers = await Promise.all(people.map(ctx => find('reportSave').run(ctx)));
  expect(answers.map(({ status }) => status)).toEqual(['pass', 'pass']);
});

test('the server has the old picture ready in case the page is closed in the middle of a trial', async () => {
  const ctx = contextOf({ more: { imageToWebp: async () => 'data:image/webp;base64,x' } });
  const left = new Map<string, unknown>();
  // Stands in for values that the server writes by itself when the connection ends; the returned
  // function withdraws one again.
  const leave = (path: string, value: unknown) => {
    left.set(path, value);
    return () => left.delete(path);
  };
  let atWriting: unknown;
  const get = async (path: string) => {
    // Noted at each read, so the last read decides: by then the old picture must be waiting on the
    // server.
    atWriting = left.get('app_data/profileblobs/Lina');
    return database.get(path);
  };
  Object.assign(ctx.services.probe, { leave, get });
  await find('uploadAvatar').action!.run(ctx, new File([], 'me.png'));
  expect(atWriting).toBe(DATA.profileblobs.Lina);
  // Nothing may stay registered after the trial, or a later disconnect would put back a picture
  // that is out of date.
  expect(left.size).toBe(0);
});

test('somebody muted in match rooms is told so, and the rules are not blamed', async () => {
  // The mute lasts 60 s on the frozen clock. Moving the clock by 120 s below ends it, and the same
  // refusal then surfaces as an error.
  await database.set('app_data/roommutes/Lina/until', Date.now() + 60_000);
  database.refuse(path => path.startsWith('app_data/matchchat'));
  const answer = await run('roomSave');
  expect(answer).toMatchObject({ status: 'warn', detail: expect.stringContaining('muted') });
  expect(answer.fix).not.toMatch(/rules/);
  vi.setSystemTime(Date.now() + 120_000);
  await expect(run('roomSave')).rejects.toThrow('PERMISSION_DENIED');
});

test.each([
  ['is read back', false, 'pass'],
  ['comes back different', true, 'fail'],
])('an avatar %s: the person keeps the old one', async (_, isLost, status) => {
  const { get } = database;
  let reads = 0;
  vi.spyOn(database, 'get').mockImplementation(async path => {
    reads += 1;
    // The first read gets the old picture in both cases. In the lost case, reads from the second
    // on find nothing, as if the upload had vanished.
    return isLost && reads > 1 ? null : get(path);
  });
  const ctx = contextOf({ more: { imageToWebp: async () => 'data:image/webp;base64,x' } });
  const answer = await find('uploadAvatar').action!.run(ctx, new File([], 'me.png'));
  expect(answer).toMatchObject({ status });
  expect(stored()).toEqual(DATA);
});
