import { audioContext } from './audioContext';
import { onVolumeChange, volume, volumeGain } from './soundSettings';

/** What every sound passes on its way out: volume, compressor, a soft limit, a trim. */
interface MasterChain {
  input: GainNode;
  comp: DynamicsCompressorNode;
  shaper: WaveShaperNode;
  trim: GainNode;
}

/** Louder samples are bent, never cut: nothing gets beyond the knee plus the reach. */
export const SOFT_CLIP_KNEE = 0.8;
const SOFT_CLIP_REACH = 0.12;
/** The shaper's oversampling filter overshoots on a hard strike, by up to a fifth: bent once more. */
const GUARD_KNEE = 0.92;
const GUARD_REACH = 0.08;
/** Leaves room for what the speaker's own filters add. */
export const SHAPER_TRIM = 0.93;
/** The shaper reads from -1 to 1; its curve covers twice that, behind a gain of a half. */
const SHAPER_RANGE = 2;
const GLIDE_SECONDS = 0.02;

const bend = (sample: number, knee: number, reach: number): number => {
  const size = Math.abs(sample);
  if (size <= knee) return sample;
  return Math.sign(sample) * (knee + reach * Math.tanh((size - knee) / reach));
};

export const softClip = (sample: number): number => bend(sample, SOFT_CLIP_KNEE, SOFT_CLIP_REACH);

const CURVE_POINTS = 2049;

/** The rule at evenly spread samples from -range to range. */
const sampleRule = (points: number, range: number, rule: (sample: number) => number) =>
  Float32Array.from({ length: points }, (_, place) =>
    rule(((place / (points - 1)) * 2 - 1) * range),
  );

export const softClipCurve = (points = CURVE_POINTS): Float32Array<ArrayBuffer> =>
  sampleRule(points, SHAPER_RANGE, softClip);

const guardCurve = (): Float32Array<ArrayBuffer> =>
  sampleRule(CURVE_POINTS, 1, sample => bend(sample, GUARD_KNEE, GUARD_REACH));

let sharedCurve: Float32Array<ArrayBuffer> | undefined;

export const createMasterChain = (
  ctx: BaseAudioContext,
  atVolume = 80,
  out: AudioNode = ctx.destination,
): MasterChain => {
  const input = ctx.createGain();
  const comp = ctx.createDynamicsCompressor();
  const halved = ctx.createGain();
  const shaper = ctx.createWaveShaper();
  const guard = ctx.createWaveShaper();
  const trim = ctx.createGain();
  input.gain.value = volumeGain(atVolume);
  comp.threshold.value = -14;
  comp.knee.value = 12;
  comp.ratio.value = 4;
  comp.attack.value = 0.004;
  comp.release.value = 0.22;
  halved.gain.value = 1 / SHAPER_RANGE;
  sharedCurve ??= softClipCurve();
  shaper.curve = sharedCurve;
  try {
    shaper.oversample = '2x';
  } catch {
    // The limit holds without it.
  }
  guard.curve = guardCurve();
  trim.gain.value = SHAPER_TRIM;
  input.connect(comp).connect(halved).connect(shaper);
  shaper.connect(guard).connect(trim).connect(out);
  return { input, comp, shaper, trim };
};

let current: (MasterChain & { ctx: AudioContext }) | null = null;

/** The chain of the page's context; null without audio. */
export const masterChain = (): (MasterChain & { ctx: AudioContext }) | null => {
  const ctx = audioContext();
  if (!ctx) return null;
  if (current?.ctx === ctx) return current;
  try {
    current = { ctx, ...createMasterChain(ctx, volume()) };
  } catch {
    current = null;
  }
  return current;
};

/** Where a sound goes: the chain, or straight out where none could be built. */
export const soundOut = (): AudioNode | null =>
  masterChain()?.input ?? audioContext()?.destination ?? null;

onVolumeChange(value => {
  current?.input.gain.setTargetAtTime(volumeGain(value), current.ctx.currentTime, GLIDE_SECONDS);
});
