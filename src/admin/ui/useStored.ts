import { useEffect, useRef, useState } from 'preact/hooks';
import { expectAnswer, useLostSince, useReconnect } from '../../core/line/line';
import type { OnError, Stop } from '../../domain/base/dbAdapter';
import { isPermissionDenied } from '../../domain/base/isPermissionDenied';

export interface Stored<T> {
  /** Undefined until it is known. */
  value: T | undefined;
  /** Also while there is no line to learn it by. */
  hasFailed: boolean;
  retry(): void;
  /** Runs a write to what is watched. It fails as the write does. */
  change<R>(write: () => Promise<R>): Promise<R>;
}

/**
 * What a desk watches while it writes there itself. The database's client shows a write before it is stored, and a
 * refused one takes itself back. One that gets no answer doesn't: until the line is there again, this shows what
 * was stored before it.
 */
export const useStored = <T>(
  watch: (onValue: (value: T) => void, onError: OnError) => Stop,
): Stored<T> => {
  const [latest, setLatest] = useState<{ value: T }>();
  const [before, setBefore] = useState<{ value: T } | null>(null);
  const [hasFailed, setFailed] = useState(false);
  const [round, setRound] = useState(0);
  const isLost = useLostSince() !== null;
  const stored = useRef<{ value: T }>(undefined);
  const newest = useRef<{ value: T }>(undefined);
  const underWay = useRef(0);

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
        newest.current = { value };
        if (!underWay.current) stored.current = newest.current;
        setLatest(newest.current);
        setFailed(false);
      },
      () => setFailed(true),
    );
    return () => {
      arrive();
      stop();
    };
  }, [round]);
  useReconnect(() => setBefore(null));

  const change: Stored<T>['change'] = async write => {
    underWay.current += 1;
    try {
      const answer = await write();
      stored.current = newest.current;
      setBefore(null);
      return answer;
    } catch (error) {
      if (!isPermissionDenied(error)) setBefore(stored.current ?? null);
      throw error;
    } finally {
      underWay.current -= 1;
    }
  };

  return {
    value: (before ?? latest)?.value,
    hasFailed: hasFailed || (isLost && !latest),
    retry: () => setRound(round + 1),
    change,
  };
};
