import { useCallback, useEffect, useLayoutEffect, useState } from 'preact/hooks';
import type { Stop } from '../../domain/base/dbAdapter';
import { lostReads, onRecovery } from '../line/lostReads';

export interface Loaded<T> {
  /** Undefined until it has loaded. It stays while it is read again, even if that fails. */
  value: T | undefined;
  /** Why the last attempt failed. */
  error: unknown;
  isLoading: boolean;
  /** Something got lost on the way, so nobody can say "there are none" yet. */
  isPartial: boolean;
  /** Reads it again. */
  reload(): void;
  /** Puts another value in its place. */
  set(value: T): void;
}

interface Outcome<T> {
  value?: T;
  error?: unknown;
  /** How many reads were lost in the meantime. */
  lost: number;
}

/** Loads, and loads again as soon as that makes sense, until nothing gets lost on the way. */
const loadWhole = <T>(load: () => Promise<T>, tell: (outcome: Outcome<T>) => void): Stop => {
  let isAwaited = true;
  let isRunning = false;
  // The line may be back before it is clear that the request was lost with it.
  let isBack = false;
  const ask = async (): Promise<void> => {
    isRunning = true;
    isBack = false;
    const before = lostReads();
    const outcome: Outcome<T> = { lost: 0 };
    try {
      outcome.value = await load();
    } catch (error) {
      outcome.error = error;
    }
    isRunning = false;
    if (!isAwaited) return;
    outcome.lost = lostReads() - before;
    const hasFailed = outcome.error !== undefined;
    if (!(hasFailed && isBack)) tell(outcome);
    if (!hasFailed && !outcome.lost) stopListening();
    else if (isBack) void ask();
  };
  const stopListening = onRecovery(() => {
    if (isRunning) isBack = true;
    else void ask();
  });
  void ask();
  return () => {
    isAwaited = false;
    stopListening();
  };
};

interface Held<T> extends Outcome<T> {
  keys: readonly unknown[];
  /** The attempt that this came from. */
  round: number;
}

const isSame = (a: readonly unknown[], b: readonly unknown[]): boolean =>
  a.length === b.length && a.every((key, place) => Object.is(key, b[place]));

/**
 * What a screen loads for these keys: once they change, older values and late answers no longer count. What was
 * lost with the line is loaded once the line is back. Without a loader, it waits.
 */
export const useLoaded = <T>(
  load: (() => Promise<T>) | '' | false | null | undefined,
  keys: readonly unknown[],
): Loaded<T> => {
  const [held, hold] = useState<Held<T>>({ keys, round: -1, lost: 0 });
  const [round, setRound] = useState(0);
  const isWanted = Boolean(load);
  const current = isSame(held.keys, keys) ? held : undefined;

  useLayoutEffect(() => {
    if (!load) return;
    return loadWhole(load, outcome =>
      hold(last => {
        const known = isSame(last.keys, keys) && last.value !== undefined ? last : undefined;
        // A value that is shown isn't replaced by one with more missing.
        const isWorse = known && (outcome.error !== undefined || outcome.lost > known.lost);
        return { ...(isWorse ? { ...known, error: outcome.error } : outcome), keys, round };
      }),
    );
  }, [...keys, round, isWanted]);

  const reload = useCallback(() => setRound(count => count + 1), []);
  return {
    value: current?.value,
    error: current?.error,
    isLoading: isWanted && current?.round !== round,
    isPartial: Boolean(current?.lost),
    reload,
    set: value => hold({ keys, round, value, lost: current?.lost ?? 0 }),
  };
};

const NOTHING = {};

/**
 * Loads values by key, each once, as the list of wanted keys grows. Values are forgotten when `source`
 * changes: the record that says which ones there are.
 */
export const useLoadedByKey = <T>(
  source: unknown,
  wanted: readonly string[],
  load: (keys: string[]) => Promise<Readonly<Record<string, T>>>,
): Readonly<Record<string, T>> => {
  const [held, setHeld] = useState<{ source: unknown; values: Readonly<Record<string, T>> }>();
  const values = held && held.source === source ? held.values : NOTHING;
  useEffect(() => {
    let missing = wanted.filter(key => !Object.hasOwn(values, key));
    if (!missing.length) return;
    return loadWhole(
      async (): Promise<Readonly<Record<string, T>>> => (missing.length ? load(missing) : {}),
      ({ value, lost }) => {
        if (!value) return;
        // Values that don't exist are kept as undefined, and not loaded again. Lost ones may still come.
        const known = lost ? missing.filter(key => value[key] != null) : missing;
        missing = missing.filter(key => !known.includes(key));
        const added = Object.fromEntries(known.map(key => [key, value[key]])) as Record<string, T>;
        setHeld(last => ({
          source,
          values: { ...(last && last.source === source ? last.values : NOTHING), ...added },
        }));
      },
    );
  }, [source, wanted.join()]);
  return values;
};
