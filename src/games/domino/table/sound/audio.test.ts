// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { createTestStorage } from '../../../../core/device/testStorage';
import { createSoundSettings } from '../settings/sound';
import { createAudio } from './audio';

/** Writes down when each oscillator starts, and at which pitch. */
const createSetup = () => {
  const tones: { at: number; hz: number }[] = [];
  // Collects each gain in the order of making. The tests take the first for the master volume, so
  // the graph has to make that one before any other.
  const master: { value: number }[] = [];
  const contexts: { state: string }[] = [];
  const param = () => ({ value: 1, setValueAtTime() {}, exponentialRampToValueAtTime() {} });
  class FakeContext {
    /**
     * Not zero, so that a start time shows whether it was counted from the context's clock.
     */
    currentTime = 10;
    sampleRate = 100;
    state = 'running';
    /**
     * Nothing is awaited inside, so the state has already changed when the call returns, and a
     * test can look at it right after the event.
     */
    resume = async () => {
      this.state = 'running';
    };
    constructor() {
      contexts.push(this);
    }
    createGain() {
      const gain = param();
      master.push(gain);
      return { gain, connect() {} };
    }
    createDynamicsCompressor = () => ({ connect() {} });
    createBuffer = () => ({ getChannelData: () => new Float32Array(50) });
    createBiquadFilter = () => ({ frequency: param(), Q: param(), connect() {} });
    createBufferSource = () => ({ connect() {}, start() {}, stop() {} });
    createOscillator() {
      const tone = { at: 0, hz: 0 };
      tones.push(tone);
      // The ramp taken from param does nothing, so a tone that glides is written down with the
      // pitch it was set to.
      const setValueAtTime = (hz: number) => Object.assign(tone, { hz });
      const start = (at: number) => Object.assign(tone, { at });
      return { frequency: { ...param(), setValueAtTime }, connect() {}, start, stop() {} };
    }
  }
  const vibrate = vi.fn();
  // Each call adds listeners to the shared document, and some of them stay. Later events reach the
  // audio of earlier tests too, but each setup has its own lists, so the counts don't mix.
  const audio = createAudio({
    settings: createSoundSettings(createTestStorage()),
    Context: FakeContext as unknown as typeof AudioContext,
    vibrate,
  });
  return { audio, tones, vibrate, master, contexts };
};

test.each([
  [undefined, 420],
  [10, 490],
  [120, 1260],
  [500, 1260], // no higher
])('a count of %s sounds at %i Hz', (sum, hz) => {
  const { audio, tones } = createSetup();
  // A sum left out counts as 0 and gives 420 Hz. 10 gives 420 + 7 × 10 = 490, and 500 is held at
  // 120, so 420 + 7 × 120 = 1260.
  audio.play('count', 0, sum);
  expect(tones[0]?.hz).toBe(hz);
});

test('a delayed sound is felt at once', () => {
  const { audio, tones, vibrate } = createSetup();
  audio.play('turn', 0.35);
  // The clock's 10 plus the delay of 0.35. The vibration is called without any delay.
  expect(tones[0]?.at).toBeCloseTo(10.35);
  expect(vibrate).toHaveBeenCalledWith([30]);
});

test('muted, nothing sounds and nothing is felt; the sound comes back with a click', () => {
  const { audio, tones, vibrate } = createSetup();
  // The click of toggleMute comes after the switch, so it is swallowed when muting and heard when
  // the sound returns. That one click is the tone counted at the end.
  expect(audio.toggleMute()).toBe(true);
  audio.play('win');
  expect([tones.length, vibrate.mock.calls.length]).toEqual([0, 0]);
  expect(audio.toggleMute()).toBe(false);
  expect(tones).toHaveLength(1);
});

test('the first touch wakes the sound, once, and a new volume holds from then on', () => {
  const { audio, master, contexts } = createSetup();
  // The first event uses up the pointerdown listener, and wake would keep an existing graph
  // anyway, so there is one context.
  document.dispatchEvent(new Event('pointerdown'));
  document.dispatchEvent(new Event('pointerdown'));
  // The settings hold 1.5 down to 1 before it reaches the gain.
  audio.setVolume(1.5);
  expect([contexts.length, master[0]?.value]).toEqual([1, 1]);
});

test.each(['suspended', 'interrupted'])('a finger that lifts wakes what was %s', state => {
  const { contexts } = createSetup();
  // Lifting a finger wakes only a graph that exists, so a touch has to make it first. That touch
  // also uses up its listener, which leaves the waking to pointerup.
  document.dispatchEvent(new Event('pointerdown'));
  contexts[0]!.state = state;
  document.dispatchEvent(new Event('pointerup'));
  expect(contexts).toMatchObject([{ state: 'running' }]);
});
