/*
 * Checks when sounds play, wait, get dropped or let the context rest. Before each test the modules
 * are reset and the audio stubbed, and only then is the engine imported, so its context, rest flag
 * and set of playing sources start afresh. Tests then set the fake's state and permission and move
 * the clock by hand.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type FakeAudio, stubAudio } from './testAudio';

let audio: FakeAudio;
let engine: typeof import('./audioContext');

beforeEach(async () => {
  vi.resetModules();
  // The engine measures a wait with performance.now, so that clock must move together with the
  // timers.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] });
  audio = stubAudio();
  engine = await import('./audioContext');
});

/** The browser answers the request to resume after this long. */
const grantAfter = (ms: number): void => {
  audio.permission = new Promise(resolve => setTimeout(resolve, ms));
};

test.each([
  [400, 1, 1],
  [401, 0, 1], // too late for a click, not for a replay
])('a sound that has to wait %i ms', async (ms, clicks, replays) => {
  audio.state = 'suspended';
  grantAfter(ms);
  const click = vi.fn();
  const replay = vi.fn();
  // Both calls return true at once, before it is known whether the sound comes in time: true at
  // 401 ms still ends in no click.
  expect([engine.whenAudioRuns(click), engine.whenRunning(replay)]).toEqual([true, true]);
  await vi.advanceTimersByTimeAsync(1000);
  expect([click.mock.calls.length, replay.mock.calls.length]).toEqual([clicks, replays]);
});

test('without a touch so far, nothing that comes by itself is played late', async () => {
  audio.state = 'suspended';
  const goal = vi.fn();
  expect(engine.whenUnlocked(goal)).toBe(false);
  await vi.advanceTimersByTimeAsync(1000);
  expect(goal).not.toHaveBeenCalled();
});

test('the context rests when nothing plays, and the next sound wakes it', async () => {
  const play = (): void => {
    const source = audio.createBufferSource() as unknown as AudioBufferSourceNode;
    source.start();
    engine.tend(source);
  };
  audio.state = 'suspended';
  engine.wakeAudio();
  await vi.advanceTimersByTimeAsync(5000);
  expect(engine.whenUnlocked(play)).toBe(true);
  // The rest timer fires meanwhile but finds the source still playing; only its onended starts the
  // next countdown of 10 seconds.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(audio.state).toBe('running');
  audio.started[0]!.onended!();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(audio.state).toBe('suspended');

  // Suspended, yet true: the engine put the context to sleep itself, so it may wake it without a
  // touch.
  expect(engine.whenUnlocked(play)).toBe(true);
  await vi.advanceTimersByTimeAsync(0);
  expect([audio.state, audio.started.length]).toEqual(['running', 2]);
});

test('without audio, or when a sound fails, the caller hears false', () => {
  const fail = (): void => {
    throw new Error('no such node');
  };
  // False needs a running context, where play throws within the call; a waiting one would have
  // returned true already.
  expect(engine.whenAudioRuns(fail)).toBe(false);
  vi.resetModules();
  vi.stubGlobal('AudioContext', undefined);
  return import('./audioContext').then(silent => {
    expect([silent.audioReady(), silent.whenRunning(() => {})]).toEqual([false, false]);
  });
});
