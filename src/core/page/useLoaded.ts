import { useCallback, useEffect, useLayoutEffect, useState } from 'preact/hooks';
import { onReconnect } from '../line/line';

export interface Loaded<T> {
  /** Undefined until it is there. It stays while it is read anew, also when that fails. */
  value: T | undefined;
  /** Why the last try failed. */
  error: unknown;
  isLoading: boolean;
  /** Reads it anew. */
  reload(): void;
  /** Puts another value in its place. */
  set(value: T): void;
}

interface Held<T> {
  keys: readonly unknown[];
  /** The reading that this came from. */
  round: number;
  value?: T;
  error?: unknown;
}

const isSame = (a: readonly unknown[], b: readonly unknown[]): boolean =>
  a.length === b.length && a.every((key, place) => Object.is(key, b[place]));

/**
 * What a screen loads for these keys: once they change, older values and answers that come late count no
 * more. Without a loader it waits.
 */
export const useLoaded = <T>(
  load: (() => Promise<T>) | '' | false | null | undefined,
  keys: readonly unknown[],
): Loaded<T> => {
  const [held, hold] = useState<Held<T>>({ keys, round: -1 });
  const [round, setRound] = useState(0);
  const isWanted = Boolean(load);
  const current = isSame(held.keys, keys) ? held : undefined;

  useLayoutEffect(() => {
    if (!load) return;
    let isAwaited = true;
    // The line may be back before it is known that the question was lost with it.
    let isBack = false;
    const stopListening = onReconnect(() => {
      isBack = true;
    });
    load().then(
      value => isAwaited && hold({ keys, round, value }),
      error => {
        if (!isAwaited) return;
        if (isBack) return setRound(round + 1);
        hold(last => ({
          keys,
          round,
          error,
          value: isSame(last.keys, keys) ? last.value : undefined,
        }));
      },
    );
    return () => {
      isAwaited = false;
      stopListening();
    };
  }, [...keys, round, isWanted]);

  const reload = useCallback(() => setRound(count => count + 1), []);
  // What failed for want of a line is there soon after the line is.
  const hasFailed = current?.error !== undefined;
  useEffect(() => (hasFailed ? onReconnect(reload) : undefined), [hasFailed]);

  return {
    value: current?.value,
    error: current?.error,
    isLoading: isWanted && current?.round !== round,
    reload,
    set: value => hold({ keys, round, value }),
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
    const missing = wanted.filter(key => !Object.hasOwn(values, key));
    if (!missing.length) return;
    let isCurrent = true;
    load(missing).then(
      loaded => {
        // What could not be had is kept as undefined, and not asked for again.
        const added = Object.fromEntries(missing.map(key => [key, loaded[key]]));
        if (isCurrent) setHeld({ source, values: { ...values, ...added } as Record<string, T> });
      },
      () => {},
    );
    return () => {
      isCurrent = false;
    };
  }, [source, wanted.join()]);
  return values;
};
