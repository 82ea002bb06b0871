import { tend, whenUnlocked } from './audioContext';
import { humCutoff, humGain, humRate, zapInterval } from './charge';
import { clipBuffer, clipVolume, hasClip, playClipAt } from './clips';
import { lockMaster, playHits } from './lockVoices';
import { buzzBuffer, decodeBuzz } from './recordings';
import { lockSoundOn } from './soundSettings';
import { toRange } from './toRange';
import type { Note } from './voice';

export * from './charge';

/** The electric hum under a card that is held. There is one at most. */
interface Hum {
  level: number;
  /** Plays the owner's clip, which keeps its own pitch and colour. */
  isCustom: boolean;
  source: AudioBufferSourceNode;
  filter: BiquadFilterNode;
  gain: GainNode;
  zapTimer?: ReturnType<typeof setTimeout>;
}

/** So quiet that even the tick of a button stands out. */
const RECORDING_VOLUME = 0.045;
/** Below this, a hum only takes the room that other sounds need; a phone doesn't even play it. */
const LOWEST_HZ = 320;
const OPEN_FILTER_HZ = 20_000;
const SMALLEST_CHANGE = 0.012;
/** What an encoder adds at both ends of a recording would be heard in the loop. */
const LOOP_MARGIN_SECONDS = 0.04;
const FADE = { in: 0.12, change: 0.1, out: 0.18, stop: 0.22 } as const;

const ZAP: readonly Note[] = [
  ['noise', 0, 0.05, { type: 'highpass', f0: 2600, peak: 0.34, a: 0.002 }],
  ['noise', 0.07, 0.04, { type: 'highpass', f0: 3200, peak: 0.24, a: 0.002 }],
  ['tone', 0, 0.16, { type: 'sawtooth', f0: 3400, f1: 380, peak: 0.1, a: 0.002 }],
  ['noise', 0.02, 0.22, { type: 'bandpass', f0: 1800, f1: 600, q: 2, peak: 0.12, a: 0.01 }],
];

let hum: Hum | null = null;
/** Counts starts and stops: a sound that was still waking up when the card was let go stays silent. */
let requests = 0;

/** One crackle. */
export const cardZap = (): void => {
  if (!lockSoundOn()) return;
  whenUnlocked(({ currentTime }) => {
    const at = currentTime + 0.01;
    if (hasClip('card-zap')) playClipAt('card-zap', at);
    else playHits(ZAP, at);
  });
};

/** Crackles now and then, the more often the higher the level. */
const zapAgain = (playing: Hum): void => {
  playing.zapTimer = setTimeout(
    () => {
      cardZap();
      zapAgain(playing);
    },
    zapInterval(playing.level, Math.random()),
  );
};

const targetGain = ({ isCustom, level }: Pick<Hum, 'isCustom' | 'level'>): number =>
  (isCustom ? clipVolume('card-hum') : RECORDING_VOLUME) * humGain(level);

const rampGain = ({ gain: { gain } }: Hum, now: number, target: number, seconds: number): void => {
  gain.cancelScheduledValues(now);
  gain.setValueAtTime(gain.value, now);
  gain.linearRampToValueAtTime(target, now + seconds);
};

const createHum = (level: number): Hum | null => {
  const lock = lockMaster();
  const custom = clipBuffer('card-hum');
  const buffer = custom ?? buzzBuffer();
  if (!lock || !buffer) return null;
  const { ctx, master } = lock;
  const isCustom = custom !== null;
  const source = ctx.createBufferSource();
  const filter = ctx.createBiquadFilter();
  const gain = ctx.createGain();
  source.buffer = buffer;
  source.loop = true;
  filter.Q.value = 0.7;
  filter.frequency.value = isCustom ? OPEN_FILTER_HZ : humCutoff(level);
  if (!isCustom) {
    source.loopStart = LOOP_MARGIN_SECONDS;
    source.loopEnd = Math.max(0.2, buffer.duration - LOOP_MARGIN_SECONDS);
    source.playbackRate.value = humRate(level);
  }
  gain.gain.setValueAtTime(0, ctx.currentTime);
  gain.gain.linearRampToValueAtTime(targetGain({ isCustom, level }), ctx.currentTime + FADE.in);
  const thin = ctx.createBiquadFilter();
  thin.type = 'highpass';
  thin.frequency.value = isCustom ? 0 : LOWEST_HZ;
  source.connect(filter).connect(thin).connect(gain).connect(master);
  source.start(0, isCustom ? 0 : 0.05 + Math.random() * 1.5);
  tend(source, filter, thin, gain);
  return { level, isCustom, source, filter, gain };
};

const stopWhenHidden = (): void => {
  if (document.hidden) stopCardHum();
};

export const startCardHum = (level = 0.8): void => {
  if (hum || !lockSoundOn()) return;
  requests += 1;
  const request = requests;
  void decodeBuzz();
  whenUnlocked(() => {
    if (request !== requests || document.hidden) return;
    hum = createHum(toRange(level, 0, 1));
    if (!hum) return;
    zapAgain(hum);
    document.addEventListener('visibilitychange', stopWhenHidden);
  });
};

export const setCardHumLevel = (level: number): void => {
  const next = toRange(level, 0, 1);
  if (!hum || Math.abs(next - hum.level) < SMALLEST_CHANGE) return;
  hum.level = next;
  rampGain(hum, hum.source.context.currentTime, targetGain(hum), FADE.change);
  if (hum.isCustom) return;
  hum.source.playbackRate.value = humRate(next);
  hum.filter.frequency.value = humCutoff(next);
};

export function stopCardHum(): void {
  const stopped = hum;
  hum = null;
  requests += 1;
  document.removeEventListener('visibilitychange', stopWhenHidden);
  if (!stopped) return;
  clearTimeout(stopped.zapTimer);
  const now = stopped.source.context.currentTime;
  rampGain(stopped, now, 0, FADE.out);
  stopped.source.stop(now + FADE.stop);
}
