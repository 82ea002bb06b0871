/**
 * A finger on its way can't follow what moves or goes by itself. Its tap then lands on something else, and must
 * not do there what nothing takes back.
 */

/** For this long, a tap may still be meant for what was there before. */
const REACTION_MS = 500;

/** Heights of the screen below which something else lies than a moment ago. */
let changes: readonly { from: number; until: number }[] = [];

const recent = () => changes.filter(({ until }) => until > performance.now());

/** Tells that something has moved or gone, anywhere or below this height of the screen. */
export const noteChange = (from = 0): void => {
  changes = [...recent(), { from, until: performance.now() + REACTION_MS }];
};

/** Whether something else was there when the finger set out. A keyboard always means what it presses. */
export const isStray = ({ clientY, detail }: MouseEvent): boolean =>
  detail > 0 && recent().some(({ from }) => clientY >= from);
