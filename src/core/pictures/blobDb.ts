/** The object database in which this device keeps pictures, sounds and football data. */

const DB_NAME = 'trovalo-blobs';
export const STORE = 'b';

/** Some browsers that keep nothing throw at the mere question. */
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

/** Opened once; null for the page's whole life if the device keeps nothing. */
export const openBlobDb = (): Promise<IDBDatabase | null> => {
  opened ??= open();
  return opened;
};
