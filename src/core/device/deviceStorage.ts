import { isRecord } from '../../domain/base/isRecord.ts';

export type KeyValueStore = Pick<Storage, 'getItem' | 'setItem' | 'removeItem'>;

const PROBE_KEY = 'trovalo_probe';

const reach = (open: () => KeyValueStore | undefined): KeyValueStore | null => {
  try {
    return open() ?? null;
  } catch {
    return null;
  }
};

/** Null if the browser blocks it, in which case even touching the storage throws. */
export const deviceStorage = (): KeyValueStore | null => reach(() => globalThis.localStorage);

/** Null if nothing is stored, or nothing can be read. */
export const readText = (
  key: string,
  storage: Pick<KeyValueStore, 'getItem'> | null = deviceStorage(),
): string | null => {
  try {
    return storage?.getItem(key) ?? null;
  } catch {
    return null;
  }
};

/** Null if no JSON is stored, or nothing can be read. */
export const readJson = (key: string, storage?: Pick<KeyValueStore, 'getItem'> | null): unknown => {
  try {
    return JSON.parse(readText(key, storage) ?? 'null');
  } catch {
    return null;
  }
};

/** A stored JSON record; null for anything else. */
export const readRecord = (
  key: string,
  storage?: Pick<KeyValueStore, 'getItem'> | null,
): Record<string, unknown> | null => {
  const stored = readJson(key, storage);
  return isRecord(stored) ? stored : null;
};

/** 0 for anything but a number. */
export const readNumber = (key: string, storage?: KeyValueStore | null): number =>
  Number(readText(key, storage)) || 0;

export const writeText = (
  key: string,
  value: string,
  storage: Pick<KeyValueStore, 'setItem'> | null = deviceStorage(),
): void => {
  try {
    storage?.setItem(key, value);
  } catch {
    // Full or blocked: the value is lost, the app goes on.
  }
};

export const removeText = (
  key: string,
  storage: Pick<KeyValueStore, 'removeItem'> | null = deviceStorage(),
): void => {
  try {
    storage?.removeItem(key);
  } catch {
    // Blocked: then it can't be read either.
  }
};

/** Whether the device stores anything: with a private window, or with site data blocked, it often doesn't. */
export const keepsAnything = (storage: KeyValueStore | null = deviceStorage()): boolean => {
  try {
    storage?.setItem(PROBE_KEY, '1');
    storage?.removeItem(PROBE_KEY);
    return storage !== null;
  } catch {
    return false;
  }
};

/** Lives as long as the tab. */
export const tabStorage = (): KeyValueStore | null => reach(() => globalThis.sessionStorage);
