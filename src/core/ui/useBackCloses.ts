import { useLayoutEffect, useRef } from 'preact/hooks';
import { hearFirst } from './moves';

/**
 * "Back" closes the topmost window, and only that. In the browser's history, each open window has its own entry on
 * top of the page's, with the same address.
 *
 * A browser's "Back" skips entries that were made without a tap. So a window that opens in response to "Back", such
 * as a question, gets none, and if a window stays open, the browser is sent forward again to that window's entry.
 */

interface Shown {
  /** Missing while there is nothing to close. */
  close?: (() => void) | null;
  /** For things without a dialog element, which would handle Escape by itself. */
  byEscape?: boolean;
  /**
   * For a window with work that would be lost: neither "Back" nor a link leaves its page. This is called for a link,
   * with the way to follow it once the window has closed.
   */
  onLink?: ((follow: () => void) => void) | null;
}

/** What is stored in the state of an entry. */
interface Level {
  /** Tells one visit of a page from all others. */
  visit: number;
  /** How many windows are open there. */
  windows: number;
}

/** Leaves time for a link inside a window to lead on, or for another window to replace it. */
const CLOSE_MS = 30;
/** If a window is still there this long after "Back", it is staying open. */
const ANSWER_MS = 300;
/** A step of ours may lead away from a link that was tapped during it. Within this time, the link is reopened. */
const OVERTAKEN_MS = 1000;

/** The open windows; later ones are on top of earlier ones. */
const open: { current: Shown }[] = [];
/** The visit of a page that the browser is at. */
let visit = 0;
/** How many entries the windows have there. After "Back", some of them are ahead of the browser. */
let entries = 0;
/** How many of those entries the browser has reached. */
let place = 0;
/** Where one of our own steps is leading, until the browser gets there. */
let aim: number | null = null;
/** "Back" has been pressed, and the windows that it closes may still be there. */
let isAnswering = false;
/** The windows that have been told to close in the meantime. */
const closing = new Set<{ current: Shown }>();
/** The browser has left a page that must stay open, and is being sent back. */
let isAway = false;
/** The person has agreed that a link may lead away from it. */
let mayLeave = false;
/** The address of a link that can't be followed yet. */
let link: { to: string; until: number } | null = null;
/** The person has agreed to lose what is open, and wants to be on the page before. */
let isLeaving = false;
let timer: ReturnType<typeof setTimeout> | undefined;
/** After a reload, the visit before it: the entries of windows that are gone still lead to the same page. */
let reloaded: { visit: number; before: number } | null = null;

const levelHere = (): Level =>
  // There is no history once the page is gone, as between two tests.
  globalThis.history?.state?.level ?? { visit: 0, windows: 0 };

const beginVisit = (): void => {
  visit = Math.random();
  history.replaceState({ ...history.state, level: { visit, windows: 0 } }, '');
};

const enter = (): void => {
  if (!place) beginVisit();
  place += 1;
  entries = place;
  history.pushState({ ...history.state, level: { visit, windows: place } }, '');
};

/** Takes the browser to the entry of the topmost window, or of the page, and then follows a waiting link. */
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
  if (isLeaving && !open.length) {
    isLeaving = false;
    history.go(-1);
    return;
  }
  if (!link || location.href === link.to) return;
  const { to, until } = link;
  link = null;
  if (Date.now() < until) location.assign(to);
};

const settleIn = (ms: number): void => {
  clearTimeout(timer);
  timer = setTimeout(settle, ms);
};

/** Takes the browser back to the page, one step at a time, before any other listener notices. */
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
  if (reloaded && visit === reloaded.visit && here.visit === reloaded.before) {
    event.stopImmediatePropagation();
    reloaded = null;
    history.go(-1 - here.windows);
    return;
  }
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
  // A link was tapped, so whatever it opens may have an entry.
  isAnswering = !isLink;
  const still = open.filter(opened => !closing.has(opened));
  for (const opened of still.slice(-passed).reverse()) {
    closing.add(opened);
    opened.current.close?.();
  }
  settleIn(ANSWER_MS);
};

/** Goes to the page before, as soon as everything on this one has closed. */
export const leavePage = (): void => {
  isLeaving = true;
  settleIn(CLOSE_MS);
};

/** For "Back" on Android, which goes to the dialog element even if something else is on top of it. */
export const closeTopmost = (): void => open.at(-1)?.current.close?.();

const onKey = (event: KeyboardEvent): void => {
  const isMeant = event.key === 'Escape' && open.at(-1)?.current.byEscape;
  if (!isMeant || event.defaultPrevented) return;
  // Otherwise a dialog below it would close as well.
  event.preventDefault();
  closeTopmost();
};

if (globalThis.history) {
  hearFirst(onMove);
  window.addEventListener('keydown', onKey);
  // "Back" passes by the entries beneath. Going there now could leave the app: browsers may lose such an entry during
  // a reload.
  const before = levelHere();
  if (before.windows) {
    beginVisit();
    reloaded = { visit, before: before.visit };
  } else {
    visit = before.visit;
  }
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
