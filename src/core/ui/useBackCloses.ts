import { useEffect, useRef } from 'preact/hooks';

/**
 * An open window stands on an entry of its own in the browser's history, so that "Back" leaves the window
 * and not the page behind it. The entry has the page's address and the window's number.
 */

/** Time for a link inside the window to lead on: its entry then stays behind, and is stepped over later. */
const LEAVE_MS = 30;
/** A window that is still there after this time asked first, or stays: it gets its entry back. */
const CLOSE_MS = 500;

/** Open windows by number; later ones lie over earlier ones. */
const open = new Map<number, () => void>();
let last = 0;

const numberHere = (): number => (history.state as { window?: number } | null)?.window ?? 0;

const enter = (number: number): void => history.pushState({ ...history.state, window: number }, '');

const onMove = (): void => {
  const here = numberHere();
  for (const [number, close] of [...open].reverse()) {
    if (number <= here) continue;
    close();
    setTimeout(() => open.has(number) && enter(number), CLOSE_MS);
  }
  if (here && !open.has(here)) history.back();
};

const openWindow = (close: () => void): (() => void) => {
  if (!last) window.addEventListener('popstate', onMove);
  last = Math.max(last, numberHere()) + 1;
  const number = last;
  open.set(number, close);
  enter(number);
  return () => {
    open.delete(number);
    setTimeout(() => {
      if (numberHere() === number) history.back();
    }, LEAVE_MS);
  };
};

/** "Back" closes what this component shows. */
export const useBackCloses = (close: () => void): void => {
  const latest = useRef(close);
  latest.current = close;
  useEffect(() => openWindow(() => latest.current()), []);
};
