import type { RefObject } from 'preact';
import { useLayoutEffect, useState } from 'preact/hooks';
import { REFERENCE_STAGE } from '../spots';
import type { Size } from './camera';

const differs = (a: Size, b: Size): boolean =>
  Math.abs(a.width - b.width) >= 1 || Math.abs(a.height - b.height) >= 1;

/** The size of a box in px, as it is now; less than a pixel changes nothing. */
export const useSize = (box: RefObject<HTMLElement | null>): Size => {
  const [size, setSize] = useState<Size>(REFERENCE_STAGE);
  useLayoutEffect(() => {
    const element = box.current;
    if (!element) return;
    const measure = () => {
      const { clientWidth: width, clientHeight: height } = element;
      if (width > 0) setSize(old => (differs(old, { width, height }) ? { width, height } : old));
    };
    measure();
    if (typeof ResizeObserver === 'undefined') return;
    const observer = new ResizeObserver(measure);
    observer.observe(element);
    return () => observer.disconnect();
  }, [box]);
  return size;
};
