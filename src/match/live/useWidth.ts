import type { RefObject } from 'preact';
import { useLayoutEffect, useState } from 'preact/hooks';

/** An element's width in pixels, as it changes; `guess` until there is one. */
export const useWidth = (element: RefObject<HTMLElement | null>, guess: number): number => {
  const [width, setWidth] = useState(guess);
  useLayoutEffect(() => {
    const box = element.current;
    if (!box) return;
    // Its first call comes right after the frame's own layout, and before the frame is painted.
    const sizes = new ResizeObserver(() => setWidth(box.clientWidth || guess));
    sizes.observe(box);
    return () => sizes.disconnect();
  }, []);
  return width;
};
