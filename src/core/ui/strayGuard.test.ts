// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ignoreStrayTaps } from './strayGuard';
import { notePageMove } from './strayTap';

const READ_MS = 1000;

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
const tap = (pointerType = 'touch'): void => {
  const button = document.querySelector('button')!;
  button.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true, pointerType }));
  const click = new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1 });
  Object.defineProperty(click, 'timeStamp', { value: performance.now() });
  button.dispatchEvent(click);
};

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
  ['the page has just moved', [tap, notePageMove, tap], ['Follow']],
])('a second tap, when %s', (_, steps, heard) => {
  for (const step of steps) step();
  expect(taps).toEqual(heard);
});
