import { isRecord } from '../../src/domain/base/isRecord';
import type { Json } from '../../src/domain/base/jsonTree';
import { MINUTE_MS } from '../../src/domain/base/time';
import { DB_CACHE_ROOT } from '../../src/domain/match/match';
import { pastTime } from '../base/clock';
import type { Database } from '../database/database';
import type { Nodes } from '../football/nodes';
import { changesOf } from './changes';

/** Areas whose records tell when they were written. Open pages wait for that time to change. */
const STAMPED = /^(?:live|fixtures|fplstats|standings|scorers|sdetail|ai|news|videos)(?:\/|$)/;

const withoutTime = (stored: Json): Json => {
  if (!isRecord(stored)) return stored;
  const { ts, ...record } = stored;
  return Object.keys(record).length ? (record as Json) : null;
};

const changesOfNode = (
  database: Database,
  place: string,
  wanted: object | null,
  now: number,
  isDue: boolean,
): Record<string, Json> => {
  const path = `${DB_CACHE_ROOT}/${place}`;
  const stored = database.read(path);
  if (!wanted) return stored === null ? {} : { [path]: null };
  if (!STAMPED.test(place)) return changesOf(path, stored, wanted);
  const changes = changesOf(path, withoutTime(stored), wanted);
  if (!isDue && !Object.keys(changes).length) return {};
  // Of two changes in one moment, the second has the later time.
  const last = isRecord(stored) ? pastTime(stored.ts, now + MINUTE_MS) : 0;
  // The whole record is written, so the time goes into it.
  if (changes[path]) return { [path]: { ...(changes[path] as object), ts: now } as Json };
  return { ...changes, [`${path}/ts`]: Math.max(now, last + 1) };
};

/** Writes what differs, all at once. Where `isDue` says so, an unchanged record gets a new time as well. */
export const writeNodes = async (
  database: Database,
  nodes: Nodes,
  now: number,
  isDue: (place: string) => boolean,
): Promise<void> => {
  const changes = Object.entries(nodes).map(([place, wanted]) =>
    changesOfNode(database, place, wanted, now, isDue(place)),
  );
  const all = Object.assign({}, ...changes);
  if (Object.keys(all).length) await database.writeAll(all);
};
