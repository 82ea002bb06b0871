import { useEffect, useState } from 'preact/hooks';
import { pageNow } from '../core/pageClock';

const CLOCK_MS = 30_000;

/** The time, near enough to tell which matches can still be picked. */
export const useClock = (): number => {
  const [now, setNow] = useState(pageNow);
  useEffect(() => {
    const clock = setInterval(() => setNow(pageNow()), CLOCK_MS);
    return () => clearInterval(clock);
  }, []);
  return now;
};
