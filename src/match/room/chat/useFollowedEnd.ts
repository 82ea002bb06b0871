import type { RefObject } from 'preact';
import { useEffect, useLayoutEffect, useRef } from 'preact/hooks';

/** Whoever is this near to the end, in px, reads what comes. */
const NEAR = 80;

/**
 * Keeps the end of a list in view while it grows, but not from somebody who reads further up. Their own
 * message always brings them to the end. Answers what has to hear of each scroll.
 */
export const useFollowedEnd = (
  box: RefObject<HTMLElement | null>,
  newest: string | undefined,
  isOwn: boolean,
): (() => void) => {
  const isAtEnd = useRef(true);
  const toEnd = (): void => {
    const list = box.current;
    // What can be done about a message stays under the finger.
    if (list?.querySelector('[aria-expanded=true]') && !isOwn) return;
    if (list && isAtEnd.current) list.scrollTop = list.scrollHeight;
  };
  useLayoutEffect(() => {
    if (isOwn) isAtEnd.current = true;
    toEnd();
  }, [newest]);
  // A keyboard opens, another tab gives way: the end stays in view.
  useEffect(() => {
    if (!globalThis.ResizeObserver) return;
    const watcher = new ResizeObserver(toEnd);
    watcher.observe(box.current!);
    return () => watcher.disconnect();
  }, []);
  return () => {
    // A list that has just gone may still report its last movement.
    if (!box.current) return;
    const { scrollHeight, scrollTop, clientHeight } = box.current;
    if (clientHeight) isAtEnd.current = scrollHeight - scrollTop - clientHeight < NEAR;
  };
};
