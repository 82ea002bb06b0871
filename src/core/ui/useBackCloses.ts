import { useLayoutEffect, useRef } from 'preact/hooks';

/**
 * "Back" closes the topmost window, and only that. In the browser's history each open window has an entry of its own
 * over the page's, with the same address.
 *
 * A browser's "Back" passes over entries that were made without a touch. So what opens in answer to "Back", such as
 * a question, gets none, and a window that stays is led forward again to the entry that it has.
 */

interface Shown {
  /** Missing while there is nothing to close. */
  close?: (() => void) | null;
  /** For what has no dialog element of its own, which hears Escape by itself. */
  byEscape?: boolean;
  /**
   * For a window with something in it that would be lost: neither "Back" nor a link leaves its page. It is told of
   * the link, and how to follow it once the window has closed.
   */
  onLink?: ((follow: () => void) => void) | null;
}

/** What an entry's state says of it. */
interface Level {
  /** Tells the visit of a page from all others. */
  visit: number;
  /** How many windows are open there. */
  windows: number;
}

/** Time for a link inside a window to lead on, or for another window to take its place. */
const CLOSE_MS = 30;
/** A window that is still there this long after "Back" stays. */
const ANSWER_MS = 300;
/** Whoever presses a link while the browser takes a step of ours is taken from there, within this time. */
const OVERTAKEN_MS = 1000;

/** Later ones lie over earlier ones. */
const open: { current: Shown }[] = [];
/** The visit of a page at which the browser stands. */
let visit = 0;
/** How many entries the windows have there. After "Back" some of them lie ahead. */
let entries = 0;
/** How many of them the browser has behind it. */
let place = 0;
/** The place to which a step of ours leads, until the browser is there. */
let aim: number | null = null;
/** "Back" was pressed, and what it closes may still be there. */
let isAnswering = false;
/** What was told to close meanwhile. */
const closing = new Set<{ current: Shown }>();
/** The browser has left a page that must stay, and is being led back. */
let isAway = false;
/** Somebody has said that a link may lead away from it. */
let mayLeave = false;
/** Where a link leads that can't be followed yet. */
let link: { to: string; until: number } | null = null;
let timer: ReturnType<typeof setTimeout> | undefined;

const levelHere = (): Level =>
  // A page that is gone, as between two tests, has no history.
  globalThis.history?.state?.level ?? { visit: 0, windows: 0 };

const enter = (): void => {
  if (!place) {
    visit = Math.random();
    history.replaceState({ ...history.state, level: { visit, windows: 0 } }, '');
  }
  place += 1;
  entries = place;
  history.pushState({ ...history.state, level: { visit, windows: place } }, '');
};

/** Brings the browser to the entry of the topmost window, or of the page, and then on to where a link leads. */
const settle = (): void => {
  if (aim !== null || isAway || !globalThis.history) return;
  const wanted = Math.min(open.length, entries);
  if (place !== wanted) {
    aim = wanted;
    history.go(wanted - place);
    return;
  }
  entries = place;
  isAnswering = false;
  closing.clear();
  if (!link || location.href === link.to) return;
  const { to, until } = link;
  link = null;
  if (Date.now() < until) location.assign(to);
};

const settleIn = (ms: number): void => {
  clearTimeout(timer);
  timer = setTimeout(settle, ms);
};

/** Takes the browser back to the page, a step at a time, before anybody hears that it was elsewhere. */
const leadBack = (keeper: Shown): void => {
  const to = location.href;
  const isLink = !isAway && history.state === null;
  isAway = true;
  history.go(isLink ? -1 : 1);
  if (!isLink) return;
  entries = place;
  keeper.onLink?.(() => {
    link = { to, until: Number.POSITIVE_INFINITY };
    mayLeave = true;
    settleIn(CLOSE_MS);
  });
};

const onMove = (event: Event): void => {
  const here = levelHere();
  const isHere = here.visit === visit;
  const isStep = event.type === 'popstate';
  const keeper = open.findLast(({ current }) => current.onLink)?.current;
  if (keeper && !isHere && !mayLeave) {
    event.stopImmediatePropagation();
    if (isStep) leadBack(keeper);
    return;
  }
  if (!isStep) return;
  const isLink = history.state === null;
  const isOurs = aim === here.windows;
  const passed = isLink ? open.length : place - (isHere ? here.windows : 0);
  if (isLink && aim !== null) link = { to: location.href, until: Date.now() + OVERTAKEN_MS };
  aim = null;
  isAway = false;
  mayLeave = false;
  visit = here.visit;
  place = here.windows;
  if (!isHere) entries = place;
  if (isOurs || passed <= 0) {
    settle();
    return;
  }
  // A link was touched, so what it opens has an entry.
  isAnswering = !isLink;
  const still = open.filter(opened => !closing.has(opened));
  for (const opened of still.slice(-passed).reverse()) {
    closing.add(opened);
    opened.current.close?.();
  }
  settleIn(ANSWER_MS);
};

/** An Android phone tells a dialog element of "Back", also when something else lies on top. */
export const closeTopmost = (): void => open.at(-1)?.current.close?.();

const onKey = (event: KeyboardEvent): void => {
  const isMeant = event.key === 'Escape' && open.at(-1)?.current.byEscape;
  if (!isMeant || event.defaultPrevented) return;
  // Or a dialog below it would close, too.
  event.preventDefault();
  closeTopmost();
};

if (globalThis.history) {
  // Before all others, who would show another page.
  for (const move of ['popstate', 'hashchange']) window.addEventListener(move, onMove, true);
  window.addEventListener('keydown', onKey);
  // After a reload, a window's entry may have lost its window.
  ({ visit, windows: place } = levelHere());
  settle();
}

const openWindow = (opened: { current: Shown }): (() => void) => {
  open.push(opened);
  const isOnItsWay = aim !== null || isAnswering || isAway;
  if (!isOnItsWay && place < open.length) enter();
  return () => {
    open.splice(open.indexOf(opened), 1);
    settleIn(CLOSE_MS);
  };
};

/** "Back" closes what this component shows, for as long as there is something to close. */
export const useBackCloses = (
  close: Shown['close'],
  how: Pick<Shown, 'byEscape' | 'onLink'> = {},
): void => {
  const latest = useRef<Shown>({});
  latest.current = { close, ...how };
  const isOpen = Boolean(close);
  useLayoutEffect(() => (isOpen ? openWindow(latest) : undefined), [isOpen]);
};
