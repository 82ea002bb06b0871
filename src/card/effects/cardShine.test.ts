// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { installCardShine, shineVars } from './cardShine';

const BOX = { left: 10, top: 20, width: 200, height: 100 };

// The middle of BOX is (110, 70). At its top left corner both shares are 0, which gives the full 7
// degrees with opposite signs; a pointer far outside is held at the edge.
test.each([
  [10, 20, ['0.0%', '0.0%', '7.00deg', '-7.00deg']],
  [110, 70, ['50.0%', '50.0%', '0.00deg', '0.00deg']],
  [999, 999, ['100.0%', '100.0%', '-7.00deg', '7.00deg']],
])('the light at (%i, %i)', (x, y, expected) => {
  const vars = shineVars(BOX, x, y, { tilt: true });
  expect([vars?.['--mx'], vars?.['--my'], vars?.['--rx'], vars?.['--ry']]).toEqual(expected);
});

test('no light without a box or a place', () => {
  expect(shineVars({ ...BOX, width: 0 }, 1, 1)).toBeNull();
  expect(shineVars(BOX, Number.NaN, 1)).toBeNull();
});

const FULL = { holo: 2, tilt: 2, motion: true };
/**
 * The installed code asks for the caps through a function, so a test can assign new ones here
 * without installing again.
 */
let caps = FULL;
let stop = () => {};

beforeEach(() => {
  vi.useFakeTimers();
  caps = FULL;
  document.body.innerHTML =
    '<article class="qc" data-tilt><b>x</b></article><article class="qc" />';
  // happy-dom lays nothing out. Without a box of some size shineVars would answer null and no
  // property would be written.
  for (const card of document.querySelectorAll('.qc')) {
    card.getBoundingClientRect = () => BOX as DOMRect;
  }
  stop = installCardShine(document, window, () => caps);
});
afterEach(() => {
  stop();
  vi.useRealTimers();
});

/**
 * The event has to bubble, because the listeners sit on the document. Its place is the middle of
 * BOX, hence the 50% and 0 degrees below.
 */
const send = (type: string, target: Element, pointerType = 'mouse') =>
  target.dispatchEvent(
    new PointerEvent(type, { bubbles: true, clientX: 110, clientY: 70, pointerType }),
  );
const cards = () => [...document.querySelectorAll<HTMLElement>('.qc')];
const lit = () => cards().map(card => card.classList.contains('qc-on'));

test('the light goes with the pointer from card to card', () => {
  // Sent from a child of the card, so this also covers the search upwards for the card.
  send('pointermove', document.querySelector('b')!);
  vi.advanceTimersToNextFrame();
  expect(lit()).toEqual([true, false]);
  expect(cards()[0]?.style.getPropertyValue('--rx')).toBe('0.00deg');
  send('pointermove', cards()[1]!);
  vi.advanceTimersToNextFrame();
  expect(lit()).toEqual([false, true]);
  expect(cards()[0]?.style.getPropertyValue('--mx')).toBe('');
  expect(cards()[1]?.style.getPropertyValue('--rx')).toBe(''); // it does not tilt
});

test('a finger lights a card only while it presses it, and the light goes after its answer', () => {
  const card = cards()[0]!;
  send('pointermove', card, 'touch');
  // The class changes within the event itself, so no frame is needed before looking; only the
  // properties wait for one.
  expect(lit()).toEqual([false, false]);
  send('pointerdown', card, 'touch');
  expect(lit()).toEqual([true, false]);
  send('pointerup', card, 'touch');
  send('pointerout', card, 'touch');
  // Both events merely schedule the release, so the card is still lit directly after them.
  expect(lit()).toEqual([true, false]);
  vi.advanceTimersByTime(20);
  expect(lit()).toEqual([false, false]);
});

test('no shine on the low level, and no tilt without motion', () => {
  caps = { holo: 0, tilt: 0, motion: true };
  send('pointermove', cards()[0]!);
  expect(lit()).toEqual([false, false]);
  // Holo alone is enough to light a card; the tilt needs its own level and motion.
  caps = { holo: 2, tilt: 0, motion: false };
  send('pointermove', cards()[0]!);
  vi.advanceTimersToNextFrame();
  expect(cards()[0]?.style.getPropertyValue('--mx')).toBe('50.0%');
  expect(cards()[0]?.style.getPropertyValue('--rx')).toBe('');
});
