import { useCallback, useLayoutEffect, useState } from 'preact/hooks';

type Loaded<T> = { state: 'loading' | 'failed' } | { state: 'ready'; value: T };

/** What a loader brings, once `wanted`; and how to try again after a failure. */
export const useLoadWithRetry = <T>(
  load: () => Promise<T>,
  wanted: boolean,
): [loaded: Loaded<T>, retry: () => void] => {
  const [loaded, show] = useState<Loaded<T>>({ state: 'loading' });
  const [tries, setTries] = useState(0);
  useLayoutEffect(() => {
    if (!wanted || loaded.state === 'ready') return;
    let alive = true;
    load().then(
      value => alive && show({ state: 'ready', value }),
      () => alive && show({ state: 'failed' }),
    );
    return () => {
      alive = false;
    };
  }, [wanted, tries]);
  const retry = useCallback(() => {
    show({ state: 'loading' });
    setTries(count => count + 1);
  }, []);
  return [loaded, retry];
};
