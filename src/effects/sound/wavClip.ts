import { SOUND_SAMPLE_RATE } from '../../domain/app/soundMeta';
import { toRange } from './toRange';

/** Stored clips are mono WAV files of 16 bits, written as data URLs. */

const HEADER_BYTES = 44;
const FULL_SCALE = 32767;
/** A call takes only so many arguments. */
const BLOCK = 32768;

const toBase64 = (bytes: Uint8Array): string => {
  let text = '';
  for (let from = 0; from < bytes.length; from += BLOCK) {
    text += String.fromCharCode(...bytes.subarray(from, from + BLOCK));
  }
  return btoa(text);
};

export const encodeWav = (samples: ArrayLike<number>, rate = SOUND_SAMPLE_RATE): string => {
  const size = samples.length * 2;
  const bytes = new Uint8Array(HEADER_BYTES + size);
  const view = new DataView(bytes.buffer);
  const writeText = (at: number, text: string): void =>
    bytes.set(
      Uint8Array.from(text, letter => letter.charCodeAt(0)),
      at,
    );
  writeText(0, 'RIFF');
  view.setUint32(4, HEADER_BYTES - 8 + size, true);
  writeText(8, 'WAVEfmt ');
  view.setUint32(16, 16, true); // size of the format block
  view.setUint16(20, 1, true); // plain samples
  view.setUint16(22, 1, true); // one channel
  view.setUint32(24, rate, true);
  view.setUint32(28, rate * 2, true); // bytes a second
  view.setUint16(32, 2, true); // bytes a sample
  view.setUint16(34, 16, true); // bits a sample
  writeText(36, 'data');
  view.setUint32(40, size, true);
  for (let place = 0; place < samples.length; place++) {
    const sample = Math.min(1, Math.max(-1, samples[place]!));
    view.setInt16(HEADER_BYTES + place * 2, Math.round(sample * FULL_SCALE), true);
  }
  return `data:audio/wav;base64,${toBase64(bytes)}`;
};

/** The mean of all channels. */
export const mixDown = (channels: readonly Float32Array[]): Float32Array<ArrayBuffer> =>
  Float32Array.from(channels[0] ?? [], (_, place) => {
    let sum = 0;
    for (const channel of channels) sum += channel[place] ?? 0;
    return sum / channels.length;
  });

export const peakOf = (samples: ArrayLike<number>): number => {
  let peak = 0;
  for (let place = 0; place < samples.length; place++) {
    peak = Math.max(peak, Math.abs(samples[place]!));
  }
  return peak;
};

/** Waves of the low-pass filter on each side of a sample, and table entries for each. */
const LOBES = 16;
const FINENESS = 1024;
/** Of the highest pitch that the new rate can hold; the filter needs the rest to close. */
const PASSED = 0.93;
/** A cut through a loud sound would click. */
const FADE_SECONDS = 0.005;

/** A windowed sinc, from its middle outwards. */
const filterTable = (): Float32Array =>
  Float32Array.from({ length: LOBES * FINENESS + 1 }, (_, entry) => {
    const x = (Math.PI * entry) / FINENESS;
    const window = 0.5 + 0.5 * Math.cos(x / LOBES);
    return entry ? (Math.sin(x) / x) * window : 1;
  });

/** The stretch from `start` to `end` seconds, at the rate of stored clips and with the volume in it. */
export const trimClip = (
  mono: Float32Array,
  rate: number,
  start: number,
  end: number,
  vol: number,
): Float32Array<ArrayBuffer> => {
  const from = toRange(start, 0, mono.length / rate);
  const seconds = toRange(end, from, mono.length / rate) - from;
  const clip = new Float32Array(Math.round(seconds * SOUND_SAMPLE_RATE));
  const table = filterTable();
  const step = rate / SOUND_SAMPLE_RATE;
  const lobe = Math.max(1, step) / PASSED;
  const reach = LOBES * lobe;
  const fade = FADE_SECONDS * SOUND_SAMPLE_RATE;
  for (let place = 0; place < clip.length; place++) {
    const middle = from * rate + place * step;
    const last = Math.min(mono.length - 1, Math.floor(middle + reach));
    let sum = 0;
    for (let source = Math.max(0, Math.ceil(middle - reach)); source <= last; source++) {
      sum += mono[source]! * table[Math.round((Math.abs(source - middle) / lobe) * FINENESS)]!;
    }
    const faded = Math.min(1, place / fade, (clip.length - 1 - place) / fade);
    clip[place] = (sum / lobe) * faded * vol;
  }
  return clip;
};
