import { useEffect, useRef, useState } from 'preact/hooks';
import type { Predictions } from '../../domain/people/user';

/** The scene of a lock, and a look at its stamp. */
const MOMENT_MS = 4000;

/** Whether a lock is on its way to the server, or has its moment on the screen. */
const useIsLocking = (picks: Predictions | undefined): boolean => {
  const isSending = Object.values(picks ?? {}).some(pick => pick.isSending);
  const [isLocking, setLocking] = useState(false);
  useEffect(() => {
    if (isSending) setLocking(true);
    const timer = isSending ? undefined : setTimeout(() => setLocking(false), MOMENT_MS);
    return () => clearTimeout(timer);
  }, [isSending]);
  return isSending || isLocking;
};

/** What the list is made of. It stands still during a lock: a match that kicks off meanwhile stays under the thumb. */
export const useStillDuringLocks = <T>(value: T, picks: Predictions | undefined): T => {
  const still = useRef(value);
  if (!useIsLocking(picks)) still.current = value;
  return still.current;
};
