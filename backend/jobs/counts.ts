import { isRecord } from '../../src/domain/base/isRecord';
import { toList } from '../../src/domain/base/toList';
import type { PulseInputs } from '../../src/domain/health/buildPulse';
import { areaOf, readSize } from '../../src/domain/health/countingDb';
import type { Database } from '../database/database';

/** Who called: somebody's device, or a timer of the server's own. */
type CallerKind = 'app' | 'robot';
/** What was reading: the ticks that follow the matches, or a job. */
type ReaderKind = '_total' | '_jobs';

interface RouteCalls {
  route: string;
  app: number;
  robot: number;
  failed: number;
}

/** What the server did on this UTC day. The counts survive a restart. */
export interface Counts {
  /** `route` is the name of an endpoint or a timer, never an address that somebody typed. */
  call(route: string, by: CallerKind, isOk: boolean): void;
  /** The same database; what is read through it is counted. */
  counted(database: Database, reader: ReaderKind): Database;
  tick(): void;
  /** Counts a read that a tick could do without. */
  saved(): void;
  /** Bytes that a job read, by area. */
  read(reader: ReaderKind, by: Readonly<Record<string, number>>): void;
  calls(): NonNullable<PulseInputs['reqs']>;
  /** Brings the day's records up to date. */
  save(): Promise<void>;
}

const DAYS = 'cache_v2/meta/serverdl';
const CALLS = 'server_private/calls';
/** Enough for a whole month, which has a budget. */
const DAYS_KEPT = 40;

export const dayOf = (ms: number): string => new Date(ms).toISOString().slice(0, 10);

const numbersIn = (value: unknown): Map<string, number> =>
  new Map(isRecord(value) ? (Object.entries(value) as [string, number][]) : []);

export const createCounts = (database: Database, clock: () => number): Counts => {
  let day = '';
  let bytes = new Map<string, number>();
  let routes = new Map<string, RouteCalls>();
  let isChanged = false;

  const begin = (): void => {
    const today = dayOf(clock());
    if (today === day) return;
    day = today;
    bytes = numbersIn(database.read(`${DAYS}/${day}`));
    const stored = database.read(CALLS);
    const known = isRecord(stored) && stored.day === day ? toList<RouteCalls>(stored.routes) : [];
    routes = new Map(known.map(calls => [calls.route, { ...calls }]));
  };

  const add = (key: string, more: number): void => {
    begin();
    isChanged = true;
    bytes.set(key, (bytes.get(key) ?? 0) + more);
  };

  const read: Counts['read'] = (reader, by) => {
    for (const [area, size] of Object.entries(by)) {
      if (!size) continue;
      add(reader, size);
      add(area.replaceAll('/', '_'), size);
    }
  };

  return {
    call: (route, by, isOk) => {
      begin();
      isChanged = true;
      const calls = routes.get(route) ?? { route, app: 0, robot: 0, failed: 0 };
      routes.set(route, calls);
      calls[by] += 1;
      if (!isOk) calls.failed += 1;
    },
    counted: (database, reader) => {
      const readCounted: Database['read'] = path => {
        const value = database.read(path);
        read(reader, { [areaOf(path)]: readSize(value) });
        return value;
      };
      return {
        ...database,
        read: readCounted,
        adapter: () => ({ ...database.adapter(), get: async path => readCounted(path) }),
      };
    },
    tick: () => add('_ticks', 1),
    saved: () => add('_saved', 1),
    read,
    calls: () => {
      begin();
      const all = [...routes.values()];
      const sum = (kind: 'app' | 'robot' | 'failed'): number =>
        all.reduce((total, calls) => total + calls[kind], 0);
      const [app, robot, failed] = [sum('app'), sum('robot'), sum('failed')];
      const worst = all.filter(calls => calls.failed).sort((a, b) => b.failed - a.failed)[0];
      return {
        total: app + robot,
        e5: failed,
        failShare: failed / Math.max(1, app + robot),
        app,
        robot,
        ...(worst ? { worstRoute: worst.route } : {}),
      };
    },
    save: async () => {
      if (!isChanged) return;
      isChanged = false;
      const old = database.keys(DAYS).slice(0, -DAYS_KEPT);
      await database.writeAll({
        ...Object.fromEntries(old.map(each => [`${DAYS}/${each}`, null])),
        [`${DAYS}/${day}`]: Object.fromEntries(bytes),
        [CALLS]: { day, routes: [...routes.values()] },
      });
    },
  };
};
