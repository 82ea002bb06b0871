import { useLayoutEffect, useState } from 'preact/hooks';
import { afterPaint } from '../../../../core/loading/afterPaint';

export interface Size {
  width: number;
  height: number;
}

/**
 * An element's inner size as it changes; null until it has one. What depends on it is drawn one frame after the rest:
 * a slow phone would take too long over both.
 */
export const useSize = (find: () => HTMLElement | null): Size | null => {
  const [size, setSize] = useState<Size | null>(null);
  useLayoutEffect(() => {
    const element = find();
    if (!element) return;
    const measure = (): void => {
      const { clientWidth: width, clientHeight: height } = element;
      if (!width || !height) return;
      setSize(old => (old?.width === width && old.height === height ? old : { width, height }));
    };
    let watcher: ResizeObserver | undefined;
    let isGone = false;
    afterPaint(() => {
      if (isGone) return;
      watcher = new ResizeObserver(measure);
      watcher.observe(element);
    });
    return () => {
      isGone = true;
      watcher?.disconnect();
    };
  }, []);
  return size;
};
