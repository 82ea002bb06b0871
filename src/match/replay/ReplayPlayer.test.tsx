// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { arsenalChelsea } from '../match.fixture';
import { ReplayPlayer } from './ReplayPlayer';
import { goalItem, LINEUPS, ownGoal, yellow } from './replay.fixture';
import type { ReplayItem } from './storyboard';

/**
 * The vi.mock factories are hoisted above the module's own constants, so what they share with the
 * tests has to be hoisted too.
 */
const sounds = vi.hoisted(() => ({ played: [] as string[], on: true }));
vi.mock('../../effects/sound/replaySounds', () => ({
  playPassSound: () => sounds.played.push('pass'),
  playShotSound: () => sounds.played.push('shot'),
}));
vi.mock('../../core/device/deviceSwitches', () => ({ goalSoundOn: () => sounds.on }));

/** Frames come when the test says so. */
let frames = new Map<number, FrameRequestCallback>();
let now = 0;

beforeEach(() => {
  frames = new Map();
  now = 0;
  // The mocks hold on to this one object, so it is refilled in place rather than replaced.
  Object.assign(sounds, { played: [], on: true });
  let id = 0;
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  // Frames are only stored here. An empty map therefore means that the player has asked for no
  // further frame, which the tests use as proof that it stands still.
  vi.stubGlobal('requestAnimationFrame', (run: FrameRequestCallback) => {
    frames.set(++id, run);
    return id;
  });
  vi.stubGlobal('cancelAnimationFrame', (frame: number) => frames.delete(frame));
});
afterEach(() => {
  // Unmounts while the stubs are still in place, so the player's cleanup cancels its frame in the
  // map and not in the real environment.
  act(() => render(null, document.body));
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

const runFor = (ms: number, stepMs = 20): void => {
  for (const end = now + ms; now < end; ) {
    now += stepMs;
    const due = [...frames.values()];
    // Emptied before the callbacks run, because each may ask for its next frame; that one has to
    // wait for the next step.
    frames.clear();
    act(() => {
      for (const run of due) run(now);
    });
  }
};

const open = (item: ReplayItem): void => {
  const player = (
    <ReplayPlayer item={item} lineups={LINEUPS} match={arsenalChelsea()} onClose={() => {}} />
  );
  // Renders into the same body each time, so a second call updates the player on show instead of
  // mounting another.
  act(() => render(player, document.body));
};
const press = (name: string): void => {
  const buttons = [...document.querySelectorAll('button')];
  const named = (button: HTMLElement) => button.getAttribute('aria-label') ?? button.textContent;
  act(() => buttons.find(button => named(button) === name)!.click());
};
const slider = () => document.querySelector<HTMLInputElement>('[aria-label="Replay position"]')!;
const caption = () => document.querySelector('[role=status]')?.textContent;

const passed = goalItem({ assist: 'Home Half' });

test.each([
  ['as it is', false, 4600],
  ['in slow motion', true, 4600 / 0.35],
])('a goal plays %s: each sound once, then it stands still', (_, slow, lasts) => {
  open(passed);
  if (slow) press('Slow motion');
  // At 0.35 of the speed, the 4600 ms of the scene take about 13143 ms.
  runFor(lasts + 100);
  expect(sounds.played).toEqual(['pass', 'shot']);
  expect(caption()).toBe('Home Nine shoots · assist Home Half');
  expect(frames.size).toBe(0);

  press('Play again');
  runFor(1000);
  // Slow motion outlasts the restart: 1000 ms cover only 350 ms of the scene, too few to reach the
  // pass.
  expect(sounds.played).toEqual(['pass', 'shot', ...(slow ? [] : ['pass'])]);
});

test.each([
  [goalItem(), 'Home Nine shoots · no assist recorded'],
  [ownGoal, 'Own goal'],
  [yellow, "🟨 Away Bench · 45+2'"],
])('%# ends with its last word', (item, words) => {
  open(item);
  runFor(4000);
  expect(caption()).toBe(words);
});

test('dragging the slider shows a moment and sounds nothing', () => {
  open(passed);
  runFor(200);
  act(() => {
    slider().value = '2500';
    slider().dispatchEvent(new Event('input', { bubbles: true }));
  });
  runFor(200);
  expect([slider().value, sounds.played, frames.size]).toEqual(['2500', [], 0]);
});

test('a page that stood still goes on from where it was; without sounds it is silent', () => {
  sounds.on = false;
  open(passed);
  runFor(1000, 500);
  // Two frames 500 ms apart bring the slider to 150, not 1000: a long gap between frames counts
  // only in part.
  expect(slider().value).toBe('150');
  runFor(1500);
  expect(sounds.played).toEqual([]);
});

test('news of the match doesn’t start the same goal again; closing leaves no frame behind', () => {
  open(passed);
  runFor(1000);
  // A new object with the same content, as a refreshed timeline may bring. A restart would put the
  // slider near 0.
  open({ ...passed });
  runFor(20);
  expect(Number(slider().value)).toBeGreaterThan(900);
  act(() => render(null, document.body));
  expect(frames.size).toBe(0);
});

test('what has no scene shows nothing', () => {
  open(goalItem({ kind: 'halftime' }));
  expect(document.body.textContent).toBe('');
});
