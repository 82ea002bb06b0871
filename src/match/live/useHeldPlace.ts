import type { RefObject } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';

/** Most browsers do it themselves; Safari lets the page jump. */
const needsHelp = (): boolean => globalThis.CSS?.supports?.('overflow-anchor', 'auto') === false;

/** Keeps what is being read in a list where it is, while new entries come in above it. */
export const useHeldPlace = (list: RefObject<HTMLElement | null>, entries: unknown): void => {
  const read = useRef<{ entry: Element; top: number } | null>(null);
  const drawn = useRef<unknown>(null);
  if (drawn.current !== entries && needsHelp()) {
    const inView = [...(list.current?.children ?? [])].find(
      entry => entry.getBoundingClientRect().top >= 0,
    );
    read.current = inView ? { entry: inView, top: inView.getBoundingClientRect().top } : null;
  }
  useLayoutEffect(() => {
    drawn.current = entries;
    const held = read.current;
    read.current = null;
    if (!held?.entry.isConnected || scrollY <= 0 || held.top > innerHeight) return;
    scrollBy(0, held.entry.getBoundingClientRect().top - held.top);
  }, [entries]);
};
