import type { RefObject } from 'preact';
import { useLayoutEffect, useState } from 'preact/hooks';

/** An element's width in pixels, as it changes; `guess` until there is one. */
export const useWidth = (element: RefObject<HTMLElement | null>, guess: number): number => {
  const [width, setWidth] = useState(guess);
  useLayoutEffect(() => {
    const box = element.current;
    if (!box) return;
    const measure = (): void => setWidth(box.clientWidth || guess);
    measure();
    if (typeof ResizeObserver === 'undefined') return;
    const sizes = new ResizeObserver(measure);
    sizes.observe(box);
    return () => sizes.disconnect();
  }, []);
  return width;
};
