import type { Stop } from '../../domain/base/dbAdapter';
import { hasPageMoved } from './strayTap';

/** What has come within this time hasn't been read yet. */
const REACTION_MS = 600;
/** Whoever sees nothing happen taps again, and on a slow line the first tap may be answered just then. */
const PATIENCE_MS = 10_000;
const LOOK_MS = 100;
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

/** The spot of the last tap. */
interface Spot {
  x: number;
  y: number;
  hit: Element | null;
  /** What that says. */
  face: string;
  /** Since when it has been there; missing for what the tap was meant for. */
  since?: number;
}

const controlAt = (x: number, y: number): Element | null => {
  const top = document.elementFromPoint(x, y);
  return top?.closest(CONTROLS) ?? top;
};

/** Without numbers: a score or a countdown changes nothing about what is pressed. */
const faceOf = (hit: Element | null): string => {
  if (!hit?.matches(CONTROLS)) return '';
  const field = hit instanceof HTMLLabelElement ? hit.control : hit;
  const isOn = field instanceof HTMLInputElement && field.checked;
  const isUnfolded = hit.parentElement?.hasAttribute('open');
  const states = STATES.map(state => hit.getAttribute(state));
  return [...states, isOn, isUnfolded, hit.textContent?.replace(/[\d\s]+/g, '')].join();
};

const isFixed = (element: Element | null): boolean =>
  element !== null &&
  (getComputedStyle(element).position === 'fixed' || isFixed(element.parentElement));

/**
 * Ignores taps that were meant for something else. Whoever taps twice means one thing: if the first tap has changed
 * what lies under the finger, the second one isn't meant for that. Nor is a tap on a page that has just moved. A mouse
 * is steadier.
 */
export const ignoreStrayTaps = (): Stop => {
  let spot: Spot | undefined;
  let timer: ReturnType<typeof setInterval> | undefined;
  let end: ReturnType<typeof setTimeout> | undefined;
  /** A tap on a label is followed by a click on its field, which no finger has made. */
  let isFinger = false;

  const forget = (): void => {
    clearInterval(timer);
    clearTimeout(end);
    spot = undefined;
  };
  const look = (): void => {
    const last = spot!;
    const hit = controlAt(last.x, last.y);
    const face = faceOf(hit);
    if (hit === last.hit && face === last.face) return;
    // A window is seen a moment before it can be pressed.
    const seenAt = last.hit === document.documentElement ? last.since : undefined;
    spot = { ...last, hit, face, since: seenAt ?? performance.now() };
  };
  const watch = (x: number, y: number): void => {
    forget();
    const hit = controlAt(x, y);
    spot = { x, y, hit, face: faceOf(hit) };
    timer = setInterval(look, LOOK_MS);
    end = setTimeout(forget, PATIENCE_MS);
  };

  const touch = ({ pointerType }: PointerEvent): void => {
    isFinger = pointerType !== 'mouse';
  };
  /** Whether what was tapped has only just come there. */
  const isNew = ({ clientX: x, clientY: y, timeStamp }: MouseEvent): boolean => {
    if (!spot || Math.hypot(x - spot.x, y - spot.y) >= SPREAD_PX) return false;
    look();
    return spot.since !== undefined && timeStamp - spot.since < REACTION_MS;
  };
  const judge = (event: MouseEvent): void => {
    if (!isFinger) return;
    isFinger = false;
    if (isNew(event) || (hasPageMoved() && !isFixed(event.target as Element))) {
      event.preventDefault();
      event.stopImmediatePropagation();
    } else {
      watch(event.clientX, event.clientY);
    }
  };
  addEventListener('pointerdown', touch, true);
  // A finger that scrolls knows what comes under it.
  addEventListener('pointercancel', forget, true);
  addEventListener('click', judge, true);
  return () => {
    forget();
    removeEventListener('pointercancel', forget, true);
    removeEventListener('pointerdown', touch, true);
    removeEventListener('click', judge, true);
  };
};
