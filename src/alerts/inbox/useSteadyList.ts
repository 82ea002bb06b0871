import type { RefObject } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';

const topOf = (row: Element | null | undefined): number => row?.getBoundingClientRect().top ?? 0;

/** Whatever comes in on top of the list, the rows that somebody is reading stay where they are. */
export const useSteadyList = (newest: unknown): RefObject<HTMLOListElement | null> => {
  const list = useRef<HTMLOListElement>(null);
  // The old picture still stands while the new one is being drawn.
  const first = list.current?.firstElementChild;
  const before = topOf(first);
  useLayoutEffect(() => {
    if (first?.isConnected) scrollBy({ top: topOf(first) - before, behavior: 'instant' });
  }, [newest]);
  return list;
};
