import { toRange } from './toRange';

/** A charged card: how its level moves, and what the hum makes of it. Levels go from 0 to 1. */

/** Seconds to a full charge while held, and to an empty one once let go. */
export const CHARGE_RISE_SECONDS = 2.4;
export const CHARGE_FALL_SECONDS = 7;
/** A page that paused between two frames must not jump. */
const LONGEST_STEP_SECONDS = 0.1;

export const chargeLevelStep = (level: number, dt: number, held: boolean): number => {
  const step = toRange(dt, 0, LONGEST_STEP_SECONDS);
  const change = held ? step / CHARGE_RISE_SECONDS : -step / CHARGE_FALL_SECONDS;
  return toRange(toRange(level, 0, 1) + change, 0, 1);
};

export const humGain = (level: number): number => 0.3 + 0.7 * toRange(level, 0, 1);
/** Playback rate of the recording. */
export const humRate = (level: number): number => 0.92 + 0.3 * toRange(level, 0, 1);
/** Hz up to which the recording is heard. */
export const humCutoff = (level: number): number => Math.round(700 * 14 ** toRange(level, 0, 1));
/** Ms to the next zap; `random` from 0 to 1. */
export const zapInterval = (level: number, random = 0.5): number =>
  Math.round((1100 - 850 * toRange(level, 0, 1)) * (0.7 + 0.6 * toRange(random, 0, 1)));
