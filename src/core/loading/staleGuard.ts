import { isYounger } from '../../domain/base/time';
import { deviceStorage, type KeyValueStore, readNumber, writeText } from '../device/deviceStorage';
import { areExtrasLoading } from './loadExtra';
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

/** Returns whether the device stored it. */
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

/** Reloads the page, at most once in two minutes per device. Returns whether it did. */
export const reloadOnce = ({
  now = Date.now(),
  store = deviceStorage(),
  reload = () => location.reload(),
  wasReloaded = pageWasReloaded(),
}: ReloadOptions = {}): boolean => {
  if (isYounger(readNumber(RELOAD_KEY, store), RELOAD_SPACING_MS, now)) return false;
  // A device that can't store the time would reload for ever, so there, a reloaded page isn't reloaded again.
  if (!keepReload(store, now) && wasReloaded) return false;
  try {
    reload();
    return true;
  } catch {
    return false;
  }
};

/** For a start that can't go on. Returns whether the page reloads: only if the server answers, and not for ever. */
export const startAnew = async (): Promise<boolean> =>
  (await fetchServedBuild()) !== null && reloadOnce();

/** Checks first: if the file is only missing because the line is gone, a reload would lose the page for nothing. */
const reloadIntoNewBuild = async (): Promise<void> => {
  if (isNewBuild(await fetchServedBuild())) reloadOnce();
};

export const installStaleGuard = (win: Window | undefined = globalThis.window): void => {
  if (!win?.addEventListener) return;
  win.addEventListener('vite:preloadError', () => {
    if (!areExtrasLoading()) void reloadIntoNewBuild();
  });
  win.addEventListener('unhandledrejection', event => {
    if (isStaleImportError(event.reason)) void reloadIntoNewBuild();
  });
};

/** Loads a module on demand. If the file belongs to an older release, the page reloads; the error is passed on. */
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
