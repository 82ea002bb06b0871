import type { RefObject } from 'preact';
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { pageNow } from '../../core/page/pageClock';

const topOf = (row: Element | null | undefined): number => row?.getBoundingClientRect().top ?? 0;

/** When something new comes in at the top of the list, the rows that somebody is reading stay where they are. */
export const useSteadyList = (newest?: {
  id: string;
  ts: number;
}): RefObject<HTMLOListElement | null> => {
  const list = useRef<HTMLOListElement>(null);
  const [openedAt] = useState(pageNow);
  // While the new list is being drawn, the page still has the old one.
  const first = list.current?.firstElementChild;
  const before = topOf(first);
  useLayoutEffect(() => {
    // Older alerts may arrive late, while the page is still opening: they must not scroll its head away.
    const isNews = newest !== undefined && newest.ts > openedAt;
    if (isNews && first?.isConnected) scrollBy({ top: topOf(first) - before, behavior: 'instant' });
  }, [newest?.id]);
  return list;
};
