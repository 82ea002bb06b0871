import { toRange } from './toRange';
import {
  type NoiseOptions,
  type Note,
  startNoise,
  startTone,
  type ToneOptions,
  type VoiceOptions,
} from './voice';

/** The voices that the app's sounds are written for; whatever they are asked, they stay playable. */
interface VoiceKit {
  tone(at: number, dur: number, options?: ToneOptions): void;
  noise(at: number, dur: number, options?: NoiseOptions): void;
  /** How many voices were started. */
  voices(): number;
  /** When the last of them stops. */
  end(): number;
}

interface KitOptions {
  /** Where the echoing share goes. */
  send?: AudioNode | null;
  rng?: () => number;
  gain?: number;
}

const TAIL_SECONDS = 0.03;
/** Of the voice's length. */
const LONGEST_ATTACK = 0.6;

const startTime = (at: number): number => (Number.isFinite(at) ? Math.max(0, at) : 0);
const hertz = (frequency: unknown): number => toRange(frequency, 20, 20000);

const playable = <Options extends VoiceOptions>(options: Options, dur: number): Options => ({
  ...options,
  f0: hertz(options.f0),
  f1: options.f1 ? hertz(options.f1) : undefined,
  peak: toRange(options.peak, 0.0002, 0.9),
  a: toRange(options.a ?? 0.004, 0.001, dur * LONGEST_ATTACK),
  wet: toRange(options.wet, 0, 1),
});

export const createVoiceKit = (
  ctx: BaseAudioContext,
  dest: AudioNode,
  { send = null, rng = Math.random, gain = 1 }: KitOptions = {},
): VoiceKit => {
  const out = ctx.createGain();
  out.gain.value = toRange(gain, 0, 1);
  out.connect(dest);
  let voices = 0;
  let end = 0;

  const time = (at: number, seconds: number) => {
    const start = startTime(at);
    const dur = toRange(seconds, 0.02, 2.2);
    const stop = start + dur + TAIL_SECONDS;
    voices += 1;
    end = Math.max(end, stop);
    return { at: start, dur, stop };
  };

  return {
    tone: (at, seconds, options = {}) => {
      const timing = time(at, seconds);
      startTone(ctx, playable(options, timing.dur), timing, { out, send });
    },
    noise: (at, seconds, options = {}) => {
      const timing = time(at, seconds);
      const voice = { ...playable(options, timing.dur), q: toRange(options.q ?? 1, 0.1, 20) };
      startNoise(ctx, voice, timing, { out, send }, rng);
    },
    voices: () => voices,
    end: () => end,
  };
};

type Recipe = (kit: VoiceKit, at: number, level: number) => void;

interface RecipeOptions {
  /** 1 to 3: the higher, the more voices. */
  level?: number;
  send?: AudioNode | null;
  rng?: () => number;
  /** A little quieter. */
  gentle?: boolean;
}

const GENTLE_GAIN = 0.7;

/** Makes a recipe playable on any context. `end` counts from the start. */
export const soundRecipe =
  (recipe: Recipe) =>
  (
    ctx: BaseAudioContext,
    dest: AudioNode,
    at: number,
    { level: wanted = 2, send = null, rng, gentle = false }: RecipeOptions = {},
  ): { voices: number; end: number } => {
    const level = Number.isFinite(wanted) ? toRange(Math.round(wanted), 1, 3) : 2;
    const start = startTime(at);
    const kit = createVoiceKit(ctx, dest, {
      send: level === 3 ? send : null,
      rng,
      gain: gentle ? GENTLE_GAIN : 1,
    });
    recipe(kit, start, level);
    return { voices: kit.voices(), end: Math.max(0, kit.end() - start) };
  };

/** The notes of each level are added to those below it. */
export type Score = Readonly<Record<1 | 2 | 3, readonly Note[]>>;

export const playScore =
  (score: Score): Recipe =>
  (kit, start, level) => {
    for (const step of [1, 2, 3] as const) {
      if (step > level) return;
      for (const [voice, at, dur, options] of score[step]) {
        if (voice === 'tone') kit.tone(start + at, dur, options);
        else kit.noise(start + at, dur, options);
      }
    }
  };
