// @vitest-environment happy-dom
import { describe, expect, test, vi } from 'vitest';
import { brokenStorage, createTestStorage } from '../device/testStorage';
import { freshImport, isStaleImportError, reloadOnce } from './staleGuard';

vi.mock('./buildId', () => ({ BUILD_ID: 'running' }));

test.each([
  [new TypeError('Failed to fetch dynamically imported module: /assets/Home-1a2b.js'), true],
  [new TypeError('Importing a module script failed.'), true],
  ['Loading chunk 42 failed', true],
  [new TypeError('Failed to fetch'), false],
  [undefined, false],
])('%s: stale %j', (error, stale) => {
  expect(isStaleImportError(error)).toBe(stale);
});

describe('reloadOnce', () => {
  const START = 1_700_000_000_000;

  test('reloads at most once in two minutes', () => {
    const store = createTestStorage();
    const reload = vi.fn();
    const at = (seconds: number) =>
      reloadOnce({ now: START + seconds * 1000, store, reload, wasReloaded: seconds > 0 });
    expect([at(0), at(30), at(119), at(121)]).toEqual([true, false, false, true]);
    expect(reload).toHaveBeenCalledTimes(2);
  });

  test.each([
    ['throws', brokenStorage],
    ['forgets', { ...createTestStorage(), getItem: () => null }],
    ['is missing', null],
  ])('if the storage %s, a reloaded page isn’t reloaded again', (_, store) => {
    const reload = vi.fn();
    expect(reloadOnce({ store, reload, wasReloaded: false })).toBe(true);
    expect(reloadOnce({ store, reload, wasReloaded: true })).toBe(false);
    expect(reload).toHaveBeenCalledTimes(1);
  });
});

test('an ordinary failure passes unchanged and starts no reload', async () => {
  localStorage.clear();
  const failure = new Error('syntax');
  await expect(freshImport(() => Promise.reject(failure))).rejects.toBe(failure);
  expect(localStorage).toHaveLength(0);
});

test.each([
  ['another build is served', async () => Response.json({ id: 'newer' }), 1],
  ['the same build is served', async () => Response.json({ id: 'running' }), 0],
  ['nothing answers', () => Promise.reject(new TypeError('Failed to fetch')), 0],
])(
  'a module that is gone fails for its caller; when %s, reloads: %3$i',
  async (_, served, times) => {
    localStorage.clear();
    vi.stubGlobal('fetch', vi.fn(served));
    const reload = vi.spyOn(location, 'reload').mockImplementation(() => {});
    reload.mockClear();
    const gone = new TypeError('Failed to fetch dynamically imported module: /assets/Home.js');
    await expect(freshImport(() => Promise.reject(gone))).rejects.toBe(gone);
    await expect(freshImport(() => Promise.reject(gone))).rejects.toBe(gone);
    await vi.waitFor(() => expect(fetch).toHaveBeenCalledTimes(2));
    await new Promise(resolve => setTimeout(resolve));
    expect(reload).toHaveBeenCalledTimes(times);
    vi.unstubAllGlobals();
  },
);
