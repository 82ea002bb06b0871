import { DAY_MS } from '../../../src/domain/base/time';
import { clubById, clubsOf } from '../clubs';

/** Days in December on which nobody plays there. */
const HOLIDAYS = [24, 25];
const LEAGUES = [2021, 2002, 2014, 2019];
const COUNTRIES = ['ENG', 'GER', 'SPA', 'ITA'];

const isHoliday = (ms: number): boolean => {
  const date = new Date(ms);
  return date.getUTCMonth() === 11 && HOLIDAYS.includes(date.getUTCDate());
};

/** Whether a side is at home with the family then. */
export const isAtHome = (clubId: number, at: number): boolean => {
  if (!isHoliday(at)) return false;
  const { leagueIds, tla } = clubById(clubId)!;
  return LEAGUES.includes(leagueIds[0]!) || COUNTRIES.includes(tla);
};

/** Whether some club of a competition keeps these days. */
export const hasChristmas = (leagueId: number): boolean =>
  clubsOf(leagueId).some(({ leagueIds }) => LEAGUES.includes(leagueIds[0]!));

/** The days of a week, each holiday replaced by the nearest other day, the later one first. */
export const aroundChristmas = (week: readonly number[]): readonly number[] => {
  const open = week.filter(day => !isHoliday(day));
  if (open.length === week.length) return week;
  const distance = (day: number, other: number): number =>
    Math.abs(other - day) - (other > day ? DAY_MS / 2 : 0);
  return week.map(day =>
    open.reduce((best, other) => (distance(day, other) < distance(day, best) ? other : best)),
  );
};
