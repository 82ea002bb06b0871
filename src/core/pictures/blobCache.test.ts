import 'fake-indexeddb/auto';
import { IDBFactory } from 'fake-indexeddb';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { BlobCache } from './blobCache';

/** A new page: the module starts afresh, but the device keeps its entries unless it is new as well. */
const openPage = async () => {
  vi.resetModules();
  return import('./blobCache');
};

beforeEach(() => {
  globalThis.indexedDB = new IDBFactory();
});

test('an entry survives the page, under its own version only', async () => {
  const { blobCache } = await openPage();
  await blobCache.put('sp/57', '1', 'old');
  await blobCache.put('sp/57', '2', 'new');
  const { blobCache: later, learnKeys } = await openPage();
  expect(await later.get('sp/57', '2')).toBe('new');
  await learnKeys();
  expect(await later.get('sp/57', '2')).toBe('new');
  expect(await later.get('sp/57', '1')).toBeNull();
  expect(await later.get('sp/58', '2')).toBeNull();
});

test.each<[string, () => unknown]>([
  ['without an object database', () => undefined],
  ['where opening it throws', () => ({ open: () => undefined })],
])('%s nothing is kept and nothing fails', async (_, factory) => {
  vi.stubGlobal('indexedDB', factory());
  const { blobCache, loadVersioned } = await openPage();
  await blobCache.put('a', '1', 'x');
  expect(await blobCache.get('a', '1')).toBeNull();
  const read = async (id: string) => `picture ${id}`;
  const valid = (value: unknown): value is string => typeof value === 'string';
  expect(
    await loadVersioned({ ids: ['7'], versions: { 7: 1 }, read, valid, prefix: 'sp' }),
  ).toEqual({
    7: 'picture 7',
  });
  vi.unstubAllGlobals();
});

describe('loadVersioned', () => {
  const isPicture = (value: unknown): value is string =>
    typeof value === 'string' && value.startsWith('data:');

  const setUp = async (entries: Record<string, [string, string]> = {}) => {
    const { loadVersioned } = await openPage();
    const kept = new Map(Object.entries(entries));
    const cache: BlobCache = {
      get: async (key, version) => {
        const [stored, data] = kept.get(key) ?? [];
        return stored === version ? (data ?? null) : null;
      },
      put: async (key, version, data) => void kept.set(key, [version, data]),
    };
    const read = vi.fn(async (id: string): Promise<unknown> => {
      if (id === 'broken') throw new Error('offline');
      return id === 'text' ? 'no picture' : `data:${id}`;
    });
    const load = (ids: string[], versions?: Record<string, number | string | null>) =>
      loadVersioned({ ids, versions, read, valid: isPicture, cache, prefix: 'pp' });
    return { kept, load, read };
  };

  test('reads what the device lacks, and leaves out what fails', async () => {
    const { kept, load, read } = await setUp({ 'pp/same': ['5', 'data:kept'] });
    const ids = ['same', 'new', 'new', 'unversioned', 'broken', 'text'];
    expect(await load(ids, { same: 5, new: 0, broken: 1, text: 1 })).toEqual({
      same: 'data:kept',
      new: 'data:new',
      unversioned: 'data:unversioned',
    });
    expect(read.mock.calls.flat().sort()).toEqual(['broken', 'new', 'text', 'unversioned']);
    expect(Object.fromEntries(kept)).toEqual({
      'pp/same': ['5', 'data:kept'],
      'pp/new': ['0', 'data:new'],
    });
  });

  test.each([
    ['a later version', ['5', 'data:old'], 6],
    ['a copy that is no longer acceptable', ['5', 'gone bad'], 5],
  ] as const)('%s is read anew and replaces the copy', async (_, [ver, data], version) => {
    const { kept, load } = await setUp({ 'pp/a': [ver, data] });
    expect(await load(['a'], { a: version })).toEqual({ a: 'data:a' });
    expect(kept.get('pp/a')).toEqual([String(version), 'data:a']);
  });
});
