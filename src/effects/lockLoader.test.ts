// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import { createTestStorage } from '../core/device/testStorage';

const playShatter = vi.fn(async () => true);
const loaded = vi.fn();
let isOffline = false;

beforeEach(() => {
  vi.resetModules();
  vi.clearAllMocks();
  isOffline = false;
  vi.stubGlobal('localStorage', createTestStorage());
  vi.stubGlobal('fetch', async () => new Response(null, { status: 404 }));
  vi.stubGlobal('matchMedia', () => ({ matches: false }));
  vi.doMock('./scene', () => {
    loaded();
    if (isOffline) throw new Error('offline');
    return { playShatter };
  });
});

const card = document.createElement('article');

test('the scene is loaded once and plays on the card', async () => {
  const { playShatterFx } = await import('./lockLoader');
  expect(await Promise.all([playShatterFx(card), playShatterFx(card, { seed: 7 })])).toEqual([
    true,
    true,
  ]);
  expect(playShatter).toHaveBeenLastCalledWith(card, { seed: 7 });
  expect(loaded).toHaveBeenCalledTimes(1);
  expect(await playShatterFx(null)).toBe(false);
});

test.each([
  ['switched off', () => localStorage.setItem('zq_lock_fx', 'off')],
  ['under reduced motion', () => vi.stubGlobal('matchMedia', () => ({ matches: true }))],
  ['out of sight', () => vi.spyOn(document, 'hidden', 'get').mockReturnValueOnce(true)],
])('%s, the scene is not even loaded', async (_, arrange) => {
  const { playShatterFx } = await import('./lockLoader');
  arrange();
  expect(await playShatterFx(card)).toBe(false);
  expect(loaded).not.toHaveBeenCalled();
});

test('a scene that cannot be loaded is not tried again', async () => {
  isOffline = true;
  const { loadLockEngine, playShatterFx } = await import('./lockLoader');
  expect(await loadLockEngine()).toBeNull();
  expect(await playShatterFx(card)).toBe(false);
  expect(loaded).toHaveBeenCalledTimes(1);
});

test('a thunder that got lost is asked for again with the next pick', async () => {
  // Those of the tests above.
  await vi.dynamicImportSettled();
  const asked = vi.fn(async (_file: string) => new Response(null, { status: 503 }));
  vi.stubGlobal('fetch', asked);
  const { loadLockEngine } = await import('./lockLoader');
  const thunders = () => asked.mock.calls.filter(([file]) => file === '/fx/thunder.mp3').length;
  for (const pick of [1, 2]) {
    await loadLockEngine();
    await vi.waitFor(() => expect(thunders()).toBe(pick));
  }
});
