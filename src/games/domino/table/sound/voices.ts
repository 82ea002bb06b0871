import type { Voices } from './recipes';

/** Sounds fade to this: an exponential never reaches nothing. */
const SILENCE = 0.0001;
const ATTACK_S = 0.008;
const TAIL_S = 0.02;
const NOISE_S = 0.5;
/** Noise starts somewhere in this first part, so that no two knocks are the same. */
const NOISE_STARTS_S = 0.2;

export interface SoundGraph {
  context: AudioContext;
  /** The volume. After it, sounds that play together are evened out. */
  master: GainNode;
  noise: AudioBuffer;
}

const makeNoise = (context: AudioContext): AudioBuffer => {
  const length = Math.floor(context.sampleRate * NOISE_S);
  const buffer = context.createBuffer(1, length, context.sampleRate);
  const samples = buffer.getChannelData(0);
  for (let at = 0; at < length; at++) samples[at] = Math.random() * 2 - 1;
  return buffer;
};

export const createGraph = (context: AudioContext): SoundGraph => {
  const master = context.createGain();
  const compressor = context.createDynamicsCompressor();
  master.connect(compressor);
  compressor.connect(context.destination);
  return { context, master, noise: makeNoise(context) };
};

/** Voices that start at a time of the audio clock. Each is gone once it has sounded. */
export const voicesFrom = ({ context, master, noise }: SoundGraph, start: number): Voices => {
  /** A volume that passes through these levels at these times. */
  const shaped = (levels: readonly [at: number, level: number][]): GainNode => {
    const node = context.createGain();
    for (const [place, [at, level]] of levels.entries()) {
      if (place) node.gain.exponentialRampToValueAtTime(level, at);
      else node.gain.setValueAtTime(level, at);
    }
    node.connect(master);
    return node;
  };
  const noiseThrough = (type: BiquadFilterType, hz: number, q: number, out: GainNode) => {
    const source = context.createBufferSource();
    const filter = context.createBiquadFilter();
    source.buffer = noise;
    filter.type = type;
    filter.frequency.value = hz;
    filter.Q.value = q;
    source.connect(filter);
    filter.connect(out);
    return { source, filter };
  };

  return {
    tone(offset, hz, length, wave, peak, to) {
      const at = start + offset;
      const oscillator = context.createOscillator();
      oscillator.type = wave;
      oscillator.frequency.setValueAtTime(hz, at);
      if (to) oscillator.frequency.exponentialRampToValueAtTime(to, at + length);
      oscillator.connect(
        shaped([
          [at, SILENCE],
          [at + ATTACK_S, peak],
          [at + length, SILENCE],
        ]),
      );
      oscillator.start(at);
      oscillator.stop(at + length + TAIL_S);
    },
    noise(offset, length, hz, q, peak, filter = 'bandpass') {
      const at = start + offset;
      const fading = shaped([
        [at, peak],
        [at + length, SILENCE],
      ]);
      const { source } = noiseThrough(filter, hz, q, fading);
      source.start(at, Math.random() * NOISE_STARTS_S);
      source.stop(at + length + TAIL_S);
    },
    sweep(offset) {
      const at = start + offset;
      const passing = shaped([
        [at, SILENCE],
        [at + 0.36, 0.3],
        [at + 0.52, SILENCE],
      ]);
      const { source, filter } = noiseThrough('bandpass', 260, 1.2, passing);
      filter.frequency.setValueAtTime(260, at);
      filter.frequency.exponentialRampToValueAtTime(3400, at + NOISE_S);
      source.start(at);
      source.stop(at + NOISE_S);
    },
  };
};
