import { useEffect, useState } from 'preact/hooks';

/**
 * Loads a value once, as soon as it is wanted, and keeps it for the life of the screen. A failure leaves
 * it unknown. The second part sets it anew.
 */
export const useLoaded = <T>(
  isWanted: boolean,
  load: () => Promise<T>,
): [value: T | undefined, set: (value: T) => void] => {
  const [value, setValue] = useState<T>();
  const isDue = isWanted && value === undefined;
  useEffect(() => {
    if (!isDue) return;
    let isCurrent = true;
    load().then(
      loaded => isCurrent && setValue(() => loaded),
      () => {},
    );
    return () => {
      isCurrent = false;
    };
  }, [isDue]);
  return [value, loaded => setValue(() => loaded)];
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
