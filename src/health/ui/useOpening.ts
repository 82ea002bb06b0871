import { useEffect, useState } from 'preact/hooks';
import { pageNow } from '../../core/page/pageClock';
import { HOUR_MS } from '../../domain/base/time';

/**
 * A key for what a page reads when it opens. The server reports every hour: for somebody who comes back later than
 * that, the page opens afresh, rather than say that all is well because it was last night.
 */
export const useOpening = (): number => {
  const [openedAt, open] = useState(pageNow);
  useEffect(() => {
    const onReturn = (): void => {
      if (!document.hidden && pageNow() - openedAt > HOUR_MS) open(pageNow());
    };
    document.addEventListener('visibilitychange', onReturn);
    window.addEventListener('focus', onReturn);
    return () => {
      document.removeEventListener('visibilitychange', onReturn);
      window.removeEventListener('focus', onReturn);
    };
  }, [openedAt]);
  return openedAt;
};
