import { useEffect, useState } from 'preact/hooks';
import { pageNow } from '../core/pageClock';

const LOOK_MS = 1000;
const STEP_MS = 30_000;

/**
 * The time, near enough to tell which matches can still be picked. It jumps as soon as the server's time is
 * known, or the device has woken up.
 */
export const useClock = (): number => {
  const [now, setNow] = useState(pageNow);
  useEffect(() => {
    const look = (): void =>
      setNow(shown => (Math.abs(pageNow() - shown) < STEP_MS ? shown : pageNow()));
    const clock = setInterval(look, LOOK_MS);
    return () => clearInterval(clock);
  }, []);
  return now;
};
