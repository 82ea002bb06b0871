import { clubById, FRIENDLIES } from '../clubs';
import type { Draft } from '../football';
import { REST_MS } from './diary';
import { NATIONAL_ZONES } from './hours.data';
import type { Planner } from './planner';

export type Undated = Omit<Draft, 'kickOff' | 'season'>;

export const NATIONS_LEAGUE = 9004;

/** Whether a match there is in the evening for people in Europe and Africa. */
export const isPrimeTime = (host: number): boolean =>
  /^(?:Europe|Africa)/.test(NATIONAL_ZONES[clubById(host)!.tla]!);

/** How often two sides meet in a season at most; in qualifiers, once at each other's ground. */
const MOST_MEETINGS = 3;
const MOST_QUALIFIERS = 2;

/**
 * Pairs the sides off: first those who have met least this season and last played at the same time, so that both are
 * rested. A side that finds no opponent stays in the list.
 */
export const pairOff = (
  { matches: played }: Planner,
  leagueId: number,
  sides: number[],
  day: number,
): Undated[] => {
  const met = (one: number, other: number, among = played): number =>
    among.filter(
      ({ home, away }) => (home === one && away === other) || (home === other && away === one),
    ).length;
  const ofLeague = played.filter(match => match.leagueId === leagueId);
  const most = leagueId === FRIENDLIES ? 1 : MOST_QUALIFIERS;
  /** Those of the Nations League see enough of each other. */
  const isLeague = (id: number): boolean => clubById(id)!.leagueIds.includes(NATIONS_LEAGUE);
  const mayMeet = (one: number, other: number): boolean =>
    met(one, other) < MOST_MEETINGS &&
    met(one, other, ofLeague) < most &&
    !(leagueId === FRIENDLIES && isLeague(one) && isLeague(other));
  const lately = played
    .filter(({ kickOff }) => kickOff > day - REST_MS)
    .sort((a, b) => a.kickOff - b.kickOff);
  const last = new Map(
    lately.flatMap(({ home, away, kickOff }) => [
      [home, kickOff],
      [away, kickOff],
    ]),
  );
  /** The more sides have a guest from far away, the more evenings have a match. */
  const isNear = (one: number, other: number): number =>
    Number(isPrimeTime(one) === isPrimeTime(other));
  const byRest = (one: number, other: number): number =>
    (last.get(one) ?? 0) - (last.get(other) ?? 0);
  const matches: Undated[] = [];
  const left: number[] = [];
  const waiting = sides.splice(0).sort(byRest);
  for (let side = waiting.shift(); side !== undefined; side = waiting.shift()) {
    const one = side;
    const [other] = waiting
      .filter(each => mayMeet(one, each))
      .sort((a, b) => met(one, a) - met(one, b) || isNear(one, a) - isNear(one, b) || byRest(a, b));
    if (other === undefined) {
      left.push(one);
      continue;
    }
    waiting.splice(waiting.indexOf(other), 1);
    const [home, away] = isPrimeTime(one) || !isPrimeTime(other) ? [one, other] : [other, one];
    matches.push({ leagueId, home, away });
  }
  sides.push(...left);
  return matches;
};
