import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import type { BlobCache } from '../pictures/blobCache';
import { freshPeriodFor, staleLimitFor, withReadCache } from './readCache';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const FIXTURES = 'cache_v2/fixtures/2021';

beforeEach(() => void vi.useFakeTimers({ now: Date.parse('2026-03-01T12:00:00Z') }));
afterEach(() => void vi.useRealTimers());

const createDevice = (): BlobCache => {
  const entries = new Map<string, string>();
  return {
    get: async (key, version) => entries.get(`${version} ${key}`) ?? null,
    put: async (key, version, data) => void entries.set(`${version} ${key}`, data),
  };
};

/** A page; the database and the device may be those of an earlier page. */
const openPage = (db = createMemoryAdapter(), device = createDevice()) => ({
  db,
  device,
  page: withReadCache(db, { cache: device }),
});

const settle = () => vi.advanceTimersByTimeAsync(0);

test.each([
  ['cache_v2/videos/_src/abc', 30 * MINUTE, 2 * HOUR],
  ['cache_v2/videos/57', 6 * HOUR, 72 * HOUR],
  [FIXTURES, 90_000, 10 * MINUTE],
  ['cache_v2/standings/2021', 10 * MINUTE, 6 * HOUR],
  ['cache_v2/ai/9', 30 * MINUTE, 72 * HOUR],
  ['cache_v2/stars', 30 * MINUTE, 72 * HOUR],
  ['cache_v2/starcands', undefined, 72 * HOUR],
  ['cache_v2/fplstats', 30 * MINUTE, 72 * HOUR],
  ['cache_v2/teamart/57', 6 * HOUR, 72 * HOUR],
  ['cache_v2/live', undefined, 72 * HOUR],
])('%s is fresh for %s ms and shown up to %s ms', (path, fresh, stale) => {
  expect(freshPeriodFor(path)).toBe(fresh);
  expect(staleLimitFor(path)).toBe(stale);
});

describe('get', () => {
  test('asks the database once in a fresh period, and once for simultaneous reads', async () => {
    const { db, page } = openPage(createMemoryAdapter({ cache_v2: { fixtures: { 2021: 'a' } } }));
    expect(await Promise.all([1, 2, 3].map(() => page.get(FIXTURES)))).toEqual(['a', 'a', 'a']);
    vi.advanceTimersByTime(89_000);
    await page.get(FIXTURES);
    expect(db.reads).toHaveLength(1);
    vi.advanceTimersByTime(2000);
    await page.get(FIXTURES);
    expect(db.reads).toHaveLength(2);
  });

  test.each([
    ['shown while it is fetched anew', FIXTURES, 5 * MINUTE, 'old'],
    ['too old to be shown', FIXTURES, 11 * MINUTE, 'new'],
    ['shown while it is fetched anew', 'cache_v2/standings/2021', 4 * HOUR, 'old'],
    ['too old to be shown', 'cache_v2/videos/_src/x', 3 * HOUR, 'new'],
    ['from a clock that ran ahead', FIXTURES, -HOUR, 'new'],
  ])('a new page finds a copy %s (%s, %i ms)', async (_, path, age, shown) => {
    const { db, device, page } = openPage();
    await db.set(path, 'old');
    await page.get(path);
    await db.set(path, 'new');
    vi.setSystemTime(Date.now() + age);
    const { page: later } = openPage(db, device);
    expect(await later.get(path)).toBe(shown);
    await settle();
    expect(await later.get(path)).toBe('new');
    expect(db.reads).toHaveLength(2);
  });

  test('a fresh read, and a path without a rule, always ask the database', async () => {
    const { db, page } = openPage();
    await page.get(FIXTURES);
    await db.set(FIXTURES, 'new');
    expect(await page.get(FIXTURES, { fresh: true })).toBe('new');
    expect(await page.get(FIXTURES)).toBe('new');
    for (const path of ['cache_v2/live', 'app_data/fixtures/1']) {
      await page.get(path);
      await page.get(path);
    }
    expect(db.reads).toHaveLength(6);
  });

  test('a read that failed is not remembered', async () => {
    const { db, page } = openPage();
    vi.spyOn(db, 'get').mockRejectedValueOnce(new Error('offline'));
    await expect(page.get(FIXTURES)).rejects.toThrow('offline');
    await db.set(FIXTURES, 'back');
    expect(await page.get(FIXTURES)).toBe('back');
  });
});

describe('subscribeFresh', () => {
  const LIVE = 'cache_v2/live';
  const follow = (page: ReturnType<typeof withReadCache>, path = LIVE) => {
    const seen: unknown[] = [];
    const stop = page.subscribeFresh!(path, value => seen.push(value));
    return { seen, stop };
  };

  test('a node that is being watched is not read as well', async () => {
    const { db, device, page } = openPage();
    await db.set(FIXTURES, { ts: 1, data: 'first' });
    follow(page, FIXTURES).stop();
    await settle();
    const { page: next } = openPage(db, device);
    const { stop } = follow(next, FIXTURES);
    // Even before the watch has received the node.
    expect(await next.get(FIXTURES)).toEqual({ ts: 1, data: 'first' });
    await db.set(FIXTURES, { ts: 2, data: 'goal' });
    expect(await next.get(FIXTURES)).toEqual({ ts: 2, data: 'goal' });
    expect(db.reads).toEqual([]);
    stop();
    // A value that was watched a moment ago is as fresh as one that was read.
    expect(await next.get(FIXTURES)).toEqual({ ts: 2, data: 'goal' });
    expect(db.reads).toEqual([]);
    vi.advanceTimersByTime(91_000);
    await next.get(FIXTURES);
    expect(db.reads).toEqual([FIXTURES]);
  });

  test('shows the last known value, then follows the node once its stamp changes', async () => {
    const { db, device, page } = openPage();
    await db.set(LIVE, { ts: 1, matches: 'first' });
    const first = follow(page);
    await settle();
    expect(first.seen).toEqual([{ ts: 1, matches: 'first' }]);
    first.stop();

    const subscribe = vi.spyOn(db, 'subscribe');
    const { page: next } = openPage(db, device);
    const { seen, stop } = follow(next);
    await settle();
    expect(seen).toHaveLength(1);
    expect(subscribe.mock.calls.map(([path]) => path)).toEqual([`${LIVE}/ts`]);

    for (const ts of [2, 3]) await db.set(LIVE, { ts, matches: 'later' });
    await settle();
    expect(seen.slice(1)).toEqual([2, 3].map(ts => ({ ts, matches: 'later' })));
    expect(subscribe.mock.calls.map(([path]) => path)).toEqual([`${LIVE}/ts`, LIVE]);
    stop();
    await db.set(LIVE, { ts: 4 });
    await settle();
    expect(seen).toHaveLength(3);
  });

  test('a node without a stamp is read from the database once, then from the device', async () => {
    const { db, device, page } = openPage();
    await db.set(LIVE, 'plain');
    const first = follow(page);
    await settle();
    first.stop();
    const subscribe = vi.spyOn(db, 'subscribe');
    const second = follow(openPage(db, device).page);
    await settle();
    expect([first.seen, second.seen]).toEqual([['plain'], ['plain']]);
    expect(subscribe.mock.calls.map(([path]) => path)).toEqual([`${LIVE}/ts`]);
  });
});
