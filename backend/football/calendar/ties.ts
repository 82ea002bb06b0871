import { HOUR_MS } from '../../../src/domain/base/time';
import type { Draft, Football } from '../football';
import { type Random, shuffled } from '../random';

/** A match without a date, on which its course doesn't depend. */
export type Undated = Omit<Draft, 'kickOff'>;

/** The next stage is drawn the day after the last match. */
export const DRAW_AFTER_MS = 14 * HOUR_MS;

export const dated = (match: Undated): Draft => ({ ...match, kickOff: 0 });

/** The clubs in pairs that are allowed to meet; null when that is impossible. */
export const drawTies = (
  random: Random,
  clubs: readonly number[],
  mayMeet: (one: number, other: number) => boolean,
): [number, number][] | null => {
  const [first, ...others] = clubs;
  if (first === undefined) return [];
  for (const other of shuffled(random, others).filter(club => mayMeet(first, club))) {
    const ties = drawTies(
      random,
      others.filter(club => club !== other),
      mayMeet,
    );
    if (ties) return [[first, other], ...ties];
  }
  return null;
};

/** The legs of a tie, and who goes through. The side that was drawn first has the last match at home. */
export const playTie = (
  football: Football,
  base: Omit<Undated, 'home' | 'away'>,
  [first, second]: readonly [number, number],
  legs = 1,
): { matches: Undated[]; winner: number } => {
  const away: Undated = { ...base, home: second, away: first };
  const before = legs > 1 ? football.result(dated(away)).fullTime : { home: 0, away: 0 };
  const lead = before.away - before.home;
  const last: Undated = { ...base, home: first, away: second, lead };
  const { fullTime } = football.result(dated(last));
  const winner = fullTime.home + lead > fullTime.away ? first : second;
  return { matches: legs > 1 ? [away, last] : [last], winner };
};
