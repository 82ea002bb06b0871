import type { RefObject } from 'preact';
import { useEffect, useLayoutEffect, useRef } from 'preact/hooks';

/** Somebody this near to the end, in px, is reading what comes in. */
const NEAR = 80;

/**
 * Keeps the end of a list in view while it grows, unless somebody is reading further up. Their own message
 * always brings them to the end. Answers the handler to call on each scroll.
 */
export const useFollowedEnd = (
  box: RefObject<HTMLElement | null>,
  newest: string | undefined,
  isOwn: boolean,
): (() => void) => {
  const isAtEnd = useRef(true);
  const toEnd = (): void => {
    const list = box.current;
    // The open buttons of a message stay under the finger.
    if (list?.querySelector('[aria-expanded=true]') && !isOwn) return;
    if (list && isAtEnd.current) list.scrollTop = list.scrollHeight;
  };
  useLayoutEffect(() => {
    if (isOwn) isAtEnd.current = true;
    toEnd();
  }, [newest]);
  // When a keyboard opens, or another tab closes, the end stays in view.
  useEffect(() => {
    if (!globalThis.ResizeObserver) return;
    const watcher = new ResizeObserver(toEnd);
    watcher.observe(box.current!);
    return () => watcher.disconnect();
  }, []);
  return () => {
    // A list that has just gone may still report its last scroll.
    if (!box.current) return;
    const { scrollHeight, scrollTop, clientHeight } = box.current;
    if (clientHeight) isAtEnd.current = scrollHeight - scrollTop - clientHeight < NEAR;
  };
};
