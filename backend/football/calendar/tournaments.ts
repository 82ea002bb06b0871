import { DAY_MS, WEEK_MS } from '../../../src/domain/base/time';
import { leagueById } from '../../../src/domain/match/leagues';
import { clubOfCode, clubsOf } from '../clubs';
import type { Fixture } from '../fixture';
import { drawGroups } from './cups';
import { NATIONAL_ZONES } from './hours.data';
import { localTime } from './localTime';
import { type Held, NATIONAL_WEEKS, type NationalCalendar, type Planner } from './planner';
import { finalOrder } from './ranking';
import { GROUP_NAMES, meetingsOf } from './rounds';
import { DRAW_AFTER_MS, dated, drawTies, playTie, type Undated } from './ties';
import { TOURNAMENTS } from './tournaments.data';

/** After this week, the leagues may be over. */
const LAST_START = 40;
/** Until then, all weeks around the first moment are taken. */
const FIRST_AFTER_OPENING = 25;

/** A group always plays at the same hour, so that each match comes exactly three days after the last one. */
const GROUP_CLOCKS = ['17:00', '20:00'];
const CLOCK = '20:00';
/** Everybody in a group meets everybody else once. In groups of three, one side rests each time. */
const GROUP_ROUNDS = 3;
const NOBODY = 0;
const STAGES: Readonly<Record<number, string>> = {
  8: 'QUARTER_FINALS',
  4: 'SEMI_FINALS',
  2: 'FINAL',
};

/** Looks for weeks within the days of each tournament, unless its final was in the season before. */
export const nationalCalendar = (
  begins: number,
  earlier: readonly Fixture[],
  isOpening: boolean,
): NationalCalendar => {
  const nationalWeeks = [...NATIONAL_WEEKS];
  const tournaments = TOURNAMENTS.flatMap((tournament): Held[] => {
    const { leagueId, weeks: length, isBesideClubs } = tournament;
    const [first = 0, last = 0] = (leagueById(leagueId)?.window ?? []).map(Date.parse);
    const isWithin = (from: number, until: number): boolean =>
      from >= first && until <= last + DAY_MS;
    const isOver = earlier.some(
      match =>
        match.leagueId === leagueId &&
        match.stage === 'FINAL' &&
        isWithin(match.kickOff, match.kickOff),
    );
    const weeks = [...Array(LAST_START + 1).keys()].filter(week =>
      isWithin(begins + week * WEEK_MS, begins + (week + length) * WEEK_MS),
    );
    const week =
      weeks.find(number => nationalWeeks.includes(number)) ??
      weeks.findLast(number => isBesideClubs || !isOpening || number >= FIRST_AFTER_OPENING);
    if (isOver || week === undefined) return [];
    if (!isBesideClubs) nationalWeeks.push(...Array.from({ length }, (_, n) => week + n));
    return [{ tournament, week }];
  });
  return {
    nationalWeeks: [...new Set(nationalWeeks)].sort((a, b) => a - b),
    tournaments,
  };
};

/** The sides that have a tournament in a week. */
export const sidesAway = ({ tournaments }: Planner, week: number): number[] =>
  tournaments
    .filter(held => week >= held.week && week < held.week + held.tournament.weeks)
    .flatMap(({ tournament }) => clubsOf(tournament.leagueId).map(({ id }) => id));

/** A match on the first day on which sides and one of the grounds are free. Answers when it begins. */
const play = (
  { diary, add }: Planner,
  match: Undated,
  grounds: readonly string[],
  from: number,
  clock: string,
): number => {
  const zone = NATIONAL_ZONES[grounds[0]!]!;
  for (let day = from; ; day += DAY_MS) {
    const kickOff = localTime(day, clock, zone);
    const ground = grounds
      .map(tla => clubOfCode(tla).id)
      .find(id => diary.isFree({ ...match, ground: id }, kickOff));
    if (!ground) continue;
    add({ ...match, ground, kickOff });
    return kickOff;
  }
};

const hold = (planner: Planner, { tournament, week }: Held): void => {
  const { football, season } = planner;
  const { leagueId, groups: count } = tournament;
  const grounds = tournament.grounds.split(' ');
  const random = planner.random('tournament', leagueId);
  const base = { season, leagueId };
  const strongestFirst = clubsOf(leagueId)
    .sort((a, b) => b.strength - a.strength)
    .map(({ id }) => id);

  const groups = drawGroups(random, strongestFirst, count);
  const opens = planner.week(week)[0]!;
  const times: number[] = [];
  const played: Undated[] = [];
  for (let round = 1; round <= GROUP_ROUNDS; round++) {
    for (const [n, sides] of groups.entries()) {
      const day = opens + Math.floor(n / GROUP_CLOCKS.length) * DAY_MS;
      const clock = GROUP_CLOCKS[n % GROUP_CLOCKS.length]!;
      for (const meeting of meetingsOf(sides.length % 2 ? [...sides, NOBODY] : sides, round)) {
        if (meeting.home === NOBODY || meeting.away === NOBODY) continue;
        const match = { ...base, ...meeting, round, group: GROUP_NAMES[n]! };
        played.push(match);
        times.push(play(planner, match, grounds, day, clock));
      }
    }
  }

  const [winners = [], seconds = []] = [0, 1].map(place =>
    groups.map(sides => {
      const own = played.filter(({ home }) => sides.includes(home));
      return finalOrder(football, own.map(dated))[place]!;
    }),
  );
  const groupOf = (side: number): number => groups.findIndex(sides => sides.includes(side));
  /** At first, the winner of one group meets the runner-up of another. */
  let mayMeet = (one: number, other: number): boolean =>
    winners.includes(one) !== winners.includes(other) && groupOf(one) !== groupOf(other);
  for (let left = [...winners, ...seconds]; left.length > 1; mayMeet = () => true) {
    const stage = STAGES[left.length]!;
    const drawnAt = Math.max(...times) + DRAW_AFTER_MS;
    left = drawTies(random, left, mayMeet)!.map(tie => {
      const { matches, winner } = playTie(football, { ...base, stage, drawnAt }, tie);
      // One a day, so that people can see all of them.
      const day = Math.floor(drawnAt / DAY_MS + 1) * DAY_MS;
      times.push(play(planner, matches[0]!, grounds.slice(0, 1), day, CLOCK));
      return winner;
    });
  }
};

/** Groups in the host country, then ties and a final at one ground. */
export const planTournaments = (planner: Planner): void => {
  for (const held of planner.tournaments) hold(planner, held);
};
