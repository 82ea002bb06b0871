import { openBlobDb, STORE } from './blobDb';
import { takeEarlyEntry } from './earlyRead';

/** Pictures, sounds and football data kept on the device, each with the version it had. */

const perform = async (
  mode: IDBTransactionMode,
  ask: (store: IDBObjectStore) => IDBRequest,
): Promise<unknown> => {
  const db = await openBlobDb();
  if (!db) return null;
  return new Promise(resolve => {
    try {
      const transaction = db.transaction(STORE, mode);
      const request = ask(transaction.objectStore(STORE));
      transaction.oncomplete = () => resolve(request.result ?? null);
      transaction.onerror = () => resolve(null);
      transaction.onabort = () => resolve(null);
    } catch {
      resolve(null);
    }
  });
};

const keys = new Set<unknown>();
let areAllKnown = false;

/**
 * Learns which entries this device keeps. Looking for any others would only delay the request to the server: while
 * a page is being drawn, the device is slow to say no.
 */
export const learnKeys = async (): Promise<void> => {
  const kept = await perform('readonly', store => store.getAllKeys());
  if (!Array.isArray(kept)) return;
  for (const key of kept) keys.add(key);
  areAllKnown = true;
};

export interface BlobCache {
  /** Null unless exactly this version is there. */
  get(key: string, version: string): Promise<string | null>;
  put(key: string, version: string, data: string): Promise<void>;
}

export const blobCache: BlobCache = {
  get: async (key, version) => {
    const mayBeThere = !areAllKnown || keys.has(key);
    const entry =
      (await takeEarlyEntry(key)) ??
      (mayBeThere && (await perform('readonly', store => store.get(key))));
    const { ver, data } = (entry || {}) as { ver?: unknown; data?: unknown };
    return ver === version && typeof data === 'string' ? data : null;
  },
  put: async (key, version, data) => {
    // What was read ahead is now out of date.
    void takeEarlyEntry(key);
    keys.add(key);
    await perform('readwrite', store => store.put({ ver: version, data }, key));
  },
};

type Version = number | string | null | undefined;

interface VersionedLoad<T> {
  ids: readonly string[];
  versions?: Readonly<Record<string, Version>>;
  read(id: string): Promise<unknown>;
  valid(value: unknown): value is T;
  cache?: BlobCache;
  prefix: string;
}

/** Loads pictures or clips, from the device if their version hasn't changed. Leaves out what fails. */
export const loadVersioned = async <T extends string>({
  ids,
  versions = {},
  read,
  valid,
  cache = blobCache,
  prefix,
}: VersionedLoad<T>): Promise<Record<string, T>> => {
  const load = async (id: string): Promise<[string, T] | null> => {
    const version = versions[id] ?? null;
    const key = `${prefix}/${id}`;
    const kept = version === null ? null : await cache.get(key, String(version));
    if (valid(kept)) return [id, kept];
    const value = await read(id);
    if (!valid(value)) return null;
    if (version !== null) cache.put(key, String(version), value).catch(() => {});
    return [id, value];
  };
  const loaded = await Promise.all([...new Set(ids)].map(id => load(id).catch(() => null)));
  return Object.fromEntries(loaded.filter(entry => entry !== null));
};

/** The records' times, which serve as their versions. */
export const blobVersions = (
  index: Readonly<Record<string, { ts?: number } | null>> | null,
): Record<string, number | null> =>
  Object.fromEntries(Object.entries(index ?? {}).map(([id, entry]) => [id, entry?.ts ?? null]));
