import type { DbAdapter, OnError, OnValue, Stop } from '../../../domain/base/dbAdapter';
import { isId } from '../../../domain/base/idRules';
import { isRecord } from '../../../domain/base/isRecord';
import { toList } from '../../../domain/base/toList';
import { DB_CACHE_ROOT } from '../../../domain/match/match';

type Id = number | string;

export const numberOrNull = (value: unknown): number | null =>
  typeof value === 'number' && Number.isFinite(value) ? value : null;

/** Lists written by the server's jobs are wrapped in a record that also has the time of writing. */
export const readDataWrapper = <T>(node: unknown): { items: T[]; ts: number | null } => {
  const { data, ts } = isRecord(node) ? node : {};
  return { items: toList<T>(data), ts: numberOrNull(ts) };
};

/**
 * What the server's jobs write, by area and id. Ids come from links too: text that can't be an id never
 * becomes part of a path, and counts as a missing node.
 */
export const createFootballNodes = (db: DbAdapter) => {
  const pathOf = (area: string, id: Id): string | null =>
    isId(id) ? `${DB_CACHE_ROOT}/${area}/${id}` : null;

  const watchMissing = (onValue: OnValue): Stop => {
    let isWatching = true;
    queueMicrotask(() => isWatching && onValue(null));
    return () => {
      isWatching = false;
    };
  };

  return {
    all: (area: string): Promise<unknown> => db.get(`${DB_CACHE_ROOT}/${area}`),

    one: async (area: string, id: Id): Promise<unknown> => {
      const path = pathOf(area, id);
      return path && db.get(path);
    },

    watchAll: (area: string, onValue: OnValue, onError?: OnError): Stop =>
      db.subscribe(`${DB_CACHE_ROOT}/${area}`, onValue, onError),

    watchOne: (area: string, id: Id, onValue: OnValue, onError?: OnError): Stop => {
      const path = pathOf(area, id);
      return path ? db.subscribe(path, onValue, onError) : watchMissing(onValue);
    },

    /** First the value that this device had last, then each new one. */
    watchFresh: (area: string, id: Id, onValue: OnValue, onError?: OnError): Stop => {
      const path = pathOf(area, id);
      const watch = db.subscribeFresh ?? db.subscribe;
      return path ? watch(path, onValue, onError) : watchMissing(onValue);
    },
  };
};

export type FootballNodes = ReturnType<typeof createFootballNodes>;
