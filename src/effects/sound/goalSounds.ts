import { tend, whenUnlocked } from './audioContext';
import { hasClip, playCustomClip } from './clips';
import { soundOut } from './masterChain';
import { playGoalFanfare } from './playRecipe';

/** Two beeps like a referee's whistle: start and length in seconds. */
const BEEPS = [
  [0, 0.28],
  [0.34, 0.55],
] as const;
const WHISTLE_HZ = 2900;
/** The pea in the whistle: how often the tone wavers, and how far. */
const WAVER_HZ = 38;
const WAVER_DEPTH_HZ = 90;
const BEEP_PEAK = 0.14;

const beep = (ctx: AudioContext, out: AudioNode, at: number, dur: number): void => {
  const tone = ctx.createOscillator();
  const waver = ctx.createOscillator();
  const depth = ctx.createGain();
  const envelope = ctx.createGain();
  tone.frequency.value = WHISTLE_HZ;
  waver.frequency.value = WAVER_HZ;
  depth.gain.value = WAVER_DEPTH_HZ;
  envelope.gain.setValueAtTime(0.0001, at);
  envelope.gain.exponentialRampToValueAtTime(BEEP_PEAK, at + 0.02);
  envelope.gain.exponentialRampToValueAtTime(0.0001, at + dur);
  waver.connect(depth).connect(tone.frequency);
  tone.connect(envelope).connect(out);
  for (const source of [tone, waver]) {
    source.start(at);
    source.stop(at + dur + 0.05);
  }
  tend(tone, envelope);
  tend(waver, depth);
};

export const fallbackPing = (): boolean =>
  whenUnlocked(ctx => {
    const out = soundOut();
    if (!out) return;
    for (const [at, dur] of BEEPS) beep(ctx, out, ctx.currentTime + at, dur);
  });

/** The sound of a slot: the league's own clip, the general one, else what is built in. */
export const playGoalSound = (key: string, leagueId?: string | number | null): boolean => {
  const clip = [`${key}-${leagueId ?? ''}`, key].find(hasClip);
  if (clip && playCustomClip(clip)) return true;
  return key.startsWith('goal') ? playGoalFanfare() : fallbackPing();
};
