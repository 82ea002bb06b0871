import { expect, test } from 'vitest';
import { isWavDataUrl } from '../../domain/app/soundMeta';
import { encodeWav, mixDown, peakOf, trimClip } from './wavClip';

const bytesOf = (url: string): Uint8Array<ArrayBuffer> =>
  Uint8Array.from(atob(url.slice(url.indexOf(',') + 1)), letter => letter.charCodeAt(0));

test('a clip is written as a plain WAV file', () => {
  const url = encodeWav([1, -1, 0.5, -0.5, 2, -2]);
  expect(isWavDataUrl(url)).toBe(true);
  const bytes = bytesOf(url);
  const header = new DataView(bytes.buffer);
  const text = (at: number): string => new TextDecoder().decode(bytes.subarray(at, at + 4));
  expect([0, 8, 12, 36].map(text)).toEqual(['RIFF', 'WAVE', 'fmt ', 'data']);
  // Sizes, rate and bytes a second; then plain samples, one channel, 2 bytes, 16 bits.
  const longs = [4, 16, 24, 28, 40].map(at => header.getUint32(at, true));
  expect(longs).toEqual([48, 16, 16_000, 32_000, 12]);
  expect([20, 22, 32, 34].map(at => header.getUint16(at, true))).toEqual([1, 1, 2, 16]);
  const samples = Array.from({ length: 6 }, (_, place) => header.getInt16(44 + place * 2, true));
  expect(samples).toEqual([32767, -32767, 16384, -16383, 32767, -32767]);
  expect(bytesOf(encodeWav([])).length).toBe(44);
});

test('the longest clip can be stored', () => {
  expect(encodeWav(new Float32Array(96_000)).length).toBe(256_082);
});

test('channels are mixed to their mean', () => {
  expect([...mixDown([Float32Array.of(1, 1), Float32Array.of(0, -1)])]).toEqual([0.5, 0]);
  expect(mixDown([]).length).toBe(0);
});

const RATE = 44_100;
const tone = (hz: number, seconds = 1): Float32Array =>
  Float32Array.from({ length: RATE * seconds }, (_, n) => Math.sin((2 * Math.PI * hz * n) / RATE));

test('a cut keeps what its new rate can hold, and nothing else', () => {
  const kept = trimClip(tone(1000), RATE, 0.25, 0.75, 0.5);
  expect(kept.length).toBe(8000);
  // The same wave, half as loud, at its place in the recording.
  const wave = (place: number): number =>
    0.5 * Math.sin(2 * Math.PI * 1000 * (0.25 + place / 16000));
  const error = kept.slice(100, -100).map((sample, place) => sample - wave(place + 100));
  expect(peakOf(error)).toBeLessThan(0.002);
  // Without a filter, 10,000 Hz would come back as 6,000.
  expect(peakOf(trimClip(tone(10_000), RATE, 0.25, 0.75, 1).slice(100, -100))).toBeLessThan(0.002);
});

test('a cut through a loud sound begins and ends in silence', () => {
  const clip = trimClip(new Float32Array(RATE).fill(1), RATE, 0.1, 0.9, 1);
  expect([clip[0], clip.at(-1)]).toEqual([0, 0]);
  expect(clip[6400]).toBeCloseTo(1, 2);
  expect(trimClip(tone(440), RATE, 0.5, 9, 1).length).toBe(8000);
});
