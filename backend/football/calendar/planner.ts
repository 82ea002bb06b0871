import { DAY_MS, WEEK_MS } from '../../../src/domain/base/time';
import type { Fixture } from '../fixture';
import type { Draft, Football } from '../football';
import { type Random, randomFor } from '../random';
import { aroundChristmas, hasChristmas } from './christmas';
import { createDiary, type Diary, type Meeting, REST_MS } from './diary';
import { giveTimes } from './giveTimes';
import { HOURS } from './hours.data';
import { localTime } from './localTime';
import type { Tournament } from './tournaments.data';

/** Weeks that belong to national sides in every season; its first week is 0. */
export const NATIONAL_WEEKS: readonly number[] = [4, 9, 14, 25, 34];

/** Seven days, each as its midnight in UTC. */
export type Week = readonly number[];

/** A tournament of national sides that falls into a season. */
export interface Held {
  tournament: Tournament;
  /** The number of its first week. */
  week: number;
}

/** When the weeks of a season belong to national sides, and which tournaments they play then. */
export interface NationalCalendar {
  nationalWeeks: readonly number[];
  tournaments: readonly Held[];
}

/** A season's list while it is being made. */
export interface Planner extends NationalCalendar {
  football: Football;
  season: number;
  /** Midnight in UTC of the Tuesday with which the season's first week begins. */
  begins: number;
  diary: Diary;
  matches: Draft[];
  random(...purpose: (string | number)[]): Random;
  week(number: number): Week;
  add(match: Omit<Draft, 'season'>): void;
}

/** Days, one after the other, in weeks; the last one may be shorter. */
export const inWeeks = (days: readonly number[]): Week[] =>
  Array.from({ length: Math.ceil(days.length / 7) }, (_, n) => days.slice(n * 7, n * 7 + 7));

export const createPlanner = (
  football: Football,
  season: number,
  begins: number,
  calendar: NationalCalendar,
  earlier: readonly Fixture[],
): Planner => {
  const diary = createDiary();
  // Sides that played last in the old season have a rest before the new one.
  for (const match of earlier) {
    if (match.kickOff > begins - REST_MS) diary.note(match, match.kickOff);
  }
  const matches: Draft[] = [];
  return {
    ...calendar,
    football,
    season,
    begins,
    diary,
    matches,
    random: (...purpose) => randomFor(football.seed, 'calendar', season, ...purpose),
    week: number => Array.from({ length: 7 }, (_, day) => begins + number * WEEK_MS + day * DAY_MS),
    add: match => {
      matches.push({ season, ...match });
      diary.note(match, match.kickOff);
    },
  };
};

export const timesOf = (leagueId: number, week: Week): number[] => {
  const { zone, week: times } = HOURS[leagueId]!;
  const days = hasChristmas(leagueId) ? aroundChristmas(week) : week;
  return times.map(([day, clock]) => localTime(days[day]!, clock, zone));
};

type Unplanned = Meeting & Partial<Omit<Draft, 'kickOff' | 'season'>>;

/**
 * Plays these meetings in the first week that has room for all of them. Answers the place of that week, or -1.
 */
export const playIn = (
  { diary, random, add }: Planner,
  leagueId: number,
  meetings: readonly Unplanned[],
  weeks: readonly Week[],
): number => {
  const chance = random(leagueId, meetings[0]!.home, meetings[0]!.away);
  return weeks.findIndex(week => {
    const timed = giveTimes(diary, meetings, timesOf(leagueId, week), chance);
    for (const match of timed ?? []) add({ leagueId, ...match });
    return timed;
  });
};
