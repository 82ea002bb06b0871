import { lockSounds } from './lockSounds';

/** Marks a card whose lock is on its way: it gives under the finger, and its badge waits for the stamp. */
export const PRESSED = 'data-pressed';

/** Lets the press be felt at once, however long the answer takes. */
export const pressCard = (card: HTMLElement | null): void => {
  card?.setAttribute(PRESSED, '');
  lockSounds().tick();
  lockSounds().vibrate([10]);
};

export const releaseCard = (card: HTMLElement | null): void => card?.removeAttribute(PRESSED);
