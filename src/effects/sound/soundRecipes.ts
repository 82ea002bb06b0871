import type { Note } from './voice';
import { playScore, type Score, soundRecipe } from './voiceKit';

/** The ticks of buttons and cards. */
export const UI_SOUNDS = ['tap', 'pick', 'tab', 'shimmer'] as const;
/** What happened to a pick, and the call for attention. */
export const EVENT_SOUNDS = ['lock', 'correct', 'wrong', 'ping'] as const;

export type UiSoundKind = (typeof UI_SOUNDS)[number];
export type EventSoundKind = (typeof EVENT_SOUNDS)[number];
export type SoundKind = UiSoundKind | EventSoundKind | 'goal';

const TAP: Score = {
  1: [['tone', 0, 0.09, { f0: 1500, f1: 700, peak: 0.1, a: 0.003 }]],
  2: [['noise', 0, 0.03, { f0: 4200, q: 1.2, peak: 0.05, a: 0.002 }]],
  3: [['tone', 0.012, 0.16, { f0: 2600, peak: 0.024, a: 0.003, wet: 0.5 }]],
};

const PICK: Score = {
  1: [['tone', 0, 0.11, { f0: 700, f1: 980, peak: 0.1 }]],
  2: [
    ['tone', 0.02, 0.14, { type: 'triangle', f0: 1400, peak: 0.039 }],
    ['noise', 0, 0.025, { f0: 4500, q: 1.2, peak: 0.033, a: 0.002 }],
  ],
  3: [['tone', 0.03, 0.3, { f0: 2800, peak: 0.022, wet: 0.6 }]],
};

const TAB: Score = {
  1: [['noise', 0, 0.16, { f0: 600, f1: 2400, q: 0.9, peak: 0.2, a: 0.05 }]],
  2: [['tone', 0.02, 0.1, { f0: 220, f1: 150, peak: 0.035, a: 0.01 }]],
  3: [['tone', 0.06, 0.22, { f0: 3600, peak: 0.012, a: 0.02, wet: 0.7 }]],
};

const SHIMMER: Score = {
  1: [['tone', 0, 0.12, { f0: 3100, peak: 0.052, a: 0.02 }]],
  2: [['tone', 0.04, 0.11, { f0: 4650, peak: 0.02, a: 0.02 }]],
  3: [['tone', 0.07, 0.14, { f0: 6200, peak: 0.012, a: 0.02, wet: 0.6 }]],
};

/** A rising sweep that lands on a thud at 0.14 s. */
const LOCK: Score = {
  1: [
    ['tone', 0.14, 0.5, { f0: 130, f1: 38, peak: 0.4 }],
    ['tone', 0.14, 0.3, { f0: 260, f1: 90, peak: 0.3 }],
    ['tone', 0.14, 0.2, { f0: 520, f1: 190, peak: 0.2 }],
  ],
  2: [
    ['noise', 0, 0.16, { f0: 300, f1: 3800, q: 2.5, peak: 0.3, a: 0.098 }],
    ['noise', 0.14, 0.1, { type: 'highpass', f0: 2200, q: 0.7, peak: 0.2, a: 0.002 }],
  ],
  3: [
    ['tone', 0.17, 1.2, { f0: 1568, peak: 0.05, wet: 0.5 }],
    ['tone', 0.21, 1.1, { f0: 2349, peak: 0.035, wet: 0.6 }],
    ['noise', 0.14, 0.6, { type: 'highpass', f0: 6500, q: 0.7, peak: 0.03, a: 0.02, wet: 0.5 }],
  ],
};

/** C, E and G going up: Hz, start, length. */
const HAPPY_NOTES = [
  [523.25, 0, 0.6],
  [659.25, 0.1, 0.6],
  [783.99, 0.2, 0.9],
] as const;

const CORRECT: Score = {
  1: HAPPY_NOTES.map(([f0, at, dur]): Note => ['tone', at, dur, { f0, peak: 0.103, a: 0.01 }]),
  2: HAPPY_NOTES.map(
    ([note, at, dur]): Note => [
      'tone',
      at,
      dur * 0.8,
      { type: 'triangle', f0: note / 2, peak: 0.045, a: 0.012 },
    ],
  ),
  3: HAPPY_NOTES.map(
    ([note, at, dur]): Note => [
      'tone',
      at + 0.01,
      dur,
      { f0: note * 2, peak: 0.022, a: 0.01, wet: 0.5 },
    ],
  ),
};

const WRONG: Score = {
  1: [
    ['tone', 0, 0.35, { f0: 170, f1: 65, peak: 0.42, a: 0.006 }],
    ['tone', 0, 0.26, { f0: 340, f1: 130, peak: 0.34, a: 0.006 }],
  ],
  2: [['noise', 0, 0.14, { type: 'lowpass', f0: 650, f1: 160, q: 0.7, peak: 0.3, a: 0.006 }]],
  3: [['tone', 0.05, 0.5, { type: 'triangle', f0: 98, f1: 82, peak: 0.1, a: 0.02, wet: 0.35 }]],
};

/** G, B and D: Hz and start. */
const FANFARE_NOTES = [
  [392, 0],
  [494, 0.16],
  [587, 0.32],
] as const;

/** A brass call, with the crowd behind it at the highest level. */
const GOAL: Score = {
  1: [
    ...FANFARE_NOTES.map(
      ([f0, at]): Note => [
        'tone',
        at,
        0.5,
        { type: 'sawtooth', f0, peak: 0.16, a: 0.03, wet: 0.3 },
      ],
    ),
    ['tone', 0.5, 0.9, { type: 'sawtooth', f0: 784, peak: 0.14, a: 0.03, wet: 0.3 }],
  ],
  2: FANFARE_NOTES.map(
    ([note, at]): Note => [
      'tone',
      at,
      0.5,
      { type: 'triangle', f0: note * 2, peak: 0.06, a: 0.03 },
    ],
  ),
  3: [
    ['noise', 0.1, 1.4, { f0: 900, f1: 1600, q: 0.6, peak: 0.1, a: 0.5, wet: 0.2 }],
    ['noise', 0.1, 1.3, { type: 'lowpass', f0: 500, q: 0.7, peak: 0.12, a: 0.45 }],
    ['tone', 0.5, 0.9, { type: 'triangle', f0: 1568, peak: 0.05, a: 0.03, wet: 0.4 }],
  ],
};

/** A bell's second partial lies this far above its note. */
const BELL = 2.76;

const PING: Score = {
  1: [
    ['tone', 0, 0.45, { f0: 1175, peak: 0.099 }],
    ['tone', 0.13, 0.65, { f0: 1568, peak: 0.099 }],
  ],
  2: [
    ['tone', 0, 0.25, { f0: 1175 * BELL, peak: 0.023, a: 0.003 }],
    ['tone', 0.13, 0.3, { f0: 1568 * BELL, peak: 0.023, a: 0.003 }],
  ],
  3: [
    ['tone', 0.13, 0.9, { type: 'triangle', f0: 784, peak: 0.035, a: 0.01, wet: 0.5 }],
    ['tone', 0.02, 0.5, { f0: 2350, peak: 0.015, wet: 0.6 }],
  ],
};

export const SOUND_RECIPES = {
  tap: soundRecipe(playScore(TAP)),
  pick: soundRecipe(playScore(PICK)),
  tab: soundRecipe(playScore(TAB)),
  shimmer: soundRecipe(playScore(SHIMMER)),
  lock: soundRecipe(playScore(LOCK)),
  correct: soundRecipe(playScore(CORRECT)),
  wrong: soundRecipe(playScore(WRONG)),
  ping: soundRecipe(playScore(PING)),
  goal: soundRecipe(playScore(GOAL)),
} as const satisfies Record<SoundKind, unknown>;
