import { useEffect, useRef } from 'preact/hooks';

/**
 * An open window stands on an entry of its own in the browser's history, so that "Back" leaves the window
 * and not the page behind it. The entry has the page's address and the window's number.
 */

/** Time for a link inside the window to lead on: its entry then stays behind, and is stepped over later. */
const LEAVE_MS = 30;
/** Whoever presses a link while the browser goes back is taken back from there as well, within this time. */
const OVERTAKEN_MS = 1000;
/** A window that is still there after this time asked first, or stays: it gets its entry back. */
const CLOSE_MS = 500;

/** Open windows by number; later ones lie over earlier ones. */
const open = new Map<number, () => void>();
let last = 0;
/** This module goes back by itself, and the browser is not there yet: an entry made now would be taken away. */
let isLeaving = false;
/** Address of the page whose window was left last, and where somebody went on to in that very moment. */
let leftAt = '';
let wentOn: { to: string; at: number } | null = null;
/** Windows that opened meanwhile and wait for their entry. */
const late = new Set<number>();

const numberHere = (): number =>
  // A page that is gone, as between two tests, has no history.
  (globalThis.history?.state as { window?: number } | null)?.window ?? 0;

const enter = (number: number): void => history.pushState({ ...history.state, window: number }, '');

const leave = (): void => {
  isLeaving = true;
  leftAt = location.href;
  history.back();
};

const onMove = (): void => {
  const { href } = location;
  if (wentOn && href === leftAt && Date.now() - wentOn.at < OVERTAKEN_MS) {
    const { to } = wentOn;
    wentOn = null;
    location.assign(to);
    return;
  }
  wentOn = isLeaving && href !== leftAt ? { to: href, at: Date.now() } : null;
  isLeaving = false;
  const here = numberHere();
  for (const [number, close] of [...open].reverse()) {
    if (number <= here || late.has(number)) continue;
    close();
    setTimeout(() => open.has(number) && enter(number), CLOSE_MS);
  }
  if (here && !open.has(here)) {
    leave();
    return;
  }
  for (const number of late) enter(number);
  late.clear();
};

const openWindow = (close: () => void): (() => void) => {
  if (!last) window.addEventListener('popstate', onMove);
  last = Math.max(last, numberHere()) + 1;
  const number = last;
  open.set(number, close);
  if (isLeaving) late.add(number);
  else enter(number);
  return () => {
    open.delete(number);
    late.delete(number);
    setTimeout(() => {
      if (numberHere() === number) leave();
    }, LEAVE_MS);
  };
};

/** "Back" closes what this component shows. */
export const useBackCloses = (close: () => void): void => {
  const latest = useRef(close);
  latest.current = close;
  useEffect(() => openWindow(() => latest.current()), []);
};
