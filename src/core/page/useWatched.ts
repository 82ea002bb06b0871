import { useLayoutEffect, useState } from 'preact/hooks';
import type { OnError, Stop } from '../../domain/base/dbAdapter';

interface Watched<T> {
  /** The newest value; undefined until the first one has arrived. */
  value: T | undefined;
  /** It can't be watched at the moment. The last value stays. */
  hasFailed: boolean;
}

/** A value that a service keeps up to date, for as long as it is shown. Without a watch, it waits. */
export const useWatched = <T>(
  watch: ((onValue: (value: T) => void, onError: OnError) => Stop) | false | null | undefined,
  keys: readonly unknown[],
): Watched<T> => {
  const [watched, setWatched] = useState<Watched<T>>({ value: undefined, hasFailed: false });
  const isWanted = Boolean(watch);
  // This sends the request before the page is painted, along with all others.
  useLayoutEffect(
    () =>
      watch
        ? watch(
            value => setWatched({ value, hasFailed: false }),
            () => setWatched(({ value }) => ({ value, hasFailed: true })),
          )
        : undefined,
    [isWanted, ...keys],
  );
  return watched;
};
