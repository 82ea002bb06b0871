import type { RefObject } from 'preact';
import { useLayoutEffect } from 'preact/hooks';
import { glide } from '../page/glide';

interface RelativeRect {
  x: number;
  y: number;
  w: number;
  h: number;
}

/** The child's box within the container's scrolled content; null if it is missing or hidden. */
export const relativeRect = (
  container: HTMLElement | null | undefined,
  child: Element | null | undefined,
): RelativeRect | null => {
  if (!container || !child) return null;
  const outer = container.getBoundingClientRect();
  const inner = child.getBoundingClientRect();
  if (!inner.width && !inner.height) return null;
  return {
    x: Math.round(inner.left - outer.left + container.scrollLeft),
    y: Math.round(inner.top - outer.top + container.scrollTop),
    w: Math.round(inner.width),
    h: Math.round(inner.height),
  };
};

const activeItem = (strip: HTMLElement): RelativeRect | null =>
  relativeRect(strip, strip.querySelector('.active'));

const place = (strip: HTMLElement): void => {
  const box = activeItem(strip);
  if (!box) {
    delete strip.dataset.ready;
    return;
  }
  strip.style.setProperty('--ix', `${box.x}px`);
  strip.style.setProperty('--iy', `${box.y}px`);
  strip.style.setProperty('--iw', `${box.w}px`);
  strip.style.setProperty('--ih', `${box.h}px`);
  strip.dataset.ready = '1';
};

const bringIntoView = (strip: HTMLElement): void => {
  const box = activeItem(strip);
  if (!box || strip.scrollWidth <= strip.clientWidth + 1) return;
  const left = Math.max(0, box.x - (strip.clientWidth - box.w) / 2);
  strip.scrollTo({ left, behavior: glide() });
};

/** Calls back at most once per frame; returns the ways to request that and to end it. */
const oncePerFrame = (act: () => void): { ask(): void; end(): void } => {
  if (!globalThis.requestAnimationFrame) return { ask: act, end: () => {} };
  let frame = 0;
  return {
    ask: () => {
      cancelAnimationFrame(frame);
      frame = requestAnimationFrame(act);
    },
    end: () => cancelAnimationFrame(frame),
  };
};

/** Calls back whenever the strip, one of its links or the window changes size. */
const watchLayout = (strip: HTMLElement, changed: () => void): (() => void) => {
  const sizes = globalThis.ResizeObserver && new ResizeObserver(changed);
  const watchSizes = (): void => {
    sizes?.disconnect();
    for (const item of [strip, ...strip.querySelectorAll('a')]) sizes?.observe(item);
  };
  const content =
    globalThis.MutationObserver &&
    new MutationObserver(() => {
      watchSizes();
      changed();
    });
  watchSizes();
  content?.observe(strip, { childList: true, subtree: true });
  window.addEventListener('resize', changed);
  return () => {
    sizes?.disconnect();
    content?.disconnect();
    window.removeEventListener('resize', changed);
  };
};

/** Keeps the box of a strip's active item in custom properties, where its style draws the indicator. */
export const useNavIndicator = (strip: RefObject<HTMLElement | null>, key: string): void => {
  useLayoutEffect(() => {
    const element = strip.current;
    if (!element) return;
    const { ask, end } = oncePerFrame(() => place(element));
    // The observer's first call comes right after the layout, so nothing is laid out twice.
    let isPlaced = false;
    const stop = watchLayout(element, () => {
      if (isPlaced) return ask();
      isPlaced = true;
      place(element);
      bringIntoView(element);
    });
    return () => {
      stop();
      end();
    };
  }, [key]);
};
