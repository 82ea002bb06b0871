import type { Json } from '../../src/domain/base/jsonTree';
import type { Database } from '../database/database';
import type { Counts } from './counts';

/** What the ticks read again and again. Of people's own records they read a little of each, and not for long. */
const REMEMBERED = /^(?:cache_v2|server_private)\//;
const MOST_KEPT = 2_000;

interface Kept {
  /** Undefined after a write by the ticks themselves, which is no news. */
  value: Json | undefined;
  stop(): void;
}

/**
 * The database as the ticks use it: a place is read again only when somebody else has changed it. Every real read is
 * counted.
 */
export const rememberReads = (database: Database, counts: Counts): Database => {
  const counted = counts.counted(database, '_total');
  const kept = new Map<string, Kept>();
  let isWriting = false;

  /** Watchers hear of a change before the call returns. */
  const asOwn = <T>(write: () => T): T => {
    isWriting = true;
    try {
      return write();
    } finally {
      isWriting = false;
    }
  };

  const forget = (path: string): void => {
    kept.get(path)?.stop();
    kept.delete(path);
  };

  const remember = (path: string, value: Json): void => {
    const stop = database.follow(path, () => {
      const place = kept.get(path);
      if (isWriting && place) place.value = undefined;
      else forget(path);
    });
    kept.set(path, { value, stop });
    if (kept.size > MOST_KEPT) forget(kept.keys().next().value!);
  };

  const read: Database['read'] = path => {
    if (!REMEMBERED.test(path)) return counted.read(path);
    const place = kept.get(path);
    if (!place) {
      const value = counted.read(path);
      remember(path, value);
      return value;
    }
    counts.saved();
    place.value ??= database.read(path);
    return place.value;
  };

  return {
    ...database,
    read,
    write: (path, value) => asOwn(() => database.write(path, value)),
    writeAll: values => asOwn(() => database.writeAll(values)),
    transact: (path, update) => asOwn(() => database.transact(path, update)),
    adapter: () => ({ ...database.adapter(), get: async path => read(path) }),
  };
};
