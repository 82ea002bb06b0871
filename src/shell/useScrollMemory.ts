import { useLayoutEffect, useRef } from 'preact/hooks';

/** How long a page may take to grow back to the height it had. */
const PATIENCE_MS = 1000;

/**
 * A new page begins at its top; Back and Forward return to where the person was. The browser can't do
 * that by itself, since the page is not there yet when it tries.
 */
export const useScrollMemory = (key: string): void => {
  const places = useRef(new Map<number, number>());
  const visits = useRef(0);
  const current = useRef(0);

  useLayoutEffect(() => {
    history.scrollRestoration = 'manual';
    const remember = (): void => {
      places.current.set(current.current, window.scrollY);
    };
    window.addEventListener('scroll', remember, { passive: true });
    return () => window.removeEventListener('scroll', remember);
  }, []);

  useLayoutEffect(() => {
    const { visit } = (history.state ?? {}) as { visit?: number };
    // The same visit again means that the page was built afresh.
    const place = visit === current.current ? 0 : places.current.get(visit ?? 0);
    if (visit === undefined) {
      visits.current += 1;
      history.replaceState({ ...history.state, visit: visits.current }, '');
      current.current = visits.current;
    } else {
      visits.current = Math.max(visits.current, visit);
      current.current = visit;
    }
    const wanted = place ?? 0;
    const until = Date.now() + PATIENCE_MS;
    let frame = 0;
    const scroll = (): void => {
      window.scrollTo(0, wanted);
      if (window.scrollY < wanted - 1 && Date.now() < until) frame = requestAnimationFrame(scroll);
    };
    // The first page has not been laid out yet: asking now would do that twice.
    if (wanted || visits.current > 1) scroll();
    else frame = requestAnimationFrame(scroll);
    return () => cancelAnimationFrame(frame);
  }, [key]);
};
