import { DAY_MS, WEEK_MS } from '../../../src/domain/base/time';
import { FRIENDLIES } from '../clubs';
import type { Fixture } from '../fixture';
import type { Draft, Football } from '../football';
import { LONGEST_MATCH_MS } from '../state';
import { planCups } from './cups';
import { FULL_LEAGUES, isDerby, planLeagues } from './leagues';
import { dayOfWeek } from './localTime';
import { planNations, planSummer } from './nations';
import { planCatchUp, planOpening } from './opening';
import { BIG_MATCH } from './opening.data';
import { createPlanner, inWeeks } from './planner';
import { nationalCalendar, planTournaments } from './tournaments';

/** High enough that records keyed by match ids never look like lists, and that no earlier calendar used them. */
const FIRST_ID = 800_001;
const IDS_PER_SEASON = 5_000;

/** Weeks that have been played when the first season opens. */
const WEEKS_PLAYED = 22;
const HOLIDAY_MS = 2 * WEEK_MS;

/** Midnight in UTC of the Tuesday on or before this moment. */
const tuesdayOf = (ms: number): number => {
  const day = Math.floor(ms / DAY_MS) * DAY_MS;
  return day - dayOfWeek(day) * DAY_MS;
};

/** When the last match of all leagues begins. */
const lastKickOff = (matches: readonly Draft[]): number =>
  Math.max(
    ...matches
      .filter(({ leagueId }) => FULL_LEAGUES.includes(leagueId))
      .map(({ kickOff }) => kickOff),
  );

/** Two weeks after the last league has its champion, the next season begins. */
const nextBegins = (matches: readonly Draft[]): number =>
  tuesdayOf(lastKickOff(matches) + HOLIDAY_MS + WEEK_MS - 1);

const numbered = (season: number, matches: readonly Draft[]): Fixture[] =>
  matches
    .toSorted((a, b) => a.kickOff - b.kickOff || a.home - b.home)
    .map((match, place) => ({ id: FIRST_ID + season * IDS_PER_SEASON + place, ...match }));

const makeSeason = (
  football: Football,
  season: number,
  begins: number,
  earlier: readonly Fixture[],
  opening?: number,
): Fixture[] => {
  const calendar = nationalCalendar(begins, earlier, opening !== undefined);
  const planner = createPlanner(football, season, begins, calendar, earlier);
  const postponed = opening === undefined ? [] : planOpening(planner, opening);
  planTournaments(planner);
  planNations(planner);
  planCups(planner, opening !== undefined);
  if (opening !== undefined) planCatchUp(planner, postponed, opening);
  planLeagues(planner, opening);
  const { matches } = planner;
  const holidays = [];
  const dayAfter = Math.floor(lastKickOff(matches) / DAY_MS + 1) * DAY_MS;
  for (let day = dayAfter; day < nextBegins(matches); day += DAY_MS) holidays.push(day);
  planSummer(planner, inWeeks(holidays));
  return numbered(season, matches);
};

/** The whole first season. Whoever begins now finds it in its middle, whatever the month. */
export const firstSeason = (football: Football, now: number): Fixture[] => {
  const fixtures = makeSeason(football, 1, tuesdayOf(now) - WEEKS_PLAYED * WEEK_MS, [], now);
  // One of the next friendlies does not take place, and the away side won the last derby before today.
  const friendly = fixtures.find(
    ({ leagueId, kickOff }) => leagueId === FRIENDLIES && kickOff > now,
  );
  const derby = fixtures.findLast(
    match =>
      match.leagueId === BIG_MATCH.leagueId && match.kickOff < now - DAY_MS && isDerby(match),
  );
  if (friendly) friendly.plan = 'cancelled';
  if (derby) derby.plan = 'away';
  return fixtures;
};

const latestOf = (fixtures: readonly Fixture[]): Fixture[] => {
  const latest = Math.max(...fixtures.map(({ season }) => season));
  return fixtures.filter(({ season }) => season === latest);
};

/** Whether all leagues of the latest season have their champions. */
export const isPlayed = (fixtures: readonly Fixture[], now: number): boolean =>
  now > lastKickOff(latestOf(fixtures)) + LONGEST_MATCH_MS;

/** The season that follows the latest of these. */
export const nextSeason = (football: Football, fixtures: readonly Fixture[]): Fixture[] => {
  const last = latestOf(fixtures);
  return makeSeason(football, last[0]!.season + 1, nextBegins(last), fixtures);
};
