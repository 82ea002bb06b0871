import { useEffect, useState } from 'preact/hooks';

const CLOCK_MS = 30_000;

/** The time, near enough to tell which matches can still be picked. */
export const useClock = (): number => {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    const clock = setInterval(() => setNow(Date.now()), CLOCK_MS);
    return () => clearInterval(clock);
  }, []);
  return now;
};
