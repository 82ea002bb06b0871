import type { RefObject } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { REACTION_MS } from './strayTap';

/** For a part in which other things lie with each new `layout`: at first, nothing in it can be pressed. */
export const useRest = <E extends HTMLElement>(layout?: unknown): RefObject<E | null> => {
  const part = useRef<E>(null);
  useLayoutEffect(() => {
    part.current?.animate({ pointerEvents: ['none', 'none'] }, REACTION_MS);
  }, [layout]);
  return part;
};
