import { setGraphicsMode } from '../../src/effects/graphics';
import { cardZap } from '../../src/effects/sound/hum';
import * as sounds from '../../src/effects/sound/recipes';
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
  scene: () => sounds.playLockInSound({ matL: 'ice', matR: 'fire' }),
  everything: () => {
    sounds.playLockInSound({ matL: 'gold', strikeAt: 0.14, slamAt: 0.3 });
    for (const play of [PLAYS.lock, PLAYS.goal, PLAYS.shot, PLAYS.wrong]) play();
  },
} as const;

export type StageSound = keyof typeof PLAYS;

const decibels = (level: number): number => Math.round(200 * Math.log10(level)) / 10;

/** Once a page: the engine keeps its context for life. */
export const renderSound = async (sound: StageSound, volume: number) => {
  Object.assign(window, { AudioContext: Stage });
  // With every voice and the echoes.
  setGraphicsMode('high');
  setVolume(volume);
  PLAYS[sound]();
  const samples = (await stage.startRendering()).getChannelData(0);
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
    mean: sum / samples.length,
    ends: Math.max(Math.abs(samples[0]!), Math.abs(samples.at(-1)!)),
  };
};
