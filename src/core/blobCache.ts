/** Pictures, sounds and football data kept on the device, each with the version it had. */

const DB_NAME = 'trovalo-blobs';
const STORE = 'b';

/** Some browsers that keep nothing throw as soon as one asks. */
export const hasBlobDb = (): boolean => {
  try {
    return Boolean(globalThis.indexedDB);
  } catch {
    return false;
  }
};

const open = (): Promise<IDBDatabase | null> =>
  new Promise(resolve => {
    try {
      const request = indexedDB.open(DB_NAME, 1);
      request.onupgradeneeded = () => {
        try {
          request.result.createObjectStore(STORE);
        } catch {}
      };
      request.onsuccess = () => resolve(request.result);
      request.onerror = () => resolve(null);
      request.onblocked = () => resolve(null);
    } catch {
      resolve(null);
    }
  });

let opened: Promise<IDBDatabase | null> | undefined;

/** Opened once; null for the whole page life where the device keeps nothing. */
export const openBlobDb = (): Promise<IDBDatabase | null> => {
  opened ??= open();
  return opened;
};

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

export interface BlobCache {
  /** Null unless this very version is there. */
  get(key: string, version: string): Promise<string | null>;
  put(key: string, version: string, data: string): Promise<void>;
}

export const blobCache: BlobCache = {
  get: async (key, version) => {
    const entry = await perform('readonly', store => store.get(key));
    const { ver, data } = (entry ?? {}) as { ver?: unknown; data?: unknown };
    return ver === version && typeof data === 'string' ? data : null;
  },
  put: async (key, version, data) => {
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

/** Loads pictures or clips, from the device where their version is unchanged. Leaves out what fails. */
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

/** The versions of an index of records: their times. */
export const blobVersions = (
  index: Readonly<Record<string, { ts?: number } | null>> | null,
): Record<string, number | null> =>
  Object.fromEntries(Object.entries(index ?? {}).map(([id, entry]) => [id, entry?.ts ?? null]));
