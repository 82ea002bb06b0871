import { useLayoutEffect, useRef } from 'preact/hooks';

/**
 * A finger on its way can't follow what moves or goes by itself. Its tap then lands on something else, and must
 * not do there what nothing takes back.
 */

/** For this long, a tap may still be meant for what was there before. */
const REACTION_MS = 500;

interface Change {
  /** Heights of the screen between which something else lies than a moment ago. */
  from: number;
  to: number;
  until: number;
}

let changes: readonly Change[] = [];

const recent = () => changes.filter(({ until }) => until > performance.now());

/** Tells that something has moved or gone, anywhere or between these heights of the screen. */
export const noteChange = (from = 0, to = Number.POSITIVE_INFINITY): void => {
  changes = [...recent(), { from, to, until: performance.now() + REACTION_MS }];
};

/** For what takes room: where it comes, goes or gives way, all else moves. */
export const useNoteChange = (layout: unknown): void => {
  const before = useRef(layout);
  useLayoutEffect(() => {
    if (layout !== before.current) noteChange();
    before.current = layout;
  }, [layout]);
};

/** Whether something else was there when the finger set out. A keyboard always means what it presses. */
export const isStray = ({ clientY, detail }: MouseEvent): boolean =>
  detail > 0 && recent().some(({ from, to }) => clientY >= from && clientY <= to);
