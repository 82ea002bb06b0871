import { tend, whenRunning } from './audioContext';
import { playCustomClip } from './clips';
import { soundOut } from './masterChain';
import { startTone } from './voice';

/** A ball that is hit: a thump that drops in pitch, and the hiss of leather or net. */
interface Thump {
  hz: number;
  peak: number;
  dur: number;
  hissPeak: number;
  hissDur: number;
  /** Seconds. */
  delay?: number;
}

const PASS: readonly Thump[] = [{ hz: 190, peak: 0.35, dur: 0.12, hissPeak: 0.22, hissDur: 0.07 }];
/** The strike, then the net. */
const SHOT: readonly Thump[] = [
  { hz: 130, peak: 0.8, dur: 0.2, hissPeak: 0.55, hissDur: 0.11 },
  { hz: 900, peak: 0.05, dur: 0.25, hissPeak: 0.25, hissDur: 0.3, delay: 0.42 },
];

const HISS_HZ = 1800;

const fadingNoise = (ctx: AudioContext, seconds: number): AudioBuffer => {
  const length = Math.ceil(ctx.sampleRate * seconds);
  const buffer = ctx.createBuffer(1, length, ctx.sampleRate);
  const noise = (_: unknown, place: number) => (Math.random() * 2 - 1) * (1 - place / length);
  buffer.getChannelData(0).set(Float32Array.from({ length }, noise));
  return buffer;
};

const thumpAndHiss = (ctx: AudioContext, out: AudioNode, thump: Thump): void => {
  const { hz, peak, dur, hissPeak, hissDur, delay = 0 } = thump;
  const at = ctx.currentTime + delay;
  const glide = { f0: hz, f1: Math.max(40, hz * 0.45) };
  startTone(ctx, { ...glide, a: 0, peak }, { at, dur, stop: at + dur + 0.03 }, { out });

  const hiss = ctx.createBufferSource();
  const filter = ctx.createBiquadFilter();
  const envelope = ctx.createGain();
  hiss.buffer = fadingNoise(ctx, hissDur);
  filter.type = 'bandpass';
  filter.frequency.value = HISS_HZ;
  envelope.gain.setValueAtTime(hissPeak, at);
  envelope.gain.exponentialRampToValueAtTime(0.0001, at + hissDur);
  hiss.connect(filter).connect(envelope).connect(out);
  hiss.start(at);
  tend(hiss, filter, envelope);
};

const playThumps = (key: string, thumps: readonly Thump[]): boolean =>
  whenRunning(ctx => {
    const out = soundOut();
    if (!out || playCustomClip(key)) return;
    for (const thump of thumps) thumpAndHiss(ctx, out, thump);
  });

export const playPassSound = (): boolean => playThumps('pass', PASS);
export const playShotSound = (): boolean => playThumps('shot', SHOT);
