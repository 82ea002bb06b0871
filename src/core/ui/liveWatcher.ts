/** "0" while the element is off the screen, absent while it is on it. */
const LIVE_ATTR = 'data-live';
const LIVE_MARGIN = '160px 0px';

/** Called when the element comes near the screen or leaves it. */
export type OnNear = (isNear: boolean, place: DOMRectReadOnly) => void;

interface LiveWatcher {
  /**
   * Calls `onNear` when an element comes as close to the screen as `margin`, and when it leaves; without `onNear`,
   * it marks elements that are off the screen. If the browser can't tell, all are near. Returns the way to stop.
   */
  watch(element: unknown, onNear?: OnNear, margin?: string): () => void;
}

const markLive =
  (element: Element): OnNear =>
  isNear => {
    if (isNear) element.removeAttribute(LIVE_ATTR);
    else element.setAttribute(LIVE_ATTR, '0');
  };

interface Range {
  observer: IntersectionObserver;
  watched: Map<Element, OnNear>;
}

/** All elements with the same margin share one observer. */
export const createLiveWatcher = (
  Observer: typeof IntersectionObserver | undefined | null = globalThis.IntersectionObserver,
): LiveWatcher => {
  const ranges = new Map<string, Range>();

  const rangeOf = (Type: typeof IntersectionObserver, margin: string): Range => {
    const known = ranges.get(margin);
    if (known) return known;
    const watched: Range['watched'] = new Map();
    const report: IntersectionObserverCallback = entries => {
      for (const { target, isIntersecting, boundingClientRect } of entries) {
        watched.get(target)?.(isIntersecting, boundingClientRect);
      }
    };
    const range = { observer: new Type(report, { rootMargin: margin }), watched };
    ranges.set(margin, range);
    return range;
  };

  return {
    watch(element, onNear, margin = LIVE_MARGIN) {
      if (typeof Element === 'undefined' || !(element instanceof Element)) return () => {};
      try {
        const { observer, watched } = rangeOf(Observer!, margin);
        watched.set(element, onNear ?? markLive(element));
        observer.observe(element);
        return () => {
          watched.delete(element);
          observer.unobserve(element);
          if (!onNear) element.removeAttribute(LIVE_ATTR);
        };
      } catch {
        onNear?.(true, element.getBoundingClientRect());
        return () => {};
      }
    },
  };
};

export const liveWatcher = createLiveWatcher();

export const watchLive = (element: unknown): (() => void) => liveWatcher.watch(element);
