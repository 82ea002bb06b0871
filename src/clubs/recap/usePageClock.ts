import { useEffect, useState } from 'preact/hooks';
import { pageNow } from '../../core/pageClock';

const TICK_MS = 30_000;

/** The time, for texts such as "5 min ago"; right again as soon as somebody comes back to the page. */
export const usePageClock = (): number => {
  const [now, setNow] = useState(pageNow);
  useEffect(() => {
    const update = (): void => setNow(pageNow());
    const timer = setInterval(update, TICK_MS);
    document.addEventListener('visibilitychange', update);
    return () => {
      clearInterval(timer);
      document.removeEventListener('visibilitychange', update);
    };
  }, []);
  return now;
};
