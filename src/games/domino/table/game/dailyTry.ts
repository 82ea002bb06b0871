import { readNumber, writeText } from '../../../../core/device/deviceStorage';
import { DominoMeta } from '../../stats';

/** The day whose challenge was begun last on this device. */
const BEGUN_KEY = 'domino.try';

export const keepBegun = (day: number): void => writeText(BEGUN_KEY, String(day));

/**
 * A try that is left counts as lost, also when the page was closed over it: the next would deal the same tiles.
 * Answers whether one did now.
 */
export const countLeftTry = (day = readNumber(BEGUN_KEY)): boolean => {
  if (day <= DominoMeta.get().daily.day) return false;
  DominoMeta.onDaily({ mine: false, day });
  return true;
};
