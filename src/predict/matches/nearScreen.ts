type OnNear = (isNear: boolean, height: number) => void;

/** Two screens to either side: a quick thumb doesn't outrun it. */
const MARGIN = '200% 0px';

const watched = new Map<Element, { isNear: boolean; onNear: OnNear }>();
let observer: IntersectionObserver | undefined;

/** What has changed and was not told yet. One is told a frame, so that no frame takes long. */
const waiting = new Map<Element, IntersectionObserverEntry>();
let isTelling = false;

const tellNext = (): void => {
  const [next] = waiting;
  isTelling = next !== undefined;
  if (!next) return;
  requestAnimationFrame(tellNext);
  const [element, { isIntersecting, boundingClientRect }] = next;
  waiting.delete(element);
  const place = watched.get(element);
  if (!place) return;
  place.isNear = isIntersecting;
  place.onNear(isIntersecting, boundingClientRect.height);
};

/** From the middle of the screen. */
const distance = ({ boundingClientRect: { top, bottom } }: IntersectionObserverEntry): number =>
  Math.abs(top + bottom - window.innerHeight);

const report: IntersectionObserverCallback = entries => {
  for (const { target } of entries) waiting.delete(target);
  const changed = entries.filter(
    ({ target, isIntersecting }) => watched.get(target)?.isNear !== isIntersecting,
  );
  changed.sort((a, b) => distance(a) - distance(b));
  for (const entry of changed) waiting.set(entry.target, entry);
  if (isTelling || !waiting.size) return;
  isTelling = true;
  requestAnimationFrame(tellNext);
};

/**
 * Tells when an element comes near the screen or leaves it, with its height; `isNear` is where it begins.
 * One observer serves them all. Where there is none, everything is near.
 */
export const watchNear = (element: Element, onNear: OnNear, isNear = false): (() => void) => {
  if (typeof IntersectionObserver === 'undefined') {
    onNear(true, 0);
    return () => {};
  }
  observer ??= new IntersectionObserver(report, { rootMargin: MARGIN });
  watched.set(element, { isNear, onNear });
  observer.observe(element);
  return () => {
    watched.delete(element);
    waiting.delete(element);
    observer?.unobserve(element);
  };
};
