import { seededRandom } from '../../domain/base/seededRandom';
import { masterChain } from './masterChain';

const SECONDS = 1.1;
const WET = 0.3;
/** Silence before the first echo. */
const DELAY_SECONDS = 0.008;
const FADE_SECONDS = 0.06;
/** 60 dB down after this long. */
const DECAY_SECONDS = 0.8;

/** A small hall made of noise, bright at first and darker as it dies away. */
export const makeReverbImpulse = (ctx: BaseAudioContext, seconds = SECONDS): AudioBuffer => {
  const { sampleRate } = ctx;
  const length = Math.max(2, Math.floor(sampleRate * seconds));
  const delay = Math.floor(sampleRate * DELAY_SECONDS);
  const impulse = ctx.createBuffer(2, length, sampleRate);
  for (const channel of [0, 1]) {
    const samples = impulse.getChannelData(channel);
    const random = seededRandom(20973 + channel * 7919);
    let tone = 0;
    for (let place = delay; place < length; place++) {
      const time = (place - delay) / sampleRate;
      const brightness = 0.7 * Math.exp(-time / 0.22) + 0.1;
      tone += brightness * (2 * random() - 1 - tone);
      const fade = Math.min(1, (length - place) / (sampleRate * FADE_SECONDS));
      samples[place] = tone * Math.exp((-6.9 * time) / DECAY_SECONDS) * fade;
    }
  }
  return impulse;
};

export const createReverb = (ctx: BaseAudioContext, dest: AudioNode, wet = WET) => {
  const input = ctx.createGain();
  const convolver = ctx.createConvolver();
  const output = ctx.createGain();
  convolver.buffer = makeReverbImpulse(ctx);
  output.gain.value = wet;
  input.connect(convolver).connect(output).connect(dest);
  return { input, convolver, output };
};

const sends = new WeakMap<AudioNode, GainNode>();

/** Where a voice sends what should echo. Only the highest audio level has echoes. */
export const reverbSend = (level: number): GainNode | null => {
  const chain = level === 3 ? masterChain() : null;
  if (!chain) return null;
  try {
    const send = sends.get(chain.input) ?? createReverb(chain.ctx, chain.input).input;
    sends.set(chain.input, send);
    return send;
  } catch {
    return null;
  }
};
