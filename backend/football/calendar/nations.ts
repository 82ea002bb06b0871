import { DAY_MS } from '../../../src/domain/base/time';
import { leagueById } from '../../../src/domain/match/leagues';
import { clubById, clubOfCode, clubsOf, FRIENDLIES, QUALIFIERS } from '../clubs';
import type { Draft } from '../football';
import { shuffled } from '../random';
import { groupRounds } from './cups';
import type { Meeting } from './diary';
import { NATIONAL_ZONES } from './hours.data';
import { localTime } from './localTime';
import { NATIONAL_WEEKS, type Planner, type Week } from './planner';
import { finalOrder } from './ranking';

const NATIONS_LEAGUE = 9004;

interface Region {
  codes: string;
  /** What its sides play for, each in the days that the catalogue gives it. */
  tournaments: readonly number[];
}

const WORLD_CUP = 9006;
const REGIONS: readonly Region[] = [
  { codes: 'ENG SPA GER NED FRA ITA POR BEL', tournaments: [WORLD_CUP, 9013, 9007] },
  { codes: 'EGY MAR SEN NGA ALG TUN', tournaments: [WORLD_CUP, 9012, 9008] },
  { codes: 'JPN KOR AUS KSA UZB QAT', tournaments: [WORLD_CUP, 9015, 9009] },
  { codes: 'BRA ARG URU COL', tournaments: [WORLD_CUP, 9014, 9010] },
  { codes: 'USA MEX CAN', tournaments: [WORLD_CUP, 9011] },
  { codes: 'NZL', tournaments: [] },
];

/** Days of a week on which sides play for the first and for the second time. */
const FIRST_DAYS = [0, 1, 2];
const SECOND_DAYS = [3, 4, 5, 6];
const CLOCK = '20:00';
const GROUP_NAMES = ['A1', 'A2'];

type Undated = Omit<Draft, 'kickOff' | 'season'>;

const tournamentAt = ({ tournaments }: Region, day: number): number =>
  tournaments.find(id => {
    const [first, last] = leagueById(id)?.window ?? [];
    return first && last && day >= Date.parse(first) && day < Date.parse(last) + DAY_MS;
  }) ?? FRIENDLIES;

const timeOf = ({ home, ground = home }: Meeting, day: number, { football }: Planner): number =>
  localTime(day, CLOCK, NATIONAL_ZONES[football.club(ground).tla]!);

/** Whether people in Europe and Africa see it in their evening. */
const isPrimeTime = (host: number): boolean =>
  /^(?:Europe|Africa)/.test(NATIONAL_ZONES[clubById(host)!.tla]!);

/** Goes round the days, so that each of them has something to see. */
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

/** Two and two of them; whoever is left over stays in the list. */
const pairOff = (leagueId: number, sides: number[]): Undated[] => {
  const matches: Undated[] = [];
  while (sides.length > 1) {
    const [one, other] = [sides.pop()!, sides.pop()!];
    const [home, away] = isPrimeTime(one) || !isPrimeTime(other) ? [one, other] : [other, one];
    matches.push({ leagueId, home, away });
  }
  return matches;
};

/** What everybody plays who isn't busy: the tournaments of those days, and friendlies. */
const matchday = (
  { random }: Planner,
  day: number,
  busy: readonly number[],
  isQualifying: boolean,
): Undated[] => {
  const free: number[] = [];
  const matches = REGIONS.flatMap(region => {
    const ids = region.codes.split(' ').map(tla => clubOfCode(tla).id);
    const sides = shuffled(
      random('nations', day, region.codes),
      ids.filter(id => !busy.includes(id)),
    );
    const leagueId = tournamentAt(region, day);
    const played = leagueId === FRIENDLIES ? [] : pairOff(leagueId, sides);
    free.push(...sides);
    return played;
  });
  // Egypt's way to the Africa Cup goes on all the time.
  const qualifying = isQualifying ? clubsOf(QUALIFIERS).map(({ id }) => id) : [];
  const isQualifier = (id: number): boolean => qualifying.includes(id);
  return [
    ...matches,
    ...pairOff(QUALIFIERS, free.filter(isQualifier)),
    ...pairOff(
      FRIENDLIES,
      shuffled(
        random('friendlies', day),
        free.filter(id => !isQualifier(id)),
      ),
    ),
  ];
};

/** Everybody plays twice. `leagueRounds` are matches that are known for the two times. */
const planWeek = (planner: Planner, week: Week, leagueRounds: readonly Undated[][] = []): void => {
  const daysOf = (places: readonly number[]): number[] =>
    places.flatMap(place => week[place] ?? []);
  const [first, second] = [0, 1].map(n => {
    const known = leagueRounds[n] ?? [];
    const busy = known.flatMap(({ home, away }) => [home, away]);
    return [...known, ...matchday(planner, week[0]! + n, busy, n > 0)];
  }) as [Undated[], Undated[]];
  // Nobody could play again on the fourth day, so one match waits for it.
  const waiting = first.findLast(({ home }) => isPrimeTime(home));
  playOn(
    planner,
    first.filter(match => match !== waiting),
    daysOf(FIRST_DAYS),
  );
  if (waiting) playOn(planner, [waiting], daysOf(SECOND_DAYS));
  playOn(planner, second, daysOf(SECOND_DAYS));
};

/** The weeks of national sides: a league in two groups with its final, tournaments in their years, and friendlies. */
export const planNations = (planner: Planner): void => {
  const { football, season } = planner;
  const sides = clubsOf(NATIONS_LEAGUE).map(({ id }) => id);
  const size = sides.length / GROUP_NAMES.length;
  const groups = GROUP_NAMES.map((_, n) => sides.slice(n * size, (n + 1) * size));
  const base = { season, leagueId: NATIONS_LEAGUE };
  const rounds = groupRounds(planner.random('nations league'), groups, base, GROUP_NAMES);
  const winners = groups.map(own => {
    const played = rounds.flat().filter(({ home }) => own.includes(home));
    return finalOrder(
      football,
      played.map(match => ({ ...match, kickOff: 0 })),
    )[0]!;
  });
  for (const [n, number] of NATIONAL_WEEKS.entries()) {
    const week = planner.week(number);
    const next = rounds.slice(2 * n, 2 * n + 2);
    const [home, away] = winners as [number, number];
    const last = planner.week(NATIONAL_WEEKS[n - 1] ?? 0)[6]! + 2 * DAY_MS;
    const final = { ...base, home, away, stage: 'FINAL', lead: 0, drawnAt: last };
    planWeek(planner, week, n === rounds.length / 2 ? [[], [final]] : next);
  }
};

/** While the clubs are on holiday, until the next season. */
export const planSummer = (planner: Planner, weeks: readonly Week[]): void => {
  for (const week of weeks) planWeek(planner, week);
};
