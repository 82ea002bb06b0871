import type { Stop } from '../../domain/base/dbAdapter';
import { hasPageMoved, REACTION_MS } from './strayTap';

/** Whoever sees nothing happen taps again, but not for ever: a page that moves all the time isn't watched in vain. */
const PATIENCE_MS = 10_000;
/** A finger doesn't hit the same spot twice. */
const SPREAD_PX = 30;
const CONTROLS = 'a, button, input, select, textarea, summary, label';
const STATES = [
  'aria-pressed',
  'aria-checked',
  'aria-selected',
  'aria-expanded',
  'aria-current',
  /** What a button is for, if its words stay the same. */
  'value',
];

interface Spot {
  x: number;
  y: number;
  /** What lies there. */
  hit: Element | null;
  /** What that says. */
  face: string;
}

/** Without numbers: a score or a countdown changes nothing about what is pressed. */
const faceOf = (hit: Element | null): string => {
  if (!hit?.matches(CONTROLS)) return '';
  const field = hit instanceof HTMLLabelElement ? hit.control : hit;
  const isOn = field instanceof HTMLInputElement && field.checked;
  const isUnfolded = hit.parentElement?.hasAttribute('open');
  const states = STATES.map(state => hit.getAttribute(state));
  return [...states, isOn, isUnfolded, hit.textContent?.replace(/[\d\s]+/g, '')].join();
};

const see = (x: number, y: number): Spot => {
  const top = document.elementFromPoint(x, y);
  const hit = top?.closest(CONTROLS) ?? top;
  return { x, y, hit, face: faceOf(hit) };
};

const isFixed = (element: Element | null): boolean =>
  element !== null &&
  (getComputedStyle(element).position === 'fixed' || isFixed(element.parentElement));

/**
 * Ignores taps that were meant for something else. Whoever taps twice means one thing: if the first tap has changed
 * what lies under the finger, the second one isn't meant for that. Nor is a tap on a page that has just moved. A mouse
 * is steadier, but some people double-click everything.
 */
export const ignoreStrayTaps = (): Stop => {
  /** Where the last tap was; `since` when something else has been there, if anything has come. */
  let last: (Spot & { since?: number }) | undefined;
  /** What the finger came down on. A tap on a label is followed by a click on its field, which no finger has made. */
  let press: (Spot & { isFinger: boolean; isNew: boolean }) | undefined;
  let tappedAt = 0;
  let changedAt = 0;
  let isLookDue = false;

  const look = (): void => {
    isLookDue = false;
    if (!last) return;
    const spot = see(last.x, last.y);
    if (spot.hit === last.hit && spot.face === last.face) return;
    // A window is seen a moment before it can be pressed.
    const seenAt = last.hit === document.documentElement ? last.since : undefined;
    last = { ...spot, since: seenAt ?? changedAt };
  };
  // Looking makes the browser lay out the page: that costs little in a frame that has to do so anyway.
  const changes = new MutationObserver(() => {
    changedAt = performance.now();
    if (changedAt - tappedAt > PATIENCE_MS) return forget();
    if (!isLookDue) requestAnimationFrame(look);
    isLookDue = true;
  });
  const forget = (): void => {
    changes.disconnect();
    last = undefined;
  };

  const onPress = ({ clientX: x, clientY: y, pointerType, timeStamp }: PointerEvent): void => {
    look();
    const isNew =
      last?.since !== undefined &&
      timeStamp - last.since < REACTION_MS &&
      Math.hypot(x - last.x, y - last.y) < SPREAD_PX;
    press = { ...see(x, y), isFinger: pointerType !== 'mouse', isNew };
  };
  const onClick = (event: MouseEvent): void => {
    if (!press) return;
    const { isFinger, isNew, ...spot } = press;
    press = undefined;
    const under = see(spot.x, spot.y);
    const hasCome = under.hit !== spot.hit && under.face !== '';
    const isAstray = hasCome || (hasPageMoved() && !isFixed(event.target as Element));
    if ((isNew && (isFinger || event.detail > 1)) || (isFinger && isAstray)) {
      event.preventDefault();
      event.stopImmediatePropagation();
      return;
    }
    last = spot;
    tappedAt = changedAt = performance.now();
    changes.observe(document, {
      subtree: true,
      childList: true,
      characterData: true,
      attributes: true,
    });
  };
  addEventListener('pointerdown', onPress, true);
  // A finger that scrolls knows what comes under it.
  addEventListener('pointercancel', forget, true);
  addEventListener('click', onClick, true);
  return () => {
    forget();
    removeEventListener('pointerdown', onPress, true);
    removeEventListener('pointercancel', forget, true);
    removeEventListener('click', onClick, true);
  };
};
