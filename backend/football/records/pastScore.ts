import type { Club } from '../clubs';
import { STRENGTH_SCALE } from '../draft';
import { countOf, type Random } from '../random';

const GOALS = 1.35;

/** The score of a match from before the calendar, of which nothing else is known. */
export const pastScore = (random: Random, home: Club, away: Club): [number, number] => {
  const edge = (home.strength - away.strength) / STRENGTH_SCALE;
  return [countOf(random, GOALS * Math.exp(edge)), countOf(random, GOALS * Math.exp(-edge))];
};
