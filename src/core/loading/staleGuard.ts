import { type ComponentChildren, type ComponentType, type FunctionComponent, h } from 'preact';
import { useLayoutEffect, useState } from 'preact/hooks';
import { deviceStorage, type KeyValueStore, readNumber, writeText } from '../device/deviceStorage';
import { afterAnswers } from '../line/line';
import { fetchServedBuild, isNewBuild } from './newBuild';

/**
 * Each release replaces the module files under new names, so a page that was opened before it fails
 * to load the next one. One reload brings the new release.
 */

/** How browsers and the module loader word a failed module load. */
export const STALE_RE =
  /dynamically imported module|importing a module script failed|failed to fetch dynamically|loading chunk|error loading dynamically/i;

const RELOAD_KEY = 'trovalo:stale-reload';
const RELOAD_SPACING_MS = 120_000;

export const isStaleImportError = (error: unknown): boolean => {
  const { message } = (error ?? {}) as { message?: unknown };
  return STALE_RE.test(String(message ?? error ?? ''));
};

/** Answers whether the device kept it. */
const keepReload = (store: KeyValueStore | null, now: number): boolean => {
  writeText(RELOAD_KEY, String(now), store);
  return readNumber(RELOAD_KEY, store) === now;
};

const pageWasReloaded = (): boolean => {
  const [navigation] = globalThis.performance?.getEntriesByType?.('navigation') ?? [];
  return (navigation as PerformanceNavigationTiming | undefined)?.type === 'reload';
};

interface ReloadOptions {
  now?: number;
  store?: KeyValueStore | null;
  reload?(): void;
  wasReloaded?: boolean;
}

/** Reloads the page, at most once in two minutes on a device. Answers whether it did. */
export const reloadOnce = ({
  now = Date.now(),
  store = deviceStorage(),
  reload = () => location.reload(),
  wasReloaded = pageWasReloaded(),
}: ReloadOptions = {}): boolean => {
  if (now - readNumber(RELOAD_KEY, store) < RELOAD_SPACING_MS) return false;
  // A device that cannot keep the time would reload for ever, so there a reload is never followed by another.
  if (!keepReload(store, now) && wasReloaded) return false;
  try {
    reload();
    return true;
  } catch {
    return false;
  }
};

/** A file that is missing because the line is gone is no news of a release, and a reload would lose the page. */
const reloadIntoNewBuild = async (): Promise<void> => {
  if (isNewBuild(await fetchServedBuild())) reloadOnce();
};

let extrasLoading = 0;

/** Loads what the page can do without. Null when it can't be had; that never reloads the page. */
export const loadExtra = async <T>(load: () => Promise<T>): Promise<T | null> => {
  extrasLoading += 1;
  try {
    return await load();
  } catch {
    return null;
  } finally {
    extrasLoading -= 1;
  }
};

export const installStaleGuard = (win: Window | undefined = globalThis.window): void => {
  if (!win?.addEventListener) return;
  win.addEventListener('vite:preloadError', () => {
    if (!extrasLoading) void reloadIntoNewBuild();
  });
  win.addEventListener('unhandledrejection', event => {
    if (isStaleImportError(event.reason)) void reloadIntoNewBuild();
  });
};

/** Loads a module on demand. A file of an older release reloads the page; the error is passed on. */
export const freshImport = async <T>(load: () => Promise<T>): Promise<T> => {
  try {
    const module = await load();
    if (!module) throw new Error('A dynamically imported module is gone');
    return module;
  } catch (error) {
    if (isStaleImportError(error)) void reloadIntoNewBuild();
    throw error;
  }
};

export const staleGuardModule = {
  STALE_RE,
  freshImport,
  installStaleGuard,
  isStaleImportError,
  reloadOnce,
};

export interface Preloadable {
  preload?(): Promise<void>;
}

export type LazyPage<P> = FunctionComponent<P> & Required<Preloadable>;

const NO_LINE_MS = 3000;

/** Loads again and again while the server can't be reached: nothing is wrong with the file then. */
const untilThereIsALine = async (
  load: () => Promise<void>,
  isWanted: () => boolean,
): Promise<void> => {
  try {
    await load();
  } catch (error) {
    if ((await fetchServedBuild()) || !isWanted()) throw error;
    await new Promise(resolve => setTimeout(resolve, NO_LINE_MS));
    await untilThereIsALine(load, isWanted);
  }
};

/**
 * A component whose module is loaded when it is first drawn. It shows `fallback` until then, also while there is no
 * connection, and hands a failed load to the error boundary around it; drawn anew, it tries again.
 * The loader answers the component itself, or a module with the component as its default export.
 */
export const lazyPage = <P extends object>(
  load: () => Promise<ComponentType<P> | { default: ComponentType<P> }>,
  fallback: ComponentChildren = null,
): LazyPage<P> => {
  let Page: ComponentType<P> | undefined;
  const fetchPage = async (): Promise<void> => {
    const loaded = await freshImport(load);
    Page = 'default' in loaded ? loaded.default : loaded;
  };

  const Lazy = (props: P) => {
    const [outcome, settle] = useState<{ error?: unknown }>({});
    useLayoutEffect(() => {
      if (Page) return;
      let shown = true;
      const tell = (news: { error?: unknown }): void => {
        if (shown) settle(news);
      };
      untilThereIsALine(fetchPage, () => shown).then(
        () => tell({}),
        error => tell({ error }),
      );
      return () => {
        shown = false;
      };
    }, []);
    if ('error' in outcome) throw outcome.error;
    return Page ? h(Page, props) : fallback;
  };

  return Object.assign(Lazy, { preload: () => fetchPage().catch(() => {}) });
};

const IDLE_TIMEOUT_MS = 4000;
const NO_IDLE_DELAY_MS = 1500;

type IdleWindow = Window & { requestIdleCallback?: Window['requestIdleCallback'] };

/** Loads the pages one after another while the browser has nothing else to do. Answers how to stop. */
export const preloadWhenIdle = (
  pages: readonly Preloadable[],
  win: IdleWindow | undefined = globalThis.window,
): (() => void) => {
  const { connection } = (win?.navigator ?? {}) as { connection?: { saveData?: boolean } };
  if (!win || connection?.saveData) return () => {};
  const waiting = [...pages];
  let cancelled = false;

  const schedule = (): void => {
    if (win.requestIdleCallback) win.requestIdleCallback(step, { timeout: IDLE_TIMEOUT_MS });
    else win.setTimeout(step, NO_IDLE_DELAY_MS);
  };
  const step = async (): Promise<void> => {
    await afterAnswers();
    const page = waiting.shift();
    if (cancelled || !page) return;
    try {
      await page.preload?.();
    } catch {}
    schedule();
  };

  schedule();
  return () => {
    cancelled = true;
  };
};
