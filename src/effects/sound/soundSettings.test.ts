import { beforeEach, expect, test, vi } from 'vitest';
import { brokenStorage, createTestStorage } from '../../core/device/testStorage';
import { SHAPER_TRIM, softClip, softClipCurve } from './masterChain';
import { onVolumeChange, setVolume, volume, volumeGain } from './soundSettings';

beforeEach(() => {
  vi.stubGlobal('localStorage', createTestStorage());
  setVolume(80);
});

test.each([
  [55.5, 56],
  ['30', 30],
  [140, 100],
  [-5, 0],
  ['', 80],
  [null, 80],
  [true, 80],
  ['loud', 80],
  [Number.NaN, 80],
])('the volume %s gives %s', (wanted, result) => {
  const heard = vi.fn();
  const stop = onVolumeChange(heard);
  expect(setVolume(wanted)).toBe(result);
  stop();
  expect(volume()).toBe(result);
  expect(localStorage.getItem('zq_volume')).toBe(String(result));
  expect(heard.mock.calls).toEqual(result === 80 ? [] : [[result]]);
});

test('a volume that cannot be kept holds until the page closes', () => {
  vi.stubGlobal('localStorage', brokenStorage);
  setVolume(20);
  expect(volume()).toBe(20);
  vi.stubGlobal('localStorage', createTestStorage({ zq_volume: 'loud' }));
  expect(volume()).toBe(20);
});

test.each([
  [80, 1],
  [0, 0],
  [50, 0.390625],
  [100, 1.5625],
  [Number.NaN, 1],
])('volume %s is a gain of %s', (value, gain) => {
  expect(volumeGain(value)).toBeCloseTo(gain, 9);
});

test('quiet samples pass untouched and no sample reaches full scale', () => {
  expect(softClip(0.5)).toBe(0.5);
  expect(softClip(5)).toBeLessThan(0.95);
  expect(softClip(-5)).toBe(-softClip(5));
  expect(softClip(1_000_000) * SHAPER_TRIM).toBeCloseTo(0.8556, 4);
  const curve = softClipCurve();
  expect([curve.length, curve[1024], curve[1024 + 256]]).toEqual([2049, 0, 0.5]);
});
