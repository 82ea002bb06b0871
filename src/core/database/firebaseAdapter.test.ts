// @vitest-environment happy-dom
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { DbAdapter, OnError, OnValue } from '../../domain/base/dbAdapter';
import { permissionDenied } from '../../domain/base/memoryAdapter';
import { NO_ANSWER, READ_TIMEOUT_MS } from '../line/noAnswer';
import { readToSave } from '../line/whileHere';
import type { DatabaseClient, Update } from './databaseClient';
import { createDatabaseAdapter, SAVE_TIMEOUT_MS } from './firebaseAdapter';
import { withSureWrites } from './sureWrites';

/** A fake database client: it notes its calls and gives the answers that the test has set. */
const fakeClient = (answers: Partial<DatabaseClient> = {}) => {
  const calls: unknown[][] = [];
  const note =
    <T>(name: string, answer: T) =>
    (...details: unknown[]): T => {
      calls.push([name, ...details]);
      return answer;
    };
  const client: DatabaseClient = {
    read: async () => null,
    write: note('write', Promise.resolve()),
    transact: async (_, update: Update) => ({ committed: update(null) !== undefined, value: null }),
    watch: () => () => {},
    watchChildren: () => () => {},
    writeOnDisconnect: note('leave', Promise.resolve()),
    cancelOnDisconnect: note('leave nothing', Promise.resolve()),
    watchClock: () => () => {},
    watchConnection: () => () => {},
    connectAnew: () => {},
    ...answers,
  };
  return { client, calls };
};

const adapterOver = (answers: Partial<DatabaseClient>): DbAdapter =>
  createDatabaseAdapter(async () => fakeClient(answers).client);

const never = new Promise<never>(() => {});

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test.each([
  ['DISK_FULL', /^The server's disk is full/],
  ['DAY_FULL', /^Not saved: .* again tomorrow/],
  ['SERVER_FULL', /memory/],
])('%s is reported in words', async (code, text) => {
  const refusal = Object.assign(new Error(`${code}: no room`), { code });
  const full = adapterOver({
    write: () => Promise.reject(refusal),
    transact: () => Promise.reject(new Error(code.toLowerCase())),
  });
  const words = { code, message: expect.stringMatching(text) };
  await expect(full.set('top', 1)).rejects.toMatchObject(words);
  await expect(full.transact('top', () => 1)).rejects.toMatchObject(words);
});

describe('a refused change', () => {
  const refused = adapterOver({
    write: () => Promise.reject(permissionDenied()),
    transact: () => Promise.reject(new Error('Permission denied by the rules')),
  });
  const PICK = 'app_data/users/demo/predictions/4711';

  test.each<[string, () => Promise<unknown>, unknown[]]>([
    [
      'set',
      () => refused.set(PICK, 1),
      [{ path: 'app_data/users/demo/predictions/…', code: 'PERMISSION_DENIED' }],
    ],
    ['quiet set', () => refused.set(PICK, 1, { quiet: true }), []],
    ['presence', () => refused.setPresence(PICK, true), []],
    [
      'transact',
      () => refused.transact('top', () => 1),
      [{ path: 'top', code: 'PERMISSION_DENIED' }],
    ],
    [
      'createIfAbsent',
      () => refused.createIfAbsent(PICK, 1),
      [{ path: '', code: 'PERMISSION_DENIED' }],
    ],
  ])('%s is told to the page and to the caller', async (_, change, told) => {
    const heard: unknown[] = [];
    const hear = (event: Event) => heard.push((event as CustomEvent).detail);
    addEventListener('trovalo:denied', hear);
    await expect(change()).rejects.toThrow(/permission[ _]denied/i);
    removeEventListener('trovalo:denied', hear);
    expect(heard).toEqual(told);
  });
});

test('a request without an answer ends after its time limit', async () => {
  const silent = fakeClient({
    read: () => never,
    write: () => never,
    transact: () => never,
  }).client;
  const adapter = createDatabaseAdapter(async () => withSureWrites(silent));
  const ends: unknown[] = [];
  const note = (name: string) => (error: Error) => ends.push([name, error.message]);
  adapter.set('a', 1).catch(note('set'));
  adapter.set('a', 1, { plain: true }).catch(note('plain set'));
  adapter.transact('a', () => 1).catch(note('transact'));
  adapter.createIfAbsent('a', 1).catch(note('create'));
  adapter.get('a').catch(note('get'));
  await vi.advanceTimersByTimeAsync(READ_TIMEOUT_MS);
  expect(ends.splice(0)).toEqual([['get', NO_ANSWER]]);
  await vi.advanceTimersByTimeAsync(SAVE_TIMEOUT_MS - READ_TIMEOUT_MS - 1);
  expect(ends).toEqual([]);
  await vi.advanceTimersByTimeAsync(1);
  expect(ends).toEqual([
    ['set', NO_ANSWER],
    ['plain set', NO_ANSWER],
    ['transact', NO_ANSWER],
    ['create', NO_ANSWER],
  ]);
});

test.each<[string, (adapter: DbAdapter) => Promise<unknown>]>([
  ['a change waits', adapter => adapter.set('a', 1)],
  ['so does what it has to read first', adapter => readToSave(adapter, 'a')],
])('once the person has gone on, %s for as long as it takes', async (_, ask) => {
  let arrive = (): void => {};
  const late = new Promise<{ committed: boolean; value: unknown }>(resolve => {
    arrive = () => resolve({ committed: true, value: 1 });
  });
  const { client } = fakeClient({ read: () => late, transact: () => late });
  const adapter = createDatabaseAdapter(async () => withSureWrites(client));
  const [saved, lost] = [vi.fn(), vi.fn()];
  ask(adapter).then(saved, lost);
  await vi.advanceTimersByTimeAsync(0);
  location.hash += '/home';
  await vi.advanceTimersByTimeAsync(10 * SAVE_TIMEOUT_MS);
  expect(lost).not.toHaveBeenCalled();
  arrive();
  await vi.advanceTimersByTimeAsync(0);
  expect(saved).toHaveBeenCalledOnce();
});

test.each([
  [null, true],
  ['held', false],
  [0, false],
])('createIfAbsent over %j returns %j', async (stored, created) => {
  const adapter = adapterOver({
    transact: async (_, update) => ({ committed: update(stored) !== undefined, value: stored }),
  });
  expect(await adapter.createIfAbsent('a', 'new')).toBe(created);
});

test('a plain write is one request, without a look at what is stored', async () => {
  const { calls, client } = fakeClient();
  const adapter = createDatabaseAdapter(async () => withSureWrites(client));
  await adapter.set('a', 1, { plain: true });
  expect(calls).toEqual([['write', 'a', 1]]);
});

test('presence leaves false behind, at whichever step the connection is lost', async () => {
  const { calls, client } = fakeClient();
  const adapter = createDatabaseAdapter(async () => client);
  await adapter.setPresence('seat', true);
  await adapter.setPresence('seat', false);
  expect(calls).toEqual([
    ['leave', 'seat', false],
    ['write', 'seat', true],
    ['write', 'seat', false],
    ['leave nothing', 'seat'],
  ]);
});

describe('before the client has arrived', () => {
  test('a watch waits for it, and one that was stopped never starts', async () => {
    let arrive: (client: DatabaseClient) => void = () => {};
    const load = vi.fn(() => new Promise<DatabaseClient>(resolve => (arrive = resolve)));
    const adapter = createDatabaseAdapter(load);
    const watched: unknown[] = [];
    const values: unknown[] = [];
    adapter.subscribe('gone', () => {})();
    adapter.subscribeLast('chat', 60, value => values.push(value));
    arrive(
      fakeClient({
        watch: (path, onValue, _, last) => {
          watched.push([path, last]);
          onValue('hello');
          return () => {};
        },
      }).client,
    );
    await vi.advanceTimersByTimeAsync(0);
    expect(watched).toEqual([['chat', 60]]);
    expect(values).toEqual(['hello']);
    expect(load).toHaveBeenCalledTimes(1);
  });

  test('a client that could not be loaded is loaded again by the next operation', async () => {
    const load = vi
      .fn<() => Promise<DatabaseClient>>()
      .mockRejectedValueOnce(new Error('Failed to fetch'))
      .mockResolvedValue(fakeClient({ read: async () => 'value' }).client);
    const adapter = createDatabaseAdapter(load);
    await expect(adapter.get('a')).rejects.toThrow(NO_ANSWER);
    expect(await adapter.get('a')).toBe('value');
  });
});

test('a cancelled watch comes back by itself', async () => {
  const watches: { path: string; onValue: OnValue; cancel: OnError }[] = [];
  const adapter = adapterOver({
    watch: (path, onValue, cancel) => {
      watches.push({ path, onValue, cancel });
      return () => {};
    },
  });
  const values: unknown[] = [];
  const errors: unknown[] = [];
  adapter.subscribe(
    'a',
    value => values.push(value),
    error => errors.push(error),
  );
  await vi.advanceTimersByTimeAsync(0);
  watches[0]?.cancel('refused');
  await vi.advanceTimersByTimeAsync(2000);
  watches[1]?.onValue(null);
  expect(values).toEqual([null]);
  expect(errors).toEqual(['refused']);
});

describe('the server clock', () => {
  const clockAdapter = () => {
    let tell: OnValue = () => {};
    const adapter = adapterOver({
      watchClock: onOffset => {
        tell = onOffset;
        return () => {};
      },
    });
    return { adapter, tell: (offset: unknown) => tell(offset) };
  };

  test('is waited for as long as the first caller allows', async () => {
    const { adapter } = clockAdapter();
    const ends: number[] = [];
    adapter.clockReady().then(offset => ends.push(offset));
    adapter.clockReady(60_000).then(offset => ends.push(offset));
    await vi.advanceTimersByTimeAsync(2999);
    expect(ends).toEqual([]);
    await vi.advanceTimersByTimeAsync(1);
    expect(ends).toEqual([0, 0]);
    expect(adapter.clockKnown()).toBe(false);
  });

  test('answers at once when it is known, and follows the server', async () => {
    const { adapter, tell } = clockAdapter();
    const early = adapter.clockReady();
    await vi.advanceTimersByTimeAsync(0);
    tell(-4200);
    expect(await early).toBe(-4200);
    expect(adapter.clockKnown()).toBe(true);
    tell(70);
    expect(await adapter.clockReady()).toBe(70);
    expect(adapter.clockOffset()).toBe(70);
  });
});
