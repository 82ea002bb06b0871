import type { KeyValueStore } from './deviceStorage';

/** A device storage in memory, for tests. */
export const createTestStorage = (
  initial: Record<string, string> = {},
): KeyValueStore & { dump(): Record<string, string> } => {
  const entries = new Map(Object.entries(initial));
  return {
    getItem: key => entries.get(key) ?? null,
    setItem: (key, value) => void entries.set(key, String(value)),
    removeItem: key => void entries.delete(key),
    dump: () => Object.fromEntries(entries),
  };
};

/** A storage that the browser has switched off. */
export const brokenStorage: KeyValueStore = {
  getItem: () => {
    throw new Error('SecurityError');
  },
  setItem: () => {
    throw new Error('QuotaExceededError');
  },
  removeItem: () => {
    throw new Error('SecurityError');
  },
};
