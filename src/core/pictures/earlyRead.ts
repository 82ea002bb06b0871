import { openBlobDb, STORE } from './blobDb';

/**
 * The data for the first picture is on the device. The page itself reads it while the app's files are still
 * on their way, and leaves it on the window for them.
 */

const PREFIX = 'sub/cache_v2/fixtures/';
/** The first key after all those with the prefix, as "0" comes right after "/". */
const END = PREFIX.replace(/\/$/, '0');

declare global {
  interface Window {
    /** Kept entries by their keys. */
    entriesAhead?: Promise<Map<string, unknown>>;
  }
}

const readEntries = async (): Promise<Map<string, unknown>> => {
  const db = await openBlobDb();
  return new Promise(resolve => {
    const transaction = db!.transaction(STORE);
    const store = transaction.objectStore(STORE);
    const range = IDBKeyRange.bound(PREFIX, END);
    const keys = store.getAllKeys(range);
    const values = store.getAll(range);
    // The transaction's own end would be reported one step later.
    values.onsuccess = () => {
      resolve(new Map(keys.result.map((key, place) => [String(key), values.result[place]])));
      db!.close();
    };
    transaction.onabort = () => resolve(new Map());
  });
};

export const readAhead = (): void => {
  window.entriesAhead = readEntries().catch(() => new Map());
};

/** An entry that was read ahead. It is only used once: a second read should get the current value. */
export const takeEarlyEntry = async (key: string): Promise<unknown> => {
  if (!key.startsWith(PREFIX)) return undefined;
  const entries = await globalThis.window?.entriesAhead;
  const entry = entries?.get(key);
  entries?.delete(key);
  return entry;
};
