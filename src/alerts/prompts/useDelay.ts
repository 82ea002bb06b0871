import { useEffect, useState } from 'preact/hooks';

/** Nobody is asked anything in the first seconds. */
const FIRST_SECONDS_MS = 4000;

export const useDelay = (ms = FIRST_SECONDS_MS): boolean => {
  const [isOver, setOver] = useState(ms <= 0);
  useEffect(() => {
    const timer = setTimeout(() => setOver(true), ms);
    return () => clearTimeout(timer);
  }, []);
  return isOver;
};
