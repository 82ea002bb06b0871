// @vitest-environment happy-dom
import { Component, type ComponentChildren, h, render } from 'preact';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { brokenStorage, createTestStorage } from '../device/testStorage';
import {
  freshImport,
  isStaleImportError,
  lazyPage,
  preloadWhenIdle,
  reloadOnce,
} from './staleGuard';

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
  ])('where the storage %s, a reloaded page is not reloaded again', (_, store) => {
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

describe('lazyPage', () => {
  afterEach(() => void vi.unstubAllGlobals());

  class Boundary extends Component<{ children: ComponentChildren }, { error?: Error }> {
    static getDerivedStateFromError = (error: Error) => ({ error });
    render = () => this.state.error?.message ?? this.props.children;
  }
  const Greeting = ({ name }: { name: string }) => h('b', null, `Hello ${name}`);
  const draw = (
    Page: ReturnType<typeof lazyPage<{ name: string }>>,
    root = document.createElement('div'),
  ) => {
    render(h(Boundary, null, h(Page, { name: 'Lina' })), root);
    return root;
  };

  test('shows the fallback, then the page; a preloaded one comes at once', async () => {
    const load = vi.fn(async () => ({ default: Greeting }));
    const Page = lazyPage(load, 'Loading');
    const root = draw(Page);
    expect(root.textContent).toBe('Loading');
    await vi.waitFor(() => expect(root.textContent).toBe('Hello Lina'));
    const Warm = lazyPage(async () => Greeting);
    await Warm.preload();
    expect(draw(Warm).textContent).toBe('Hello Lina');
    expect(load).toHaveBeenCalledTimes(1);
  });

  test('a failed load reaches the error boundary, and the next drawing tries again', async () => {
    vi.stubGlobal('fetch', async () => Response.json({ id: 'running' }));
    const load = vi.fn(async () => Greeting).mockRejectedValueOnce(new Error('No such file'));
    const Page = lazyPage(load);
    const root = draw(Page);
    await vi.waitFor(() => expect(root.textContent).toBe('No such file'));
    const second = draw(Page);
    await vi.waitFor(() => expect(second.textContent).toBe('Hello Lina'));
  });

  test('without a connection it waits for one', async () => {
    vi.useFakeTimers();
    vi.stubGlobal('fetch', async () => {
      throw new TypeError('Failed to fetch');
    });
    const load = vi.fn(async () => Greeting);
    load.mockRejectedValueOnce(new Error('Unable to preload CSS'));
    const root = draw(lazyPage(load, 'Loading'));
    await vi.advanceTimersByTimeAsync(2000);
    expect(root.textContent).toBe('Loading');
    await vi.advanceTimersByTimeAsync(2000);
    await vi.waitFor(() => expect(root.textContent).toBe('Hello Lina'));
    vi.useRealTimers();
  });
});

describe('preloadWhenIdle', () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  const idleWindow = (saveData = false) =>
    ({
      navigator: { connection: { saveData } },
      setTimeout: (run: () => void, ms: number) => setTimeout(run, ms),
    }) as unknown as Window;

  const pages = (log: string[]) =>
    ['a', 'b', 'c'].map(name => ({
      preload: async () => {
        log.push(`${name} starts`);
        await new Promise(resolve => setTimeout(resolve, 5000));
        log.push(`${name} ends`);
        if (name === 'a') throw new Error('No such file');
      },
    }));

  test('loads one page after another, past a failure, until it is cancelled', async () => {
    const log: string[] = [];
    const cancel = preloadWhenIdle(pages(log), idleWindow());
    await vi.advanceTimersByTimeAsync(9000);
    cancel();
    await vi.advanceTimersByTimeAsync(60_000);
    expect(log).toEqual(['a starts', 'a ends', 'b starts', 'b ends']);
  });

  test('loads nothing while data is saved', async () => {
    const log: string[] = [];
    preloadWhenIdle(pages(log), idleWindow(true));
    await vi.advanceTimersByTimeAsync(60_000);
    expect(log).toEqual([]);
  });
});
