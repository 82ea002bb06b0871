import { useEffect, useState } from 'preact/hooks';
import { pageNow } from '../../core/pageClock';

const TICK_MS = 30_000;

/** The time, near enough to tell which rooms are open. */
export const useClock = (): number => {
  const [now, setNow] = useState(pageNow);
  useEffect(() => {
    const timer = setInterval(() => setNow(pageNow()), TICK_MS);
    return () => clearInterval(timer);
  }, []);
  return now;
};
