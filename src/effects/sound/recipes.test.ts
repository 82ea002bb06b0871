import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createTestStorage } from '../../core/device/testStorage';
import { clipUrl, type FakeAudio, settle, stubAudio } from './testAudio';

let audio: FakeAudio;
let sounds: typeof import('./recipes');
let engine: typeof import('./engine');

beforeEach(async () => {
  vi.resetModules();
  vi.useFakeTimers({ toFake: ['Date'] });
  vi.stubGlobal('localStorage', createTestStorage({ zq_gfx: 'low' }));
  audio = stubAudio();
  sounds = await import('./recipes');
  engine = await import('./engine');
});
afterEach(() => vi.unstubAllGlobals());

const addClip = async (key: string): Promise<void> => {
  engine.setCustomClip(key, clipUrl(key), 0.5);
  await settle();
};

/** What was started since the last look: the names of clips, "tone" or "noise". */
const heard = (): string[] =>
  audio.started
    .splice(0)
    .map(({ kind, buffer }) =>
      kind === 'tone' ? kind : ((buffer as { text?: string }).text ?? 'noise'),
    );

test('rapid taps do not pile up, whatever the clock does', () => {
  const tapAfter = (ms: number, force = false): boolean => {
    vi.setSystemTime(Date.now() + ms);
    return sounds.playUiSound('tap', { force });
  };
  expect([tapAfter(0), tapAfter(20), tapAfter(15), tapAfter(5, true), tapAfter(-60_000)]).toEqual([
    true,
    false,
    true,
    true,
    true,
  ]);
});

test.each([
  ['at volume 0', { zq_volume: '0' }, { tap: false, forced: false, lock: false, correct: false }],
  [
    'without taps',
    { zq_ui_sounds: 'off' },
    { tap: false, forced: true, lock: true, correct: true },
  ],
  [
    'without locks',
    { zq_lock_sound: 'off' },
    { tap: true, forced: true, lock: false, correct: true },
  ],
])('%s', async (_, stored, expected) => {
  vi.stubGlobal('localStorage', createTestStorage(stored));
  await addClip('missed');
  expect({
    tap: sounds.playUiSound('tap'),
    forced: sounds.playUiSound('tap', { force: true }),
    lock: sounds.playEventSound('lock'),
    correct: sounds.playEventSound('correct'),
  }).toEqual(expected);
  const locksSound = !('zq_lock_sound' in stored);
  expect([sounds.playLockInSound(), sounds.playMissedSound()]).toEqual([locksSound, locksSound]);
});

test('shimmer needs something that hovers', () => {
  vi.stubGlobal('window', {
    matchMedia: (query: string) => ({ matches: query === '(hover: none)' }),
  });
  expect(sounds.playUiSound('shimmer')).toBe(false);
});

test("a goal plays the league's clip, else the general one, else the fanfare", async () => {
  sounds.playGoalSound('goal', 2021);
  expect(heard()).toEqual(['tone', 'tone', 'tone', 'tone']);
  await addClip('goal');
  sounds.playGoalSound('goal', 2021);
  await addClip('goal-2021');
  sounds.playGoalSound('goal', 2021);
  sounds.playGoalSound('goal', 2014);
  expect(heard()).toEqual(['goal', 'goal-2021', 'goal']);
  sounds.playGoalSound('trovalo');
  // Two beeps, each a tone that another one moves.
  expect(heard()).toEqual(['tone', 'tone', 'tone', 'tone']);
});

test("the owner's clips replace the built-in sounds, at their volume", async () => {
  await addClip('lock-slam');
  await addClip('pass');
  sounds.playEventSound('lock');
  sounds.playPassSound();
  expect(audio.started[0]!.gains[0]!.value).toBe(0.5);
  expect(heard()).toEqual(['lock-slam', 'pass']);
  expect(sounds.playMissedSound()).toBe(false);
});

test('the soundtrack of a lock keeps to the times of its scene', async () => {
  await addClip('lock-strike');
  await addClip('lock-slam');
  audio.currentTime = 10;
  sounds.playLockInSound({ matL: 'ice', matR: 'ice', strikeAt: 0.2, slamAt: 1.38 });
  const clips = audio.started.filter(({ buffer }) => (buffer as { text?: string })?.text);
  expect(clips.map(({ at }) => at.toFixed(2))).toEqual(['10.23', '11.41']);
  // What rises before the strike and before the slam, and one set of ice for both halves.
  expect(audio.started.filter(({ kind }) => kind === 'tone').length).toBe(2 + 7);
});

test('a pick chimes once, when it settles before the eyes', () => {
  const play = vi.fn();
  const see = (id: unknown, state: unknown, wasFinished: boolean) =>
    sounds.resultSoundOnce(id as string, state, wasFinished, play);
  expect([
    see(9001, null, false),
    see(9001, 'correct', true),
    see(9001, 'correct', true),
    see(9002, 'wrong', true), // over when first seen
    see(9002, 'correct', true),
    see(undefined, 'correct', false),
  ]).toEqual([null, 'correct', null, null, null, null]);
  expect(play.mock.calls).toEqual([['correct']]);
});
