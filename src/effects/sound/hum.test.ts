// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import {
  chargeLevelStep,
  humCutoff,
  humGain,
  humRate,
  setCardHumLevel,
  startCardHum,
  stopCardHum,
  zapInterval,
} from './hum';
import { clipUrl, type FakeAudio, stubAudio } from './testAudio';

vi.useFakeTimers();

test('a held card charges in 2.4 seconds, drains slowly and never jumps', () => {
  const hold = (level: number, steps: number, held: boolean): number =>
    Array.from({ length: steps }).reduce<number>(at => chargeLevelStep(at, 1 / 60, held), level);
  const full = hold(0, 150, true);
  expect(full).toBe(1);
  expect(hold(full, 60, false)).toBeCloseTo(6 / 7, 5);
  expect(chargeLevelStep(0, 99, true)).toBeCloseTo(0.1 / 2.4, 9);
  expect(chargeLevelStep(Number.NaN, 0, true)).toBe(0);
});

test.each([
  [0, 0.3, 0.92, 700, [770, 1430]],
  [1, 1, 1.22, 9800, [175, 325]],
])('at a charge of %i', (level, gain, rate, cutoff, zaps) => {
  expect(humGain(level)).toBeCloseTo(gain, 9);
  expect(humRate(level)).toBeCloseTo(rate, 9);
  expect(humCutoff(level)).toBe(cutoff);
  expect([zapInterval(level, 0), zapInterval(level, 1)]).toEqual(zaps);
});

let audio: FakeAudio | undefined;
const setHidden = (hidden: boolean): void => {
  Object.defineProperty(document, 'hidden', { value: hidden, configurable: true });
  document.dispatchEvent(new Event('visibilitychange'));
};

beforeEach(async () => {
  localStorage.clear();
  setHidden(false);
  // The page has one context for life.
  audio ??= stubAudio();
  const { setCustomClip } = await import('./clips');
  setCustomClip('card-hum', clipUrl('hum'), 0.5);
  await vi.advanceTimersByTimeAsync(0);
  audio.started.length = 0;
});

test('one hum plays, as loud as the charge, until the card is let go', () => {
  startCardHum(0);
  startCardHum(1);
  expect(audio!.started.length).toBe(1);
  const [gain] = audio!.started[0]!.gains;
  expect(gain!.value).toBeCloseTo(0.5 * 0.3, 9);
  setCardHumLevel(0.01);
  expect(gain!.value).toBeCloseTo(0.5 * 0.3, 9);
  setCardHumLevel(1);
  expect(gain!.value).toBeCloseTo(0.5, 9);
  vi.advanceTimersByTime(1430);
  const zaps = audio!.started.length;
  expect(zaps).toBeGreaterThan(1);
  stopCardHum();
  vi.advanceTimersByTime(5000);
  expect([gain!.value, audio!.started.length]).toEqual([0, zaps]);
});

test('the hum ends with the page out of sight, and starts neither there nor without the switch', () => {
  startCardHum();
  const [gain] = audio!.started[0]!.gains;
  setHidden(true);
  expect(gain!.value).toBe(0);
  startCardHum();
  setHidden(false);
  localStorage.setItem('zq_lock_sound', 'off');
  startCardHum();
  expect(audio!.started.length).toBe(1);
});

test('a card that was let go while the sound still woke up stays silent', async () => {
  // Nothing played for long: asleep, but free to wake without a touch.
  audio!.onstatechange!();
  await vi.advanceTimersByTimeAsync(11_000);
  expect(audio!.state).toBe('suspended');
  startCardHum();
  stopCardHum();
  await vi.advanceTimersByTimeAsync(0);
  expect(audio!.started.length).toBe(0);
  startCardHum();
  await vi.advanceTimersByTimeAsync(0);
  expect(audio!.started.length).toBe(1);
  stopCardHum();
});
