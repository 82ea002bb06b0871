import { useLayoutEffect, useRef } from 'preact/hooks';
import { type FocusMark, findMarked, markOf } from './focusMark';

/** How long a page may take until it is as it was. */
const PATIENCE_MS = 10_000;
/** Somebody who does one of these is choosing a new place. */
const DEEDS = ['wheel', 'touchstart', 'pointerdown', 'keydown'] as const;

/** Where somebody was on a page. */
interface Place {
  top: number;
  focus?: FocusMark | null;
}

const thePage = (): HTMLElement => document.getElementById('page')!;

/** Scrolls back towards a place, as far as the page reaches yet, until it is there and nothing is loading. */
const leadBackTo = ({ top, focus }: Place): (() => void) => {
  const page = thePage();
  let wanted = focus;
  const goOn = (): void => {
    window.scrollTo(0, top);
    const control = wanted && findMarked(page, wanted);
    if (control) {
      control.focus({ preventScroll: true });
      wanted = null;
    }
    const isThere = !wanted && Math.abs(window.scrollY - top) <= 1;
    if (isThere && !page.querySelector('[aria-busy="true"]')) stop();
  };
  const growth = new MutationObserver(goOn);
  const timer = setTimeout(() => stop(), PATIENCE_MS);
  const stop = (): void => {
    growth.disconnect();
    clearTimeout(timer);
    for (const deed of DEEDS) window.removeEventListener(deed, stop, true);
  };
  growth.observe(page, { childList: true, subtree: true });
  for (const deed of DEEDS) window.addEventListener(deed, stop, { capture: true, passive: true });
  goOn();
  return stop;
};

/**
 * A new page begins at its top; Back and Forward return to where the person was, and the keyboard to the link
 * that was left. The browser can't do so by itself, since the page is not there yet when it tries.
 */
export const useScrollMemory = (key: string): void => {
  const places = useRef(new Map<number, Place>());
  const visits = useRef(0);
  const current = useRef(0);
  const isFirst = useRef(true);

  useLayoutEffect(() => {
    history.scrollRestoration = 'manual';
    const remember = (news: Partial<Place>): void => {
      places.current.set(current.current, {
        top: 0,
        ...places.current.get(current.current),
        ...news,
      });
    };
    const onScroll = (): void => remember({ top: window.scrollY });
    const onFocus = ({ target }: FocusEvent): void => {
      const page = thePage();
      if (target !== page && page.contains(target as Node)) {
        remember({ focus: markOf(page, target as Element) });
      }
    };
    window.addEventListener('scroll', onScroll, { passive: true });
    // Browsers report a scroll with the next frame, and a link may be followed before that.
    window.addEventListener('click', onScroll, true);
    document.addEventListener('focusin', onFocus);
    return () => {
      window.removeEventListener('scroll', onScroll);
      window.removeEventListener('click', onScroll, true);
      document.removeEventListener('focusin', onFocus);
    };
  }, []);

  useLayoutEffect(() => {
    const { visit } = (history.state ?? {}) as { visit?: number };
    // The same visit again means that the page was rebuilt.
    const place = visit === current.current ? undefined : places.current.get(visit ?? 0);
    if (visit === undefined) {
      visits.current += 1;
      history.replaceState({ ...history.state, visit: visits.current }, '');
      current.current = visits.current;
    } else {
      visits.current = Math.max(visits.current, visit);
      current.current = visit;
    }
    // After a link, the keyboard and screen readers go on in the new page.
    if (!isFirst.current) {
      thePage().focus({ preventScroll: true });
      if (place) return leadBackTo(place);
      window.scrollTo(0, 0);
      return;
    }
    isFirst.current = false;
    // The first page has not been laid out yet: scrolling now would mean doing so twice.
    const frame = requestAnimationFrame(() => window.scrollTo(0, 0));
    return () => cancelAnimationFrame(frame);
  }, [key]);
};
