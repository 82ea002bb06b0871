const DRAWN_AFTER_MS = 50;
/** The room's bar and tabs lie over the top of the screen; in px. */
const ROOM_HEAD = 101;

/** Scrolls to an element once its new content is drawn, unless most of it is in view already. */
export const bringToView = (element: HTMLElement | null): void => {
  setTimeout(() => {
    const { top = 0 } = element?.getBoundingClientRect() ?? {};
    if (top >= ROOM_HEAD && top < innerHeight / 2) return;
    element?.scrollIntoView?.({ behavior: 'smooth', block: 'center' });
  }, DRAWN_AFTER_MS);
};
