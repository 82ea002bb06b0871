import { DAY_MS, MINUTE_MS } from '../../../src/domain/base/time';
import { clubOfCode } from '../clubs';
import type { Draft } from '../football';
import { HOURS } from './hours.data';
import { dayOfWeek, localDay, localTime } from './localTime';
import { OPENING, OPENING_GROUPS, type OpeningRow } from './opening.data';
import type { Planner } from './planner';
import { currentRound, GROUP_NAMES } from './rounds';

const KICK_OFF_STEP_MS = 5 * MINUTE_MS;
/** A match that began this long ago is over. */
const OVER_MS = 135 * MINUTE_MS;
const LATELY_MS = DAY_MS - 10 * MINUTE_MS;
const HALF_HOUR_MS = 30 * MINUTE_MS;
/** A postponed match is played on a free evening this many weeks later: the first that can be had. */
const CATCH_UP_WEEKS = [2, 3, 4, 5, 6, 7, 8] as const;
const WEDNESDAY = 1;

/** The league's latest kick-off times whose matches are over by now, the last one first. */
const latelyAt = (leagueId: number, now: number): number[] => {
  const { zone, week, evenings } = HOURS[leagueId]!;
  const today = localDay(now, zone);
  const times = [today, today - DAY_MS]
    .flatMap(day => {
      const usual = week.filter(([own]) => own === dayOfWeek(day)).map(([, clock]) => clock);
      return [...new Set([...usual, ...evenings])].map(clock => localTime(day, clock, zone));
    })
    .filter(time => now - time >= OVER_MS && now - time < LATELY_MS)
    .sort((a, b) => b - a);
  // There may be a gap in which yesterday's matches are too old and today's not over.
  return times.length ? times : [Math.floor((now - OVER_MS) / HALF_HOUR_MS) * HALF_HOUR_MS];
};

const timeOf = ({ at, leagueId }: OpeningRow, place: number, now: number): number => {
  if (typeof at === 'number') {
    return Math.round((now + at * MINUTE_MS) / KICK_OFF_STEP_MS) * KICK_OFF_STEP_MS;
  }
  const { zone, evenings } = HOURS[leagueId]!;
  if (at === 'lately') {
    const times = latelyAt(leagueId, now);
    return times[place % times.length]!;
  }
  const days = at === 'tomorrow' ? 1 : 2;
  return localTime(localDay(now, zone) + days * DAY_MS, evenings[1], zone);
};

/** The first free Wednesday evening for a postponed match. */
const catchUpTime = (
  planner: Planner,
  match: Omit<Draft, 'kickOff' | 'season'>,
  now: number,
): number => {
  const { zone, evenings } = HOURS[match.leagueId]!;
  const current = Math.floor((now - planner.begins) / (7 * DAY_MS));
  return CATCH_UP_WEEKS.map(weeks => current + weeks)
    .filter(week => !planner.nationalWeeks.includes(week))
    .map(week => localTime(planner.week(week)[WEDNESDAY]!, evenings[1], zone))
    .find(time => planner.diary.isFree(match, time))!;
};

const groupOf = (leagueId: number, tla: string): Pick<Draft, 'group'> => {
  const place = OPENING_GROUPS[leagueId]?.findIndex(codes => codes.split(' ').includes(tla));
  return place === undefined ? {} : { group: GROUP_NAMES[place] };
};

/** The matches around the first moment; all others make room for them. */
export const planOpening = (planner: Planner, now: number): Draft[] => {
  const counts = new Map<number, number>();
  const postponed: Draft[] = [];
  for (const row of OPENING) {
    const { leagueId, home, away, plan } = row;
    const place = counts.get(leagueId) ?? 0;
    if (row.at === 'lately') counts.set(leagueId, place + 1);
    const kickOff = timeOf(row, place, now);
    const match = {
      leagueId,
      home: clubOfCode(home).id,
      away: clubOfCode(away).id,
      round: currentRound(leagueId),
      ...groupOf(leagueId, home),
    };
    if (plan === 'put off') postponed.push({ season: planner.season, ...match, kickOff });
    else planner.add({ ...match, kickOff, ...(plan ? { plan } : {}) });
  }
  return postponed;
};

/** New dates for postponed matches; to be called once the cups have theirs. */
export const planCatchUp = (planner: Planner, postponed: readonly Draft[], now: number): void => {
  for (const { kickOff: putOff, season, ...match } of postponed) {
    planner.add({ ...match, putOff, kickOff: catchUpTime(planner, match, now) });
  }
};
