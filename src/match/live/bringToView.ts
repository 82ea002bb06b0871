/** The room's bar and tabs lie over the top of the screen; in px. */
const ROOM_HEAD = 101;

/** Scrolls to the middle of an element, or to its top where it is too high, unless all of it is in view. */
export const bringToView = (element: HTMLElement | null): void => {
  if (!element) return;
  const { top, bottom, height } = element.getBoundingClientRect();
  if (top >= ROOM_HEAD && bottom <= innerHeight) return;
  const wanted = Math.max(ROOM_HEAD, (innerHeight - height) / 2);
  globalThis.scrollBy?.({ top: top - wanted, behavior: 'smooth' });
};
