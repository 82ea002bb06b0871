import { readNumber, writeText } from '../../../../core/device/deviceStorage';
import { DominoMeta } from '../../stats';

/** The day whose challenge was begun last on this device; below zero once it is won, though not yet recorded. */
const BEGUN_KEY = 'domino.try';

export const keepBegun = (day: number, isWon = false): void =>
  writeText(BEGUN_KEY, String(isWon ? -day : day));

/**
 * A try that is left counts as lost, also when the page was closed over it: the next would deal the same tiles. One
 * that was won already counts as won. Answers what to say of it.
 */
export const countLeftTry = (
  day = Math.abs(readNumber(BEGUN_KEY)),
): 'daily_win' | 'daily_loss' | null => {
  if (day <= DominoMeta.get().daily.day) return null;
  const mine = readNumber(BEGUN_KEY) === -day;
  DominoMeta.onDaily({ mine, day });
  return mine ? 'daily_win' : 'daily_loss';
};
