// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ignoreStrayTaps } from './strayGuard';
import { notePageMove } from './strayTap';

const READ_MS = 1000;
const FRAME_MS = 20;

let stop = (): void => {};
let taps: string[] = [];
beforeEach(() => {
  vi.useFakeTimers();
  document.body.innerHTML = '<button>Follow</button>';
  taps = [];
  const button = document.querySelector('button')!;
  button.addEventListener('click', () => taps.push(button.textContent!));
  document.elementFromPoint = () => button;
  stop = ignoreStrayTaps();
});
afterEach(() => {
  stop();
  vi.useRealTimers();
});

const say = (words: string): void => {
  document.querySelector('button')!.textContent = words;
};
const press = (pointerType = 'touch'): void => {
  const event = new PointerEvent('pointerdown', { bubbles: true, pointerType });
  Object.defineProperty(event, 'timeStamp', { value: performance.now() });
  document.querySelector('button')!.dispatchEvent(event);
};
const click = (detail = 1): void => {
  const event = new MouseEvent('click', { bubbles: true, cancelable: true, detail });
  document.querySelector('button')!.dispatchEvent(event);
};
const tap = (pointerType?: string, detail?: number): void => {
  press(pointerType);
  click(detail);
};

test('a tap does nothing to what came while the finger was down', () => {
  document.elementFromPoint = () => document.body;
  press();
  document.elementFromPoint = () => document.querySelector('button');
  click();
  expect(taps).toEqual([]);
});

test.each<[string, (() => void)[], string[]]>([
  ['nothing has changed', [tap, tap], ['Follow', 'Follow']],
  ['the first has changed the button', [tap, () => say('Following'), tap], ['Follow']],
  [
    'that could be read',
    [tap, () => say('Following'), () => vi.advanceTimersByTime(READ_MS), tap],
    ['Follow', 'Following'],
  ],
  [
    'the answer was long in coming',
    [tap, () => vi.advanceTimersByTime(3 * READ_MS), () => say('Following'), tap],
    ['Follow'],
  ],
  ['only a number has changed', [tap, () => say('Follow 2'), tap], ['Follow', 'Follow 2']],
  [
    'the finger has scrolled to something else',
    [tap, () => say('Next'), () => dispatchEvent(new PointerEvent('pointercancel')), tap],
    ['Follow', 'Next'],
  ],
  [
    'a mouse did it',
    [() => tap('mouse'), () => say('Following'), () => tap('mouse')],
    ['Follow', 'Following'],
  ],
  [
    'it was a double click',
    [() => tap('mouse'), () => say('Following'), () => tap('mouse', 2)],
    ['Follow'],
  ],
  ['the page has just moved', [tap, notePageMove, tap], ['Follow']],
])('a second tap, when %s', async (_, steps, heard) => {
  for (const step of steps) {
    step();
    await vi.advanceTimersByTimeAsync(FRAME_MS);
  }
  expect(taps).toEqual(heard);
});
