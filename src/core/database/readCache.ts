import type { DbAdapter, OnError, Stop } from '../../domain/base/dbAdapter';
import { isRecord } from '../../domain/base/isRecord';
import { HOUR_MS, isYounger, MINUTE_MS } from '../../domain/base/time';
import { inTime } from '../line/lostReads';
import { type BlobCache, blobCache } from '../pictures/blobCache';

type PeriodRule = readonly [path: RegExp, ms: number];

/** How long a value is used without asking the database. Paths without a rule are not cached. */
const FRESH_RULES: readonly PeriodRule[] = [
  [/\/videos\/_src(\/|$)/, 30 * MINUTE_MS],
  [/\/fixtures\//, 1.5 * MINUTE_MS],
  [/\/standings\//, 10 * MINUTE_MS],
  [/\/(h2h|ai)\//, 30 * MINUTE_MS],
  [/\/idmap\//, 20 * MINUTE_MS],
  [/\/meta\/sofaSeason/, 6 * HOUR_MS],
  [/\/(news|scorers|scorersTally|stars|fplstats)(\/|$)/, 30 * MINUTE_MS],
  [/\/(teams|seasons|teamart|wdart|videos)(\/|$)/, 6 * HOUR_MS],
];

/** How old a copy on the device may be and still be shown while a new one is fetched. */
const STALE_RULES: readonly PeriodRule[] = [
  [/\/videos\/_src(\/|$)/, 2 * HOUR_MS],
  [/\/fixtures\//, 10 * MINUTE_MS],
  [/\/standings\//, 6 * HOUR_MS],
];
const STALE_DEFAULT_MS = 72 * HOUR_MS;

const periodFor = (rules: readonly PeriodRule[], path: string): number | undefined =>
  rules.find(([pattern]) => pattern.test(path))?.[1];

export const freshPeriodFor = (path: string): number | undefined => periodFor(FRESH_RULES, path);

export const staleLimitFor = (path: string): number =>
  periodFor(STALE_RULES, path) ?? STALE_DEFAULT_MS;

const ROOT = 'cache_v2/';
/** The entries carry their own times, so all of them have one version. */
const VERSION = 'j';

interface Entry {
  /** Device time of the fetch, ms. */
  at: number;
  v: unknown;
}

interface Options {
  cache?: BlobCache;
  now?(): number;
}

const stampOf = (value: unknown): unknown => (isRecord(value) ? value.ts : undefined);

/** The adapter with a memory for football data, which only the server's jobs write. */
export const withReadCache = (
  adapter: DbAdapter,
  { cache = blobCache, now = Date.now }: Options = {},
): DbAdapter => {
  const memory = new Map<string, Entry>();
  const inFlight = new Map<string, Promise<unknown>>();
  /** Requests that the database hasn't answered yet, even if nobody is waiting for them any more. */
  const unanswered = new Map<string, Promise<unknown>>();
  /** The last values of watched nodes, so that the next screen that watches them needn't wait for the device. */
  const watched = new Map<string, Record<string, unknown>>();
  /** The values of nodes that are being watched right now, so that nobody has to read them from the database. */
  const current = new Map<string, unknown>();
  /** Watches that haven't received their nodes yet. Each settles once its watch has, or ends. */
  const undecided = new Map<string, Promise<void>>();

  const recall = async (key: string): Promise<Record<string, unknown> | null> => {
    try {
      const stored: unknown = JSON.parse((await cache.get(key, VERSION)) ?? 'null');
      return isRecord(stored) ? stored : null;
    } catch {
      return null;
    }
  };

  const keep = async (key: string, entry: object): Promise<void> => {
    try {
      await cache.put(key, VERSION, JSON.stringify(entry));
    } catch {}
  };

  const ask = async (path: string): Promise<unknown> => {
    const v = await adapter.get(path, { patient: true });
    const entry = { at: now(), v };
    memory.set(path, entry);
    void keep(`data/${path}`, entry);
    return v;
  };

  /** The client itself repeats requests that got no answer, so a second read waits for the first one's answer. */
  const fetch = (path: string): Promise<unknown> => {
    const reading = unanswered.get(path) ?? ask(path).finally(() => unanswered.delete(path));
    unanswered.set(path, reading);
    return inTime(reading);
  };

  /** Reads the node, unless a watch is about to receive it anyway. */
  const learn = async (path: string): Promise<unknown> => {
    const watch = undecided.get(path);
    if (watch) await inTime(watch);
    return current.has(path) ? current.get(path) : fetch(path);
  };

  const firstRead = async (path: string, period: number, isFirst: boolean): Promise<unknown> => {
    const stored = await recall(`data/${path}`);
    if (stored && 'v' in stored && typeof stored.at === 'number') {
      const entry: Entry = { at: stored.at, v: stored.v };
      if (isYounger(entry.at, period, now())) {
        memory.set(path, entry);
        return entry.v;
      }
      if (isFirst && isYounger(entry.at, staleLimitFor(path), now())) {
        learn(path).catch(() => {});
        return entry.v;
      }
    }
    return learn(path);
  };

  const get: DbAdapter['get'] = async (path, options) => {
    const period = path.startsWith(ROOT) ? freshPeriodFor(path) : undefined;
    if (period === undefined) return adapter.get(path);
    if (options?.fresh) return fetch(path);
    if (current.has(path)) return current.get(path);
    const entry = memory.get(path);
    if (entry && isYounger(entry.at, period, now())) return entry.v;
    const running = inFlight.get(path);
    if (running) return running;
    const read = firstRead(path, period, !entry).finally(() => inFlight.delete(path));
    inFlight.set(path, read);
    return read;
  };

  const subscribeFresh: DbAdapter['subscribeFresh'] = (path, onValue, onError) => {
    if (!path.startsWith(ROOT)) return adapter.subscribe(path, onValue, onError);
    const key = `sub/${path}`;
    let isLive = true;
    let stopStamp: Stop | undefined;
    let stopNode: Stop | undefined;
    let hasFailed = false;
    let decide = (): void => {};
    const decided = new Promise<void>(resolve => {
      decide = resolve;
    });
    undecided.set(path, decided);
    const settle = (): void => {
      if (undecided.get(path) === decided) undecided.delete(path);
      decide();
    };
    const fail: OnError = error => {
      settle();
      onError?.(error);
    };

    /**
     * From its first change on, the node itself is watched, including its stamp: after that, a goal downloads one
     * match, and not the whole league.
     */
    const watchNode = (): void => {
      stopNode ??= adapter.subscribe(
        path,
        value => {
          if (!isLive) return;
          current.set(path, value);
          settle();
          watched.set(path, { v: value });
          void keep(key, { v: value });
          onValue(value);
        },
        fail,
      );
      stopStamp?.();
    };

    const start = async (): Promise<void> => {
      const stored = await (watched.get(path) ?? recall(key));
      if (!isLive) return;
      const isKnown = stored !== null && 'v' in stored;
      if (isKnown) {
        watched.set(path, stored);
        onValue(stored.v);
      }
      if (!isLive) return;
      // Without a copy, watching the stamp would save nothing.
      if (!isKnown) return watchNode();
      stopStamp = adapter.subscribe(
        `${path}/ts`,
        stamp => {
          if (!isLive || stopNode) return;
          const holds = stamp === null || stamp === stampOf(stored.v);
          if (holds) {
            current.set(path, stored.v);
            settle();
            // Whoever was told of the failure has to be told that the copy is up to date again.
            if (hasFailed) onValue(stored.v);
          } else {
            current.delete(path);
            watchNode();
          }
          hasFailed = false;
        },
        error => {
          hasFailed = true;
          fail(error);
        },
      );
      if (stopNode) stopStamp();
    };

    void start();
    return () => {
      isLive = false;
      // It was up to date until now, so the next page needn't read it again.
      if (current.has(path)) memory.set(path, { at: now(), v: current.get(path) });
      current.delete(path);
      settle();
      stopStamp?.();
      stopNode?.();
    };
  };

  return { ...adapter, get, subscribeFresh };
};
