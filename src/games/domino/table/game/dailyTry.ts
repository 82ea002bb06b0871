import { readNumber, writeText } from '../../../../core/device/deviceStorage';
import { DominoMeta } from '../../stats';

/** The day whose challenge was won last, perhaps before its result could be shown. */
const WON_KEY = 'domino.won';

export const keepWon = (day: number): void => writeText(WON_KEY, String(day));

/** Only the first try of a day counts. */
export const stillCounts = (day: number): boolean => day > DominoMeta.get().daily.day;

const count = (day: number, mine: boolean): 'daily_win' | 'daily_loss' | null => {
  if (!stillCounts(day)) return null;
  DominoMeta.onDaily({ mine, day });
  return mine ? 'daily_win' : 'daily_loss';
};

/** What was won stays won, even if the page was closed before the result was shown. */
export const countWon = () => count(readNumber(WON_KEY), true);

/**
 * A try that somebody leaves counts as lost, as the next would deal the same tiles; one that the phone interrupts
 * doesn't. Returns the name of the text to show.
 */
export const countLeft = (day: number) => countWon() ?? count(day, false);
