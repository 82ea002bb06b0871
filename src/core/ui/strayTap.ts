import { useLayoutEffect, useRef } from 'preact/hooks';

/**
 * A finger on its way to something can't follow if that moves, goes or changes its meaning. The tap then lands on
 * something else, and must do nothing there:
 * - Whoever taps twice means one thing. `strayGuard` watches the spot of the last tap, everywhere, and ignores a second
 *   one on what the first has brought there.
 * - What comes or moves without a tap at that very spot can't be pressed for a moment: `useRest`, and for windows and
 *   floats their style sheets.
 * - Whoever moves or uncovers a part of the page notes it here. What can't be undone asks `isStray` first.
 */

/** For this long, a tap may still be meant for what was there before. */
export const REACTION_MS = 500;

interface Change {
  /** The heights on the screen between which things have just changed. */
  from: number;
  to: number;
  until: number;
}

let changes: readonly Change[] = [];

const recent = () => changes.filter(({ until }) => until > performance.now());

/** Call this when something has moved or gone, anywhere or between these heights on the screen. */
export const noteChange = (from = 0, to = Number.POSITIVE_INFINITY): void => {
  changes = [...recent(), { from, to, until: performance.now() + REACTION_MS }];
};

let movedAt = Number.NEGATIVE_INFINITY;

/** Call this when the whole page has moved; what is fixed to the screen hasn't. */
export const notePageMove = (): void => {
  movedAt = performance.now();
  noteChange();
};

export const hasPageMoved = (): boolean => performance.now() - movedAt < REACTION_MS;

/** For things that take up room: when they appear, disappear or change size, everything else moves. */
export const useNoteChange = (layout: unknown, note: () => void = noteChange): void => {
  const before = useRef(layout);
  useLayoutEffect(() => {
    if (layout !== before.current) note();
    before.current = layout;
  }, [layout]);
};

/** Whether something else was there when the finger set out. A keyboard always hits what it means. */
export const isStray = ({ clientY, detail }: MouseEvent): boolean =>
  detail > 0 && recent().some(({ from, to }) => clientY >= from && clientY <= to);
