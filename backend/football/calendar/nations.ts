import { DAY_MS } from '../../../src/domain/base/time';
import { leagueById } from '../../../src/domain/match/leagues';
import { clubOfCode, clubsOf, FRIENDLIES, QUALIFIERS } from '../clubs';
import { shuffled } from '../random';
import { groupRounds } from './cups';
import type { Meeting } from './diary';
import { NATIONAL_ZONES } from './hours.data';
import { localTime } from './localTime';
import { isPrimeTime, NATIONS_LEAGUE, pairOff, type Undated } from './pairs';
import { NATIONAL_WEEKS, type Planner, type Week } from './planner';
import { finalOrder } from './ranking';
import { dated } from './ties';
import { sidesAway } from './tournaments';

interface Region {
  codes: string;
  /** The qualifiers for the World Cup, in the days that the catalogue gives them. */
  qualifiers?: number;
}

const REGIONS: readonly Region[] = [
  { codes: 'ENG SPA GER NED FRA ITA POR BEL', qualifiers: 9007 },
  { codes: 'EGY MAR SEN NGA ALG TUN', qualifiers: 9008 },
  { codes: 'JPN KOR AUS KSA UZB QAT', qualifiers: 9009 },
  { codes: 'BRA ARG URU COL', qualifiers: 9010 },
  { codes: 'USA MEX CAN', qualifiers: 9011 },
  { codes: 'NZL' },
];

/** Days of a week on which sides play for the first and for the second time. */
const FIRST_DAYS = [0, 1, 2];
const SECOND_DAYS = [3, 4, 5, 6];
const CLOCK = '20:00';
const GROUP_NAMES = ['A1', 'A2'];

const RESERVE = 4;

const leagueAt = ({ qualifiers }: Region, day: number): number => {
  const [first = '', last = ''] = leagueById(qualifiers)?.window ?? [];
  const isOn = day >= Date.parse(first) && day < Date.parse(last) + DAY_MS;
  return qualifiers && isOn ? qualifiers : FRIENDLIES;
};

const timeOf = ({ home, ground = home }: Meeting, day: number, { football }: Planner): number =>
  localTime(day, CLOCK, NATIONAL_ZONES[football.club(ground).tla]!);

/** Spreads matches over the days, so that each day has something to see. */
const playOn = (planner: Planner, matches: readonly Undated[], days: readonly number[]): void => {
  const left = [
    ...matches.filter(({ home }) => isPrimeTime(home)),
    ...matches.filter(({ home }) => !isPrimeTime(home)),
  ];
  for (let n = 0, passed = 0; left.length && passed < days.length; n++) {
    const day = days[n % days.length]!;
    const next = left.findIndex(match => planner.diary.isFree(match, timeOf(match, day, planner)));
    passed = next < 0 ? passed + 1 : 0;
    const [match] = next < 0 ? [] : left.splice(next, 1);
    if (match) planner.add({ ...match, kickOff: timeOf(match, day, planner) });
  }
};

/** The matches of everybody who isn't busy: the qualifiers of those days, and friendlies. */
const matchday = (
  planner: Planner,
  day: number,
  busy: readonly number[],
  isQualifying: boolean,
): Undated[] => {
  const { random } = planner;
  const free: number[] = [];
  const matches = REGIONS.flatMap(region => {
    const ids = region.codes.split(' ').map(tla => clubOfCode(tla).id);
    const sides = shuffled(
      random('nations', day, region.codes),
      ids.filter(id => !busy.includes(id)),
    );
    const leagueId = leagueAt(region, day);
    const played = leagueId === FRIENDLIES ? [] : pairOff(planner, leagueId, sides, day);
    free.push(...sides);
    return played;
  });
  // Egypt's qualifiers for the Africa Cup go on all the time.
  const qualifying = isQualifying ? clubsOf(QUALIFIERS).map(({ id }) => id) : [];
  const isQualifier = (id: number): boolean => qualifying.includes(id);
  const qualifiers = free.filter(isQualifier);
  return [
    ...matches,
    ...pairOff(planner, QUALIFIERS, qualifiers, day),
    ...pairOff(
      planner,
      FRIENDLIES,
      shuffled(random('friendlies', day), [...free.filter(id => !isQualifier(id)), ...qualifiers]),
      day,
    ),
  ];
};

/**
 * Some of the sides from far away have no match in a week: they can play for people who start the game at an odd hour.
 */
const inReserve = ({ random }: Planner, day: number, away: readonly number[]): number[] => {
  const free = clubsOf(FRIENDLIES).filter(({ id }) => !isPrimeTime(id) && !away.includes(id));
  return shuffled(random('reserve', day), free)
    .slice(0, RESERVE)
    .map(({ id }) => id);
};

/** Everybody who isn't away at a tournament plays twice. `leagueRounds` are the matches that are fixed already. */
const planWeek = (
  planner: Planner,
  week: Week,
  away: readonly number[] = [],
  leagueRounds: readonly Undated[][] = [],
): void => {
  const daysOf = (places: readonly number[]): number[] =>
    places.flatMap(place => week[place] ?? []);
  const out = [...away, ...inReserve(planner, week[0]!, away)];
  const sidesOf = (matches: readonly Undated[]): number[] =>
    matches.flatMap(({ home, away: guest }) => [home, guest]);
  const matchesOf = (n: number, resting: readonly number[]): Undated[] => {
    const known = leagueRounds[n] ?? [];
    const busy = [...out, ...resting, ...sidesOf(known)];
    return [...known, ...matchday(planner, week[0]! + n, busy, n > 0)];
  };
  // Before a final there is nothing else.
  const [before = [], final = []] = leagueRounds;
  const first = matchesOf(0, before.length ? [] : sidesOf(final));
  // Nobody could play again on the fourth day, so one match waits for it.
  const waiting = first.findLast(({ home }) => isPrimeTime(home));
  playOn(
    planner,
    first.filter(match => match !== waiting),
    daysOf(FIRST_DAYS),
  );
  if (waiting) playOn(planner, [waiting], daysOf(SECOND_DAYS));
  playOn(planner, matchesOf(1, []), daysOf(SECOND_DAYS));
};

/** The weeks of national sides: a league in two groups with its final, qualifiers in their years, and friendlies. */
export const planNations = (planner: Planner): void => {
  const { football, season, nationalWeeks } = planner;
  const sides = clubsOf(NATIONS_LEAGUE).map(({ id }) => id);
  const size = sides.length / GROUP_NAMES.length;
  const groups = GROUP_NAMES.map((_, n) => sides.slice(n * size, (n + 1) * size));
  const base = { season, leagueId: NATIONS_LEAGUE };
  const rounds = groupRounds(planner.random('nations league'), groups, base, GROUP_NAMES);
  const winners = groups.map(own => {
    const played = rounds.flat().filter(({ home }) => own.includes(home));
    return finalOrder(football, played.map(dated))[0]!;
  });
  const [home, away] = winners as [number, number];
  const leagueWeeks = NATIONAL_WEEKS.filter(
    number => !sidesAway(planner, number).some(side => sides.includes(side)),
  );
  for (const number of nationalWeeks) {
    const n = leagueWeeks.indexOf(number);
    const last = planner.week(leagueWeeks[n - 1] ?? 0)[6]! + 2 * DAY_MS;
    const final = { ...base, home, away, stage: 'FINAL', lead: 0, drawnAt: last };
    const next = n < 0 ? [] : rounds.slice(2 * n, 2 * n + 2);
    planWeek(
      planner,
      planner.week(number),
      sidesAway(planner, number),
      n === rounds.length / 2 ? [[], [final]] : next,
    );
  }
};

/** While the clubs are on holiday, until the next season. */
export const planSummer = (planner: Planner, weeks: readonly Week[]): void => {
  for (const week of weeks) planWeek(planner, week);
};
