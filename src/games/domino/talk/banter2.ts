import { BACK, CHIPS_IJ, NARR } from './baseTables';

/** What bots say about the table, and how they answer back. The catalogue completes both in place. */
export const DominoBanter2 = { NARR, BACK, CHIPS_IJ };
