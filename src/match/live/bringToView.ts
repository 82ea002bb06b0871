import { glide } from '../../core/page/glide';

/** The room's bar and tabs lie over the top of the screen; in px. */
const ROOM_HEAD = 101;

/** Scrolls to the middle of an element, or to its top if it is too high, unless all of it is in view. */
export const bringToView = (element: HTMLElement | null): void => {
  if (!element) return;
  const { top, bottom, height } = element.getBoundingClientRect();
  // What the app's own bar takes at the lower edge.
  const foot = Number.parseFloat(getComputedStyle(document.documentElement).scrollPaddingBottom);
  const end = innerHeight - (foot || 0);
  if (top >= ROOM_HEAD && bottom <= end) return;
  const wanted = Math.max(ROOM_HEAD, (ROOM_HEAD + end - height) / 2);
  globalThis.scrollBy?.({ top: top - wanted, behavior: glide() });
};
