import { audioContext } from './audioContext';
import { audioLevel } from './audioLevel';
import { soundOut } from './masterChain';
import { reverbSend } from './reverb';
import { type NoiseOptions, type Note, startNoise, startTone, type ToneOptions } from './voice';

/** The voices of lightning and slam: rougher than the kit's, and taken as they are written. */

const MASTER_GAIN = 0.62;
const TAIL_SECONDS = 0.05;
const HUSH_SECONDS = 0.06;
/** The exponential ramp needs somewhere to go. */
const LOWEST_PEAK = 0.0002;

let current: { ctx: AudioContext; master: GainNode } | null = null;

/** One gain over all that is heard of a lock; null without audio. */
export const lockMaster = (): { ctx: AudioContext; master: GainNode } | null => {
  const ctx = audioContext();
  const out = soundOut();
  if (!ctx || !out) return null;
  if (current?.ctx === ctx) return current;
  const master = ctx.createGain();
  master.gain.value = MASTER_GAIN;
  master.connect(out);
  current = { ctx, master };
  return current;
};

/** Fades out all that still sounds, or would sound later, of the last lock. */
export const hushLock = (): void => {
  const hushed = current;
  current = null;
  hushed?.master.gain.setTargetAtTime(0, hushed.ctx.currentTime, HUSH_SECONDS);
};

const place = (at: number, dur: number) => ({ at, dur, stop: at + dur + TAIL_SECONDS });

const outputs = (master: AudioNode, wet: number | undefined) => ({
  out: master,
  send: wet ? reverbSend(audioLevel()) : null,
});

export const noiseHit = (
  at: number,
  dur: number,
  { type = 'lowpass', f0 = 800, a = 0.004, peak = 0.5, wet = 0, ...rest }: NoiseOptions = {},
): void => {
  const lock = lockMaster();
  if (!lock) return;
  const options = { type, f0, a, peak: Math.max(LOWEST_PEAK, peak), wet: wet * MASTER_GAIN };
  startNoise(lock.ctx, { ...rest, ...options }, place(at, dur), outputs(lock.master, wet));
};

export const toneHit = (
  at: number,
  dur: number,
  { type = 'sine', f0 = 200, a = 0.004, peak = 0.4, wet = 0, ...rest }: ToneOptions = {},
): void => {
  const lock = lockMaster();
  if (!lock) return;
  const options = { type, f0, a, peak: Math.max(LOWEST_PEAK, peak), wet: wet * MASTER_GAIN };
  startTone(lock.ctx, { ...rest, ...options }, place(at, dur), outputs(lock.master, wet));
};

export const playHits = (notes: readonly Note[], start: number): void => {
  for (const [voice, at, dur, options] of notes) {
    if (voice === 'tone') toneHit(start + at, dur, options);
    else noiseHit(start + at, dur, options);
  }
};
