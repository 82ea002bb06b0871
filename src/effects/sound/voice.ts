import { seededRandom } from '../../domain/base/seededRandom';
import { tend } from './audioContext';

/** Two things make every built-in sound: an oscillator, or noise through a filter. */

export interface VoiceOptions {
  /** Hz, gliding to `f1` over the voice's length. */
  f0?: number;
  f1?: number;
  /** Loudness at the top, 0 to 1. */
  peak?: number;
  /** Seconds to the top. */
  a?: number;
  /** Share that also echoes. */
  wet?: number;
}

export interface ToneOptions extends VoiceOptions {
  type?: OscillatorType;
}

export interface NoiseOptions extends VoiceOptions {
  type?: BiquadFilterType;
  q?: number;
}

/** One sound in a score: what plays it, seconds from the score's start, seconds long, and how. */
export type Note =
  | readonly [voice: 'tone', at: number, dur: number, options: ToneOptions]
  | readonly [voice: 'noise', at: number, dur: number, options: NoiseOptions];

/** As good as silent; ramps can't reach zero itself. */
const SILENT = 0.0001;
const NOISE_SECONDS = 2;
/** Noises begin at different places, so that no two sound alike. */
const NOISE_OFFSET_SECONDS = 1.5;

const noises = new WeakMap<BaseAudioContext, AudioBuffer>();

export const noiseBuffer = (ctx: BaseAudioContext): AudioBuffer => {
  const known = noises.get(ctx);
  if (known) return known;
  const length = Math.max(2, Math.floor(ctx.sampleRate * NOISE_SECONDS));
  const buffer = ctx.createBuffer(1, length, ctx.sampleRate);
  const random = seededRandom(12648430);
  buffer.getChannelData(0).set(Float32Array.from({ length }, () => random() * 2 - 1));
  noises.set(ctx, buffer);
  return buffer;
};

interface Timing {
  at: number;
  dur: number;
  /** When the source stops: a little after the voice has faded. */
  stop: number;
}

interface Outputs {
  out: AudioNode;
  /** Where the echoing share goes, if there are echoes. */
  send?: AudioNode | null;
}

const glide = (param: AudioParam, { f0 = 0, f1 }: VoiceOptions, { at, dur }: Timing): void => {
  param.setValueAtTime(f0, at);
  if (f1) param.exponentialRampToValueAtTime(f1, at + dur);
};

/** From silence up to the peak and back, then to the outputs. Answers the nodes it took. */
const shape = (
  sound: AudioNode,
  { a = 0, peak = 0, wet = 0 }: VoiceOptions,
  { at, dur }: Timing,
  { out, send }: Outputs,
): AudioNode[] => {
  const envelope = sound.context.createGain();
  envelope.gain.setValueAtTime(SILENT, at);
  envelope.gain.exponentialRampToValueAtTime(peak, at + a);
  envelope.gain.exponentialRampToValueAtTime(SILENT, at + dur);
  sound.connect(envelope).connect(out);
  if (!send || wet <= 0) return [envelope];
  const echo = sound.context.createGain();
  echo.gain.value = wet;
  envelope.connect(echo).connect(send);
  return [envelope, echo];
};

export const startTone = (
  ctx: BaseAudioContext,
  options: ToneOptions,
  timing: Timing,
  outputs: Outputs,
): void => {
  const source = ctx.createOscillator();
  source.type = options.type ?? 'sine';
  glide(source.frequency, options, timing);
  const nodes = shape(source, options, timing, outputs);
  source.start(timing.at);
  source.stop(timing.stop);
  tend(source, ...nodes);
};

export const startNoise = (
  ctx: BaseAudioContext,
  options: NoiseOptions,
  timing: Timing,
  outputs: Outputs,
  random: () => number = Math.random,
): void => {
  const source = ctx.createBufferSource();
  source.buffer = noiseBuffer(ctx);
  source.loop = true;
  const filter = ctx.createBiquadFilter();
  filter.type = options.type ?? 'bandpass';
  filter.Q.value = options.q ?? 1;
  glide(filter.frequency, options, timing);
  const nodes = shape(source.connect(filter), options, timing, outputs);
  source.start(timing.at, random() * NOISE_OFFSET_SECONDS);
  source.stop(timing.stop);
  tend(source, filter, ...nodes);
};
