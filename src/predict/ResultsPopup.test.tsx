// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { rowsOf } from '../domain/picks/results.fixture';
import { refreshGraphics } from '../effects/graphics';
import { playEventSound } from '../effects/sound/recipes';
import ResultsPopup from './ResultsPopup';

vi.mock('../effects/sound/recipes', () => ({ playEventSound: vi.fn() }));

const NOW = Date.parse('2026-11-04T18:00:00Z');
const onClose = vi.fn();

const openWith = (letters: string, fresh = letters.length): void => {
  const rows = rowsOf(letters, NOW);
  act(() => {
    render(
      <ResultsPopup
        rows={rows}
        fresh={rows.slice(0, fresh)}
        user={{}}
        onClose={onClose}
        go={() => {}}
      />,
      document.body,
    );
  });
};
const pass = (ms: number) => act(() => void vi.advanceTimersByTime(ms));
const states = () =>
  [...document.querySelectorAll<HTMLElement>('.rp-item')].map(({ dataset }) => dataset.state);
const press = (label: string) =>
  act(() => {
    const buttons = [...document.querySelectorAll('button')];
    buttons.find(button => button.textContent === label)!.click();
  });

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  refreshGraphics({ reducedMotion: false });
  vi.clearAllMocks();
});
afterEach(() => {
  act(() => render(null, document.body));
  // The closed window steps back out of the browser's history.
  vi.advanceTimersByTime(50);
  expect(vi.getTimerCount()).toBe(0);
  vi.useRealTimers();
});

test('four results open one by one, the others together, each step with its sound', () => {
  openWith('cwcwwc');
  pass(649);
  expect(new Set(states())).toEqual(new Set(['sealed']));
  pass(1);
  expect(states().slice(0, 2)).toEqual(['correct', 'sealed']);
  pass(2700);
  expect(states().slice(3)).toEqual(['wrong', 'sealed', 'sealed']);
  pass(900);
  expect(states().slice(4)).toEqual(['wrong', 'correct']);
  expect(vi.mocked(playEventSound).mock.calls.flat()).toEqual([
    'correct',
    'wrong',
    'correct',
    'wrong',
    'wrong',
  ]);
});

test('when closed early, it reports only what was opened', () => {
  openWith('cwcwc');
  pass(1600);
  document.querySelector<HTMLElement>('[aria-label=Close]')!.click();
  const [opened] = onClose.mock.lastCall as [{ id: string }[]];
  expect(opened.map(({ id }) => id)).toEqual(['p0', 'p1']);
});

test('skipping opens the rest in silence', () => {
  openWith('cww');
  pass(650);
  press('Skip');
  expect(states()).toEqual(['correct', 'wrong', 'wrong']);
  expect(playEventSound).toHaveBeenCalledTimes(1);
});

test('without motion everything opens at once, with one sound', () => {
  refreshGraphics({ reducedMotion: true });
  openWith('wcccc');
  pass(0);
  expect(states()).not.toContain('sealed');
  expect(vi.mocked(playEventSound).mock.calls).toEqual([['wrong']]);
});

test('with nothing new, the latest five are open from the start', () => {
  openWith('cwcwcw', 0);
  expect(states()).toEqual(['correct', 'wrong', 'correct', 'wrong', 'correct']);
  expect(document.querySelector('h2')?.textContent).toBe("✅ You're all caught up");
});
