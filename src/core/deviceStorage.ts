export type KeyValueStore = Pick<Storage, 'getItem' | 'setItem' | 'removeItem'>;

const reach = (open: () => KeyValueStore | undefined): KeyValueStore | null => {
  try {
    return open() ?? null;
  } catch {
    return null;
  }
};

/** Null where the browser blocks it: merely touching the storage throws there. */
export const deviceStorage = (): KeyValueStore | null => reach(() => globalThis.localStorage);

/** Lives as long as the tab. */
export const tabStorage = (): KeyValueStore | null => reach(() => globalThis.sessionStorage);
