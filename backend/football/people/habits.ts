import type { Choice } from '../../../src/domain/match/match';
import { type Club, clubsOf } from '../clubs';
import { STRENGTH_SCALE } from '../draft';
import type { Fixture } from '../fixture';
import type { Football } from '../football';
import { pick, pickWeighted, type Random, randomFor, shuffled } from '../random';
import { ARABIC_SPEAKERS } from './crowd.data';

/** What somebody of the crowd is like. */
export interface Habits {
  leagues: readonly number[];
  /** The club that this person can't imagine losing. */
  heart: Club;
  /** 0 for somebody who looks in now and then, 1 for the keenest. */
  appetite: number;
}

const AT_HOME = { arabic: [9001], others: [2021, 2021, 2014, 2002, 2019] };
const ELSEWHERE = {
  arabic: [2021, 2021, 2001, 9003, 2014],
  others: [2021, 2001, 2001, 2014, 2019, 2002],
};
/** The keenest play far more than all others. */
const APPETITE_CURVE = 1.2;

/** People who take over a seat play as much as the one before, and for the same clubs if they share the language. */
export const habitsOf = (seed: number, seat: number, name: string): Habits => {
  const random = randomFor(seed, 'habits', seat);
  const speaks = ARABIC_SPEAKERS.has(name) ? 'arabic' : 'others';
  const home = pick(random, AT_HOME[speaks]);
  const others = shuffled(random, ELSEWHERE[speaks]).slice(0, 1 + Math.floor(random() * 2));
  return {
    leagues: [...new Set([home, ...others])],
    heart: pickWeighted(random, clubsOf(home), ({ strength }) => (strength - 60) ** 2),
    // All degrees are there, whatever the season.
    appetite: ((seat * 0.618_034 + 0.2) % 1) ** APPETITE_CURVE,
  };
};

const HOME_EDGE = 0.12;
/** How far out people are when they weigh up two sides. */
const DOUBT = 0.5;
/** Nobody likes to predict a draw, not even between equals. */
const DRAW_CHANCE = 0.12;
const EQUAL = 0.2;

/** What somebody predicts for a match: by how strong the two are, unless their own club plays. */
export const guess = (
  football: Football,
  { heart }: Habits,
  fixture: Fixture,
  random: Random,
): Choice => {
  if (fixture.home === heart.id) return 'W';
  if (fixture.away === heart.id) return 'L';
  const [home, away] = [football.club(fixture.home), football.club(fixture.away)];
  const edge = (home.strength - away.strength) / STRENGTH_SCALE + HOME_EDGE;
  if (Math.abs(edge) < EQUAL && random() < DRAW_CHANCE) return 'D';
  return edge + (random() - 0.5) * DOUBT > 0 ? 'W' : 'L';
};
