import type { Material } from '../scene/color';
import { whenUnlocked } from './audioContext';
import { hasClip, playClipAt, startBuffer } from './clips';
import { lockMaster, noiseHit, playHits, toneHit } from './lockVoices';
import { thunderBuffer, unlockSfx } from './recordings';
import { lockSoundOn } from './soundSettings';
import type { Note } from './voice';

const THUNDER_GAIN = 0.95;

/** Under the thunder, so that it is felt, too. */
const BOOM: readonly Note[] = [
  ['tone', 0, 0.8, { f0: 90, f1: 30, peak: 0.45, a: 0.006, wet: 0.2 }],
];

/** In place of the thunder where it could not be loaded. */
const CRACK: readonly Note[] = [
  ['noise', 0, 0.1, { type: 'highpass', f0: 1800, peak: 0.85, a: 0.002 }],
  ['tone', 0, 0.24, { type: 'sawtooth', f0: 2800, f1: 90, peak: 0.3, a: 0.002 }],
  ['noise', 0.03, 1.6, { f0: 1100, f1: 45, peak: 0.95, a: 0.03, wet: 0.5 }],
  ['tone', 0, 0.8, { f0: 90, f1: 30, peak: 0.9, a: 0.006, wet: 0.2 }],
];

/** The weight of two halves, then the bolt of a lock: a phone's speaker has only the upper rows. */
const SLAM: readonly Note[] = [
  ['noise', 0, 0.07, { type: 'highpass', f0: 2000, peak: 0.9, a: 0.002 }],
  ['noise', 0, 0.3, { type: 'bandpass', f0: 1700, f1: 600, q: 0.7, peak: 3.2, a: 0.002 }],
  ['tone', 0, 0.34, { type: 'triangle', f0: 1000, f1: 300, peak: 1.4, a: 0.002 }],
  ['tone', 0.07, 0.6, { type: 'triangle', f0: 1244, peak: 0.3, a: 0.002, wet: 0.4 }],
  ['tone', 0.07, 0.5, { f0: 3362, peak: 0.12, a: 0.002, wet: 0.5 }],
  ['noise', 0.07, 0.05, { type: 'highpass', f0: 3000, peak: 0.9, a: 0.002 }],
  ['tone', 0, 0.4, { f0: 120, f1: 36, peak: 1 }],
  ['noise', 0, 0.3, { f0: 700, f1: 80, peak: 0.8, a: 0.003, wet: 0.35 }],
];

const randomIn = (low: number, high: number): number => low + Math.random() * (high - low);

const times = (count: number, action: () => void): void => {
  for (let done = 0; done < count; done++) action();
};

const crackles = (at: number, count: number, span: number, scale = 1): void =>
  times(count, () =>
    noiseHit(at + Math.random() * span, randomIn(0.03, 0.09), {
      type: 'bandpass',
      f0: randomIn(2600, 8200),
      q: 7,
      peak: randomIn(0.08, 0.26) * scale,
    }),
  );

/** What each half of the card is made of, heard as it breaks. */
const SPARKLES: Readonly<Record<Material, (at: number) => void>> = {
  ice: at =>
    times(7, () =>
      toneHit(at + randomIn(0.02, 0.7), randomIn(0.25, 0.55), {
        f0: randomIn(2300, 5200),
        peak: randomIn(0.025, 0.06),
        a: 0.002,
        wet: 0.5,
      }),
    ),
  fire: at => {
    times(26, () =>
      noiseHit(at + Math.random() * 1.3, randomIn(0.012, 0.03), {
        type: 'highpass',
        f0: 3200,
        peak: randomIn(0.1, 0.33),
        a: 0.002,
      }),
    );
    noiseHit(at + 0.05, 1.25, { type: 'bandpass', f0: 170, q: 0.7, peak: 0.3, a: 0.25 });
  },
  gold: at =>
    times(6, () =>
      toneHit(at + randomIn(0, 0.5), randomIn(0.4, 0.8), {
        type: 'triangle',
        f0: randomIn(1500, 3600),
        peak: 0.03,
        a: 0.01,
        wet: 0.45,
      }),
    ),
  plasma: at =>
    toneHit(at, 0.55, { type: 'sawtooth', f0: 380, f1: 1700, peak: 0.07, a: 0.04, wet: 0.2 }),
};

/** A hum that rises until the lightning strikes. */
const chargeUp = (at: number, dur: number): void => {
  noiseHit(at, dur, { type: 'bandpass', f0: 350, f1: 4200, q: 4, a: dur * 0.6, peak: 0.22 });
  toneHit(at, dur, { f0: 180, f1: 900, a: dur * 0.7, peak: 0.07 });
};

const strike = (at: number): void => {
  const thunder = thunderBuffer();
  const lock = lockMaster();
  if (hasClip('lock-strike')) {
    playClipAt('lock-strike', at);
  } else if (thunder && lock) {
    startBuffer(thunder, THUNDER_GAIN, at, lock.master);
    playHits(BOOM, at);
  } else {
    playHits(CRACK, at);
  }
};

/** The open card strains: a breath that rises, and stops just before the slam. */
const strain = (at: number, dur: number): void => {
  const rise = dur * 0.92;
  noiseHit(at, dur, { type: 'bandpass', f0: 500, f1: 5200, q: 3, a: rise, peak: 0.2 });
  toneHit(at, dur, { type: 'triangle', f0: 210, f1: 840, a: rise, peak: 0.08 });
};

const slam = (at: number): void => {
  if (hasClip('lock-slam')) playClipAt('lock-slam', at);
  else playHits(SLAM, at);
};

/** Sparks that still fall after the strike. */
const lateSparks = (at: number): void =>
  times(6, () =>
    noiseHit(at + randomIn(0.3, 1), randomIn(0.04, 0.09), {
      type: 'highpass',
      f0: 2400,
      peak: randomIn(0.12, 0.26),
      a: 0.002,
    }),
  );

interface LockInOptions {
  matL?: Material;
  matR?: Material;
  /** Seconds from now. */
  strikeAt?: number;
  slamAt?: number;
}

/** The soundtrack of the lock-in scene. */
export const playLockInSound = ({
  matL = 'plasma',
  matR = 'plasma',
  strikeAt = 0.2,
  slamAt = 1.5,
}: LockInOptions = {}): boolean => {
  if (!lockSoundOn() || !unlockSfx()) return false;
  return whenUnlocked(({ currentTime }) => {
    const start = currentTime + 0.03;
    chargeUp(start, strikeAt);
    strike(start + strikeAt);
    crackles(start + strikeAt + 0.02, 16, 0.5);
    for (const material of new Set([matL, matR])) SPARKLES[material](start + strikeAt + 0.05);
    lateSparks(start + strikeAt);
    strain(start + strikeAt + 0.4, Math.max(0.1, slamAt - strikeAt - 0.44));
    slam(start + slamAt);
    crackles(start + slamAt + 0.01, 7, 0.25, 0.8);
  });
};
