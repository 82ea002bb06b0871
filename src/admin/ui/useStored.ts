import { useEffect, useState } from 'preact/hooks';
import { expectAnswer, useLostSince } from '../../core/line/line';
import type { OnError, Stop } from '../../domain/base/dbAdapter';

export interface Stored<T> {
  /** Undefined until it is known. */
  value: T | undefined;
  /** Also true while there is no connection to load it. */
  hasFailed: boolean;
  retry(): void;
}

/** A stored value as it changes, for a page that also changes it. */
export const useStored = <T>(
  watch: (onValue: (value: T) => void, onError: OnError) => Stop,
): Stored<T> => {
  const [latest, setLatest] = useState<{ value: T }>();
  const [hasFailed, setFailed] = useState(false);
  const [round, setRound] = useState(0);
  const isLost = useLostSince() !== null;

  useEffect(() => {
    setFailed(false);
    let arrive = (): void => {};
    void expectAnswer(
      new Promise<void>(done => {
        arrive = done;
      }),
    );
    const stop = watch(
      value => {
        arrive();
        setLatest({ value });
        setFailed(false);
      },
      () => setFailed(true),
    );
    return () => {
      arrive();
      stop();
    };
  }, [round]);

  return {
    value: latest?.value,
    hasFailed: hasFailed || (isLost && !latest),
    retry: () => setRound(round + 1),
  };
};
