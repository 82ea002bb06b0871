import { useEffect, useRef, useState } from 'preact/hooks';
import { useLostSince } from '../../core/line/line';
import type { Services } from '../../core/services';
import type { Stop } from '../../domain/base/dbAdapter';
import type { UserRecord } from '../../domain/people/user';

const PAUSE_MS = 1200;
const MOST_TRIES = 4;
/** Before a kick-off, many people lock their picks at once: the page shows those changes together. */
const TOGETHER_MS = 1000;

/**
 * Everybody's account, as it changes. A watch that fails is restarted a few times, after longer and longer pauses.
 * What `readFirst` reads comes first: on a slow connection, the accounts would keep it waiting.
 */
export const useAccounts = (
  { subscribeAll }: Pick<Services['repo'], 'subscribeAll'>,
  readFirst: () => Promise<void>,
) => {
  const [users, show] = useState<Record<string, UserRecord>>();
  const [hasFailed, setFailed] = useState(false);
  const [round, setRound] = useState(0);
  const isLost = useLostSince() !== null;
  const tries = useRef(0);

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let soon: ReturnType<typeof setTimeout> | undefined;
    let latest: Record<string, UserRecord> | undefined;
    let stop: Stop | undefined;
    let isHere = true;
    const next = (): void => setRound(count => count + 1);
    setFailed(false);
    const start = (): void => {
      if (!isHere) return;
      stop = subscribeAll(
        news => {
          tries.current = 0;
          setFailed(false);
          if (!latest) show(news);
          latest = news;
          soon ??= setTimeout(() => {
            soon = undefined;
            show(latest);
          }, TOGETHER_MS);
        },
        () => {
          tries.current += 1;
          if (tries.current > MOST_TRIES) setFailed(true);
          else timer = setTimeout(next, PAUSE_MS * tries.current);
        },
      );
    };
    void readFirst().then(start);
    return () => {
      isHere = false;
      clearTimeout(timer);
      clearTimeout(soon);
      stop?.();
    };
  }, [round]);

  const retry = (): void => {
    tries.current = 0;
    setRound(round + 1);
  };
  return { users, hasFailed: hasFailed || (isLost && !users), retry };
};
