import { useRef } from 'preact/hooks';
import { useReconnect } from '../../core/line/line';
import type { Loaded } from '../../core/page/useLoaded';

/**
 * Reads again once the line is back: a change that got no answer has arrived by then. What can't be read stays
 * as it was, and so does what is newer.
 */
export const useArrivals = <T>(loaded: Loaded<T>, load: () => Promise<T>): void => {
  const latest = useRef(loaded);
  latest.current = loaded;
  useReconnect(() => {
    const { value: known } = latest.current;
    load().then(
      value => {
        if (latest.current.value === known) latest.current.set(value);
      },
      () => {},
    );
  });
};
