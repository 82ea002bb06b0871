import { DAY_MS } from '../../../src/domain/base/time';
import { findDerby } from '../../../src/domain/match/rivalries';
import { clubById, clubOfCode, clubsOf } from '../clubs';
import { shuffled } from '../random';
import type { Meeting } from './diary';
import { DAILY, HOURS } from './hours.data';
import { dayOfWeek, localDay, localTime } from './localTime';
import { BIG_MATCH } from './opening.data';
import { inWeeks, type Planner, playIn, timesOf, type Week } from './planner';
import { currentRound, meetingsOf, roundsOf, seated, takingTurns } from './rounds';

/** These are played to the end, round by round. */
export const FULL_LEAGUES = [2021, 2014, 2019, 2002, DAILY];
/** For these, only the best matches are shown, two a week at most. */
const FEW_MATCHES = [2003, 2017, 9002, 9003];
/** Over how many club weeks they are spread. */
const FEW_WEEKS = 36;

/** Long enough for every season, with some weeks to spare at both ends. */
const [FIRST_WEEK, LAST_WEEK] = [-10, 60] as const;
/** This league goes on after the first days, for which the opening has matches of its own. */
const DAILY_GOES_ON_MS = 3 * DAY_MS;

const clubDays = ({ week, nationalWeeks }: Planner): number[] =>
  Array.from({ length: LAST_WEEK - FIRST_WEEK }, (_, n) => n + FIRST_WEEK)
    .filter(number => !nationalWeeks.includes(number))
    .flatMap(week);

interface Weeks {
  /** The next one first. */
  ahead: Week[];
  /** The last one first. */
  past: Week[];
  /** The current one, if any. */
  now: Week[];
}

/** The weeks of a league as seen from the first moment. */
const weeksAround = (planner: Planner, leagueId: number, opening: number): Weeks => {
  const days = clubDays(planner);
  if (leagueId === DAILY) {
    const today = localDay(opening, HOURS[leagueId]!.zone);
    const before = days.filter(day => day < today - DAILY_GOES_ON_MS);
    return {
      ahead: inWeeks(days.filter(day => day >= today + DAILY_GOES_ON_MS)).slice(0, -1),
      past: inWeeks(before.slice(before.length % 7)).reverse(),
      now: [],
    };
  }
  const weeks = inWeeks(days).map(week => ({ week, times: timesOf(leagueId, week) }));
  const isAhead = (time: number): boolean => time > opening;
  const listOf = (fits: (times: readonly number[]) => boolean): Week[] =>
    weeks.filter(({ times }) => fits(times)).map(({ week }) => week);
  return {
    ahead: listOf(times => times.every(isAhead)),
    past: listOf(times => !times.some(isAhead)).reverse(),
    now: listOf(times => times.some(isAhead) && !times.every(isAhead)),
  };
};

/** Finds an evening for a match that its round has no room for. */
const playLater = (
  { diary, add }: Planner,
  match: Meeting & { round: number },
  leagueId: number,
  weeks: readonly Week[],
): void => {
  const { zone, evenings } = HOURS[leagueId]!;
  const kickOff = weeks
    .flat()
    .map(day => localTime(day, evenings[1], zone))
    .find(time => diary.isFree(match, time));
  if (!kickOff) throw new Error(`A match of league ${leagueId} finds no evening`);
  add({ leagueId, ...match, kickOff });
};

/** Plays as many of the meetings as the week has room for, and each of the others some weeks later. */
const playMost = (
  planner: Planner,
  leagueId: number,
  meetings: readonly (Meeting & { round: number })[],
  week: Week,
  later: readonly Week[],
): void => {
  const times = timesOf(leagueId, week);
  const fits = meetings.filter(one => times.some(time => planner.diary.isFree(one, time)));
  const moved = meetings.filter(one => !fits.includes(one));
  while (fits.length && playIn(planner, leagueId, fits, [week]) < 0) moved.push(fits.pop()!);
  for (const [n, one] of moved.entries()) playLater(planner, one, leagueId, later.slice(n + 1));
};

/**
 * One round after the other, a week for each. Where cups leave no room for a whole round, one match is played later, or
 * all of it a week later.
 */
const playRounds = (
  planner: Planner,
  leagueId: number,
  rounds: readonly (readonly (Meeting & { round: number })[])[],
  weeks: readonly Week[],
): void => {
  let next = 0;
  for (const meetings of rounds) {
    const play = (some: readonly Meeting[]): boolean =>
      playIn(planner, leagueId, some, weeks.slice(next, next + 1)) === 0;
    let moved: (typeof meetings)[number] | undefined;
    while (!play(meetings)) {
      moved = meetings.find(one => play(meetings.filter(other => other !== one)));
      if (moved) break;
      next += 1;
      if (next >= weeks.length) throw new Error(`League ${leagueId} does not come to its end`);
    }
    next += 1;
    if (moved) playLater(planner, moved, leagueId, weeks.slice(next));
  }
};

/** Plays the whole last round at once, when everything else has been played. */
const playLast = (
  planner: Planner,
  leagueId: number,
  meetings: readonly (Meeting & { round: number })[],
): void => {
  const { zone, finish } = HOURS[leagueId]!;
  const [place, clock] = finish!;
  const before = planner.matches.filter(match => match.leagueId === leagueId);
  const over = Math.max(...before.map(({ kickOff }) => kickOff));
  const kickOff = clubDays(planner)
    .filter(day => place === null || place === dayOfWeek(day))
    .map(day => localTime(day, clock, zone))
    .find(time => time > over && meetings.every(match => planner.diary.isFree(match, time)));
  if (!kickOff) throw new Error(`League ${leagueId} finds no day for its last round`);
  for (const match of meetings) planner.add({ leagueId, ...match, kickOff });
};

/** The strongest pairs come first: they get the hours at which most people watch. */
const byAttraction = ({ football }: Planner, meetings: Meeting[]): Meeting[] => {
  const strength = ({ home, away }: Meeting): number =>
    football.club(home).strength + football.club(away).strength;
  return meetings.sort((a, b) => strength(b) - strength(a));
};

/** The pairs of a league's clubs that share a ground. In a league that plays every evening, there is room for both. */
const sharingGrounds = (leagueId: number, clubs: readonly number[]): [number, number][] =>
  leagueId === DAILY
    ? []
    : clubs.flatMap((one, n) =>
        clubs
          .slice(n + 1)
          .filter(other => clubById(one)?.venue && clubById(one)?.venue === clubById(other)?.venue)
          .map((other): [number, number] => [one, other]),
      );

export const isDerby = ({ home, away }: Meeting): boolean =>
  findDerby({ homeTeam: clubById(home), awayTeam: clubById(away) }) !== null;

/** The first season opens with a big match to look forward to, and a derby to talk about. */
const hasBigMatches = (leagueId: number, seats: readonly number[], current: number): boolean => {
  if (leagueId !== BIG_MATCH.leagueId) return true;
  const near = (first: number): Meeting[] =>
    Array.from({ length: BIG_MATCH.rounds }, (_, n) => meetingsOf(seats, first + n)).flat();
  const [home, away] = [clubOfCode(BIG_MATCH.home).id, clubOfCode(BIG_MATCH.away).id];
  return (
    near(current + 1).some(match => match.home === home && match.away === away) &&
    near(current - BIG_MATCH.rounds).some(isDerby)
  );
};

/** Whether no two clubs that share a ground are at home in the same round. */
const hasGrounds = (seats: readonly number[], round: number): boolean => {
  const venues = meetingsOf(seats, round).flatMap(({ home }) => clubById(home)?.venue ?? []);
  return new Set(venues).size === venues.length;
};

/** A whole league: from the season's first week on, or before and after the first moment and its matches. */
const planLeague = (planner: Planner, leagueId: number, opening?: number): void => {
  const told = planner.matches.filter(match => match.leagueId === leagueId);
  const clubs = clubsOf(leagueId).map(({ id }) => id);
  const last = roundsOf(clubs.length);
  const current = opening === undefined ? 0 : currentRound(leagueId);
  const random = planner.random('rounds', leagueId);
  const sharing = sharingGrounds(leagueId, clubs);
  let seats: number[] | null = null;
  while (
    !seats ||
    !hasGrounds(seats, last) ||
    (opening !== undefined && !hasBigMatches(leagueId, seats, current))
  ) {
    seats = takingTurns(seated(random, clubs, told, current || 1), sharing, told);
  }
  const order = seats;

  const roundAt = (round: number) =>
    byAttraction(planner, meetingsOf(order, round)).map(meeting => ({ ...meeting, round }));
  const rounds = Array.from({ length: last - 1 }, (_, n) => roundAt(n + 1));
  if (opening === undefined) {
    playRounds(
      planner,
      leagueId,
      rounds,
      inWeeks(clubDays(planner).filter(day => day >= planner.begins)),
    );
    playLast(planner, leagueId, roundAt(last));
    return;
  }
  let { ahead, past, now } = weeksAround(planner, leagueId, opening);
  const rest = rounds[current - 1]!.filter(({ home }) => !told.some(match => match.home === home));
  if (rest.length) {
    const distance = (week: Week): number => Math.abs(week[4]! + DAY_MS / 2 - opening);
    const [week] = [...now, ...ahead.slice(0, 1), ...past.slice(0, 1)].sort(
      (a, b) => distance(a) - distance(b),
    ) as [Week];
    ahead = ahead.filter(([day]) => day! > week[0]!);
    past = past.filter(([day]) => day! < week[0]!);
    playMost(planner, leagueId, rest, week, ahead);
  }
  playRounds(planner, leagueId, rounds.slice(current), ahead);
  playRounds(planner, leagueId, rounds.slice(0, current - 1).reverse(), past);
  playLast(planner, leagueId, roundAt(last));
};

/** A few matches of a league, spread over the whole season. */
const planFew = (planner: Planner, leagueId: number): void => {
  const random = planner.random('rounds', leagueId);
  const seats = seated(
    random,
    clubsOf(leagueId).map(({ id }) => id),
  );
  const pairs = Array.from({ length: roundsOf(seats.length) }, (_, n) => {
    const meetings = shuffled(random, meetingsOf(seats, n + 1));
    return [meetings.slice(0, 2), meetings.slice(2)];
  }).flat();
  const weeks = inWeeks(clubDays(planner).filter(day => day >= planner.begins));
  let next = 0;
  for (const [n, meetings] of pairs.entries()) {
    next = Math.max(next, Math.floor((n * FEW_WEEKS) / pairs.length));
    next += playIn(planner, leagueId, meetings, weeks.slice(next)) + 1;
  }
};

export const planLeagues = (planner: Planner, opening?: number): void => {
  for (const leagueId of FULL_LEAGUES) planLeague(planner, leagueId, opening);
  for (const leagueId of FEW_MATCHES) planFew(planner, leagueId);
};
