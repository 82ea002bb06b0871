import { reducedMotionActive } from '../../effects/graphics';
import {
  cardZap,
  chargeLevelStep,
  setCardHumLevel,
  startCardHum,
  stopCardHum,
} from '../../effects/sound/hum';

/** The levels from which a card looks charged, and fully charged. */
const SHOWN = 0.004;
const FULL_LOOK = 0.97;
/** A finger that scrolls has moved on by then: the card hums only for one that holds it. */
const TOUCH_HOLD_MS = 160;
/** Without motion the card only hums. */
const STILL_HUM = 0.8;

export interface Charge {
  hold(pointerType: string): void;
  /** Lets go; the charge drains. */
  release(): void;
  /** Takes the charge away at once. */
  reset(): void;
}

const showLevel = (card: HTMLElement, level: number): void => {
  const isShown = level > SHOWN;
  card.classList.toggle('charge-live', isShown);
  card.classList.toggle('charge-full', level > FULL_LOOK);
  if (isShown) card.style.setProperty('--chg', level.toFixed(3));
  else card.style.removeProperty('--chg');
};

/** The electricity that gathers in a card while it is held or hovered. It runs only while there is any. */
export const createCharge = (card: HTMLElement): Charge => {
  let level = 0;
  let isHeld = false;
  let isFull = false;
  let frame = 0;
  let last = 0;
  let humTimer: ReturnType<typeof setTimeout> | undefined;

  const run = (now: number): void => {
    level = chargeLevelStep(level, last ? (now - last) / 1000 : 0, isHeld);
    last = now;
    showLevel(card, level);
    if (isHeld) {
      setCardHumLevel(level);
      if (level === 1 && !isFull) {
        isFull = true;
        cardZap();
      }
    }
    if (isHeld || level > 0) {
      frame = requestAnimationFrame(run);
    } else {
      frame = 0;
      last = 0;
      isFull = false;
    }
  };

  const release = (): void => {
    card.classList.remove('charging');
    clearTimeout(humTimer);
    if (isHeld) stopCardHum();
    isHeld = false;
  };

  return {
    hold(pointerType) {
      const isStill = reducedMotionActive();
      // A mouse shows by itself that it is over the card.
      if (pointerType === 'touch') card.classList.add('charging');
      isHeld = true;
      isFull = level === 1;
      const hum = (): void => startCardHum(isStill ? STILL_HUM : level);
      clearTimeout(humTimer);
      if (pointerType === 'touch') humTimer = setTimeout(hum, TOUCH_HOLD_MS);
      else hum();
      if (!isStill) frame ||= requestAnimationFrame(run);
    },
    release,
    reset() {
      release();
      cancelAnimationFrame(frame);
      frame = 0;
      last = 0;
      level = 0;
      isFull = false;
      showLevel(card, 0);
    },
  };
};
