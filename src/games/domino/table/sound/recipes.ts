/** The table's sounds. Times are in seconds from a sound's start, frequencies in Hz. */

/** What a sound is made of. `peak` is its loudness, and everything fades out by itself. */
export interface Voices {
  tone(
    at: number,
    hz: number,
    length: number,
    wave: OscillatorType,
    peak: number,
    to?: number,
  ): void;
  /**
   * The length comes before the frequency here, but after it in tone. Both are plain numbers, so
   * the compiler won't notice a swap.
   */
  noise(
    at: number,
    length: number,
    hz: number,
    q: number,
    peak: number,
    filter?: BiquadFilterType,
  ): void;
  /** Something rushing past. */
  sweep(at: number): void;
}

/**
 * The value is what the caller of play passes on, or 0. Only count makes use of it.
 */
type Recipe = (voices: Voices, value: number) => void;

/** A tile on wood. */
const knock = ({ tone, noise }: Voices, at: number, volume: number, pitch = 1): void => {
  // The pitch moves the first noise and the start of the tone, while the lowpass noise stays at
  // 900 Hz. The volume scales each peak and may exceed 1: with the 1.5 of slam, this one is 1.35.
  noise(at, 0.045, 2600 * pitch, 3, 0.9 * volume);
  tone(at, 190 * pitch, 0.09, 'triangle', 0.55 * volume, 90);
  noise(at + 0.004, 0.08, 900, 1.2, 0.25 * volume, 'lowpass');
};

/** One tone after the other. */
const run = (notes: readonly number[], step: number, note: (at: number, hz: number) => void) => {
  // Places count from 0, so with a step of 0.09 the fourth note starts at 0.27.
  for (const [place, hz] of notes.entries()) note(step * place, hz);
};

const times = (count: number, action: (index: number) => void): void => {
  for (let index = 0; index < count; index++) action(index);
};

/**
 * Drawn anew at each call, from 0 up to but not including 1, so a recipe that uses it varies from
 * one playing to the next.
 */
const some = Math.random;
const COUNTED_HIGHEST = 120;

/**
 * The player makes the first three voices at once and the others in later timeouts, in the order
 * of the calls here. A voice that is due at the start but called late may thus be made after its
 * time. A single knock already takes up those three.
 */
const recipes = {
  click: ({ tone }) => tone(0, 880, 0.05, 'sine', 0.12),
  // The pitch lies between 0.92 and 1.12, so tiles laid one after the other differ a little.
  clack: voices => knock(voices, 0, 1, 0.92 + 0.2 * some()),
  draw: voices => {
    voices.noise(0, 0.12, 1400, 0.8, 0.25);
    knock(voices, 0.1, 0.6, 0.85);
  },
  // The random shift of up to 0.02 is shorter than the step of 0.045, so the voices keep their
  // order in time.
  shuffle: ({ noise }) =>
    times(26, index =>
      noise(0.045 * index + 0.02 * some(), 0.07, 700 + 1800 * some(), 0.9, 0.16 + 0.1 * some()),
    ),
  // The remainder makes the pitch go round through 1.05, 1.11 and 1.17.
  deal: voices => times(8, index => knock(voices, 0.085 * index, 0.4, 1.05 + 0.06 * (index % 3))),
  turn: ({ tone }) => {
    tone(0, 660, 0.12, 'sine', 0.22);
    tone(0.1, 990, 0.18, 'sine', 0.2);
  },
  pass: ({ tone }) => {
    for (const at of [0, 0.14]) tone(at, 150, 0.1, 'sine', 0.5, 110);
  },
  tick: ({ tone }) => tone(0, 1200, 0.04, 'square', 0.07),
  emote: ({ tone }) => tone(0, 520, 0.14, 'sine', 0.2, 900),
  ticket: ({ tone }) =>
    run([784, 988, 1175, 1568], 0.09, (at, hz) => tone(at, hz, 0.35, 'triangle', 0.25)),
  win: ({ tone }) =>
    run([523, 659, 784, 1047, 1319], 0.11, (at, hz) => {
      tone(at, hz, 0.5, 'triangle', 0.28);
      // Half the frequency is an octave lower, a softer voice under each note.
      tone(at, hz / 2, 0.5, 'sine', 0.18);
    }),
  lose: ({ tone }) =>
    run([392, 349, 311, 262], 0.16, (at, hz) => tone(at, hz, 0.4, 'sawtooth', 0.09)),
  round: ({ tone }) => {
    tone(0, 523, 0.15, 'triangle', 0.22);
    tone(0.12, 659, 0.22, 'triangle', 0.22);
  },
  double: voices => {
    knock(voices, 0, 1.15, 0.78);
    // The second knock is a little deeper and quieter than the first, and 0.085 seconds behind it.
    knock(voices, 0.085, 1.05, 0.7);
    voices.tone(0.02, 120, 0.3, 'sine', 0.55, 55);
    voices.tone(0.1, 330, 0.25, 'triangle', 0.1);
  },
  mate: ({ tone }) => {
    tone(0.12, 880, 0.32, 'sine', 0.17);
    tone(0.22, 1318, 0.42, 'sine', 0.15);
    tone(0.22, 1760, 0.5, 'triangle', 0.05);
  },
  last: ({ tone }) => {
    run([880, 1175, 1568], 0.12, (at, hz) => {
      tone(at, hz, 0.09, 'square', 0.1);
      // One and a half times the frequency is a fifth above the note.
      tone(at, hz * 1.5, 0.09, 'sine', 0.06);
    });
    // The run's last note starts at 0.24 and lasts 0.09, so this one follows after a short gap.
    tone(0.42, 988, 0.4, 'triangle', 0.2, 494);
  },
  /** The higher the sum, the higher the note. */
  count: ({ tone, noise }, sum) => {
    // The cap keeps the pitch at 1260 Hz or below. Nothing bounds it from beneath: a negative sum
    // would go under 420 Hz.
    tone(0, 420 + 7 * Math.min(sum, COUNTED_HIGHEST), 0.07, 'triangle', 0.2);
    noise(0, 0.03, 3200, 2, 0.25);
  },
  whoosh: ({ sweep }) => sweep(0),
  slam: voices => {
    const { tone, noise } = voices;
    knock(voices, 0, 1.5, 0.66);
    tone(0, 95, 0.55, 'sine', 0.95, 36);
    noise(0, 0.5, 520, 0.7, 0.6, 'lowpass');
    noise(0.015, 0.22, 3400, 1.4, 0.42);
    tone(0.03, 230, 0.28, 'triangle', 0.3, 70);
  },
  // Each knock is softer by 0.03, from 0.55 down to 0.16 for the last, so the floor of 0.15 would
  // matter only with more of them. The random shift of up to 0.03 stays below the step of 0.047,
  // which keeps them in order.
  scatter: voices =>
    times(14, index =>
      knock(
        voices,
        0.047 * index + 0.03 * some(),
        Math.max(0.15, 0.55 - 0.03 * index),
        0.7 + 0.5 * some(),
      ),
    ),
  total: ({ tone }) =>
    run([659, 988, 1319], 0.07, (at, hz) => {
      tone(at, hz, 0.5, 'triangle', 0.22);
      tone(at, hz / 2, 0.5, 'sine', 0.1);
    }),
} satisfies Record<string, Recipe>;

/**
 * Taken from the recipes themselves, so adding one there makes its name playable.
 */
export type SoundName = keyof typeof recipes;
/**
 * The wider type lets play call each recipe in the same way, with a value, even those that take
 * only the voices.
 */
export const RECIPES: Readonly<Record<SoundName, Recipe>> = recipes;

/** How a sound feels in the hand: milliseconds on, off, on … */
export const VIBRATIONS: Partial<Record<SoundName, number[]>> = {
  clack: [12],
  draw: [8],
  turn: [30],
  pass: [20, 40, 20],
  ticket: [30, 40, 30, 40, 60],
  win: [40, 60, 40, 60, 80],
  lose: [120],
  double: [16, 40, 16],
  mate: [8],
  last: [30, 50, 30, 50, 60],
  slam: [70, 40, 110],
};
