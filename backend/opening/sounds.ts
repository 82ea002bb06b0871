import { SOUND_SAMPLE_RATE } from '../../src/domain/app/soundMeta';
import { type Random, randomFor } from '../football/random';

/** One voice of a clip: its level at a time in seconds. */
type Voice = (time: number) => number;

const TURN = 2 * Math.PI;
const HEADER_BYTES = 44;
const SECONDS = 3.6;

/** Rises to 1 within `attack` seconds, holds, and fades out over the last `release` ones. */
const envelope = (time: number, attack: number, end: number, release: number): number =>
  Math.max(0, Math.min(1, time / attack, (end - time) / release));

/** Lets the tones around one pitch through. */
const bandPass = (pitch: number, width: number): ((level: number) => number) => {
  const step = 2 * Math.sin((Math.PI * pitch) / SOUND_SAMPLE_RATE);
  let low = 0;
  let band = 0;
  return level => {
    band += step * (level - low - width * band);
    low += step * band;
    return band;
  };
};

/** Noise around one pitch: what is left of thousands of voices from afar. */
const roar = (random: Random, pitch: number): Voice => {
  const first = bandPass(pitch, 0.9);
  const second = bandPass(pitch * 1.15, 0.9);
  return () => second(first(random() * 2 - 1));
};

/** People who shout one long vowel, each a little off the others, up and down again. */
const shouts = (random: Random, count: number): Voice => {
  const people = Array.from({ length: count }, () => ({
    pitch: 190 * 2 ** (random() * 1.3),
    start: random() * 0.35,
    length: 1.2 + random() * 1.6,
    phase: random() * TURN,
  }));
  return time =>
    people.reduce((sum, { pitch, start, length, phase }) => {
      const own = time - start;
      if (own < 0 || own > length) return sum;
      // The pitch rises and falls again in an arc over the whole shout.
      const arc = (own * (length - own)) / length;
      const wave = Math.sin(TURN * pitch * (own + 0.06 * arc) + phase);
      // A distorted wave has overtones, as a voice does.
      return sum + wave * (1.5 - wave * wave) * envelope(own, 0.15, length, 0.7);
    }, 0) / Math.sqrt(count);
};

/** A hand drum. Low strokes are D, sharp ones T; a letter lasts an eighth. */
const drum = (random: Random, rhythm: string, eighth: number): Voice => {
  const length = rhythm.length * eighth;
  return time => {
    const inBar = time % length;
    const own = inBar % eighth;
    const stroke = rhythm[Math.floor(inBar / eighth)];
    if (stroke === 'D') {
      return Math.sin(TURN * (78 * own + 1.4 * (1 - Math.exp(-own * 26)))) * Math.exp(-own * 13);
    }
    return stroke === 'T' ? (random() * 2 - 1) * Math.exp(-own * 45) * 1.3 : 0;
  };
};

const record = (seconds: number, sound: Voice): Float64Array => {
  const levels = new Float64Array(Math.floor(seconds * SOUND_SAMPLE_RATE));
  for (let n = 0; n < levels.length; n++) levels[n] = sound(n / SOUND_SAMPLE_RATE);
  return levels;
};

/** A clip as the app stores it: 16-bit WAV, as loud as it can be without being cut off. */
const toWav = (levels: Float64Array): string => {
  const loudest = levels.reduce((most, level) => Math.max(most, Math.abs(level)), 1e-6);
  const samples = Int16Array.from(levels, level => Math.round((level / loudest) * 32_000));
  const header = Buffer.alloc(HEADER_BYTES);
  header.write('RIFF', 0);
  header.writeUInt32LE(HEADER_BYTES - 8 + samples.byteLength, 4);
  header.write('WAVEfmt ', 8);
  header.writeUInt32LE(16, 16);
  header.writeUInt16LE(1, 20);
  header.writeUInt16LE(1, 22);
  header.writeUInt32LE(SOUND_SAMPLE_RATE, 24);
  header.writeUInt32LE(SOUND_SAMPLE_RATE * 2, 28);
  header.writeUInt16LE(2, 32);
  header.writeUInt16LE(16, 34);
  header.write('data', 36);
  header.writeUInt32LE(samples.byteLength, 40);
  const file = Buffer.concat([header, Buffer.from(samples.buffer)]);
  return `data:audio/wav;base64,${file.toString('base64')}`;
};

const crowd = (random: Random, seconds: number): Voice => {
  const bands = [roar(random, 380), roar(random, 820), roar(random, 1700)];
  const voices = shouts(random, 10);
  return time => {
    const noise = bands[0]!(time) + bands[1]!(time) * 0.9 + bands[2]!(time) * 0.4;
    const surge = 1 + 0.18 * Math.sin(TURN * 0.9 * time);
    return (noise * 2.2 * surge + voices(time) * 0.22) * envelope(time, 0.22, seconds, 1.6);
  };
};

/** Slot -> its name and clip: a stadium that erupts, and one in Cairo that drums along. */
export const makeSounds = (): Record<string, { name: string; clip: string }> => {
  const stadium = record(SECONDS, crowd(randomFor(1, 'crowd'), SECONDS));
  const rhythm = drum(randomFor(3, 'drum'), 'DT-TD-T-', 0.15);
  const drums = record(SECONDS, time => rhythm(time) * envelope(time, 0.01, SECONDS, 0.8));
  return {
    goal: { name: 'The crowd erupts', clip: toWav(stadium) },
    'goal-9001': {
      name: 'Cairo drums',
      clip: toWav(stadium.map((level, n) => 0.8 * level + drums[n]!)),
    },
  };
};
