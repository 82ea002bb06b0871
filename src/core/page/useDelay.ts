import { useEffect, useState } from 'preact/hooks';

/** Whether this much time has passed. */
export const useDelay = (ms: number, isWaiting = true): boolean => {
  const [isOver, setOver] = useState(ms <= 0);
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setTimeout(() => setOver(true), ms);
    return () => clearTimeout(timer);
  }, [isWaiting]);
  return isOver;
};
