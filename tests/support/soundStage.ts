import { setGraphicsMode } from '../../src/effects/graphics';
import { cardZap, startCardHum } from '../../src/effects/sound/hum';
import * as sounds from '../../src/effects/sound/recipes';
import { fetchBuzz, fetchThunder } from '../../src/effects/sound/recordings';
import { setVolume } from '../../src/effects/sound/soundSettings';

/** Runs in the browser: renders the app's sounds into numbers, faster than they would play. */

const RATE = 48_000;
const SECONDS = 3;
/** Loudness is the loudest tenth of a second. */
const WINDOW = RATE / 10;

let stage: OfflineAudioContext;

class Stage extends OfflineAudioContext {
  constructor() {
    super(1, RATE * SECONDS, RATE);
    stage = this;
  }
  get state() {
    return 'running' as const;
  }
}

const PLAYS = {
  tap: () => sounds.playUiSound('tap'),
  pick: () => sounds.playUiSound('pick'),
  tab: () => sounds.playUiSound('tab'),
  shimmer: () => sounds.playUiSound('shimmer'),
  lock: () => sounds.playEventSound('lock'),
  correct: () => sounds.playEventSound('correct'),
  wrong: () => sounds.playEventSound('wrong'),
  ping: () => sounds.playEventSound('ping'),
  goal: () => sounds.playGoalSound('goal'),
  whistle: () => sounds.playGoalSound('trovalo'),
  pass: sounds.playPassSound,
  shot: sounds.playShotSound,
  zap: cardZap,
  hum: async () => {
    await fetchBuzz();
    startCardHum(1);
  },
  scene: () => sounds.playLockInSound({ matL: 'ice', matR: 'fire' }),
  /** The scene once the thunder is loaded. */
  storm: async () => {
    await fetchThunder();
    PLAYS.scene();
  },
  everything: () => {
    sounds.playLockInSound({ matL: 'gold', strikeAt: 0.14, slamAt: 0.3 });
    for (const play of [PLAYS.lock, PLAYS.goal, PLAYS.shot, PLAYS.wrong]) play();
  },
} as const;

export type StageSound = keyof typeof PLAYS;

const decibels = (level: number): number => Math.round(200 * Math.log10(level)) / 10;

/** A phone's speaker plays next to nothing below this. */
const PHONE_HZ = 500;

/** The samples as they come out of a phone. */
const throughPhone = async (sound: AudioBuffer): Promise<Float32Array> => {
  const phone = new OfflineAudioContext(1, sound.length, RATE);
  const source = new AudioBufferSourceNode(phone, { buffer: sound });
  const filter = () => new BiquadFilterNode(phone, { type: 'highpass', frequency: PHONE_HZ });
  source.connect(filter()).connect(filter()).connect(phone.destination);
  source.start();
  return (await phone.startRendering()).getChannelData(0);
};

/** Decibels of each tenth of a second. */
const courseOf = (samples: Float32Array): number[] =>
  Array.from({ length: samples.length / WINDOW }, (_, place) => {
    const part = samples.subarray(place * WINDOW, (place + 1) * WINDOW);
    return decibels(Math.sqrt(part.reduce((sum, sample) => sum + sample ** 2, 0) / WINDOW));
  });

/** Once a page: the engine keeps its context for life. */
export const renderSound = async (sound: StageSound, volume: number) => {
  Object.assign(window, { AudioContext: Stage });
  // With every voice and the echoes.
  setGraphicsMode('high');
  setVolume(volume);
  await PLAYS[sound]();
  const rendered = await stage.startRendering();
  const samples = rendered.getChannelData(0);
  let energy = 0;
  let loudest = 0;
  let sum = 0;
  let peak = 0;
  samples.forEach((sample, place) => {
    energy += sample ** 2 - (samples[place - WINDOW] ?? 0) ** 2;
    loudest = Math.max(loudest, energy);
    peak = Math.max(peak, Math.abs(sample));
    sum += sample;
  });
  return {
    peak,
    loudness: decibels(Math.sqrt(loudest / WINDOW)),
    /** Tenth by tenth of a second, heard on a phone. */
    onPhone: courseOf(await throughPhone(rendered)),
    mean: sum / samples.length,
    ends: Math.max(Math.abs(samples[0]!), Math.abs(samples.at(-1)!)),
  };
};
