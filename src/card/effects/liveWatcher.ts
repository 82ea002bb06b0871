import './liveWatcher.css';

/** "0" while the element is off the screen, absent while it is on it. */
const LIVE_ATTR = 'data-live';
const MARGIN = '160px 0px';

export interface LiveWatcher {
  /** Marks the element while it is off the screen; answers a function that stops. */
  watch(element: unknown): () => void;
}

const doNothing = (): void => {};

/** One observer serves every element. A browser without observers never pauses anything. */
export const createLiveWatcher = (
  Observer: typeof IntersectionObserver | undefined | null = globalThis.IntersectionObserver,
): LiveWatcher => {
  const watched = new Set<Element>();
  let observer: IntersectionObserver | undefined;

  const report: IntersectionObserverCallback = entries => {
    for (const { target, isIntersecting } of entries) {
      if (!watched.has(target)) continue;
      if (isIntersecting) target.removeAttribute(LIVE_ATTR);
      else target.setAttribute(LIVE_ATTR, '0');
    }
  };

  return {
    watch(element) {
      if (!Observer || typeof Element === 'undefined' || !(element instanceof Element)) {
        return doNothing;
      }
      try {
        observer ??= new Observer(report, { rootMargin: MARGIN });
        watched.add(element);
        observer.observe(element);
      } catch {
        watched.delete(element);
        return doNothing;
      }
      return () => {
        watched.delete(element);
        observer?.unobserve(element);
        element.removeAttribute(LIVE_ATTR);
      };
    },
  };
};

export const liveWatcher = createLiveWatcher();

export const watchLive = (element: unknown): (() => void) => liveWatcher.watch(element);
