import { clubOfCode, clubsOf } from '../clubs';
import type { Draft } from '../football';
import { type Random, shuffled } from '../random';
import { CUPS, type Cup, type Stage } from './cups.data';
import { OPENING_GROUPS } from './opening.data';
import { type Planner, playIn } from './planner';
import { finalOrder } from './ranking';
import { GROUP_NAMES, meetingsOf, roundsOf, seated } from './rounds';
import { DRAW_AFTER_MS, dated, drawTies, playTie, type Undated } from './ties';

/** The matches of a cup, matchday by matchday and leg by leg. */
interface Course {
  groups: Undated[][];
  stages: { stage: Stage; legs: Undated[][] }[];
}

const MOST_DRAWS = 400;
const WEEKS_TRIED = 4;

/** One club of each country to each group. */
export const drawGroups = (random: Random, clubs: readonly number[], count: number): number[][] => {
  const pots = Array.from({ length: clubs.length / count }, (_, pot) =>
    shuffled(random, clubs.slice(pot * count, (pot + 1) * count)),
  );
  return Array.from({ length: count }, (_, group) => pots.map(pot => pot[group]!));
};

/** The rounds of groups, in which everybody meets everybody; meetings that are fixed come in their own round. */
export const groupRounds = (
  random: Random,
  groups: readonly (readonly number[])[],
  base: Pick<Undated, 'season' | 'leagueId'>,
  names: readonly string[],
  told: readonly Draft[] = [],
): Undated[][] => {
  const round = told[0]?.round ?? 1;
  const seats = groups.map(clubs =>
    seated(
      random,
      clubs,
      told.filter(({ home }) => clubs.includes(home)),
      round,
    ),
  );
  return Array.from({ length: roundsOf(groups[0]!.length) }, (_, n) =>
    seats.flatMap((clubs, group) =>
      meetingsOf(clubs, n + 1).map(meeting => ({
        ...base,
        ...meeting,
        round: n + 1,
        group: names[group]!,
      })),
    ),
  );
};

/** A whole cup as it turns out; null when two clubs of one country would meet. */
const playCup = (
  { football, season, matches }: Planner,
  cup: Cup,
  random: Random,
  isOpening: boolean,
): Course | null => {
  const { leagueId, groups: { count } = { count: 0 }, isInternational, stages, finalAt } = cup;
  const clubs = clubsOf(leagueId).map(({ id }) => id);
  const base = { season, leagueId };
  const mayMeet = (one: number, other: number): boolean =>
    !isInternational || football.club(one).leagueIds[0] !== football.club(other).leagueIds[0];

  const told = matches.filter(match => match.leagueId === leagueId);
  const fixed = isOpening && OPENING_GROUPS[leagueId];
  const drawn = fixed
    ? fixed.map(codes => codes.split(' ').map(tla => clubOfCode(tla).id))
    : drawGroups(random, clubs, count || 1);
  const groups = count ? groupRounds(random, drawn, base, GROUP_NAMES, told) : [];
  let left = count
    ? drawn.flatMap(own => {
        const played = groups.flat().filter(({ home }) => own.includes(home));
        return finalOrder(football, played.map(dated)).slice(0, 2);
      })
    : shuffled(random, clubs);

  const course: Course = { groups, stages: [] };
  for (const stage of stages) {
    const ties = drawTies(random, left, mayMeet);
    if (!ties) return null;
    const ground = stage.name === 'FINAL' ? { ground: clubOfCode(finalAt).id } : {};
    const played = ties.map(tie =>
      playTie(football, { ...base, ...ground, stage: stage.name }, tie, stage.weeks.length),
    );
    const legs = stage.weeks.map((_, leg) => played.map(({ matches }) => matches[leg]!));
    course.stages.push({ stage, legs });
    left = played.map(({ winner }) => winner);
  }
  return course;
};

const planCup = (planner: Planner, cup: Cup, isOpening: boolean): void => {
  const { leagueId, groups } = cup;
  const { nationalWeeks } = planner;
  const random = planner.random('cup', leagueId);
  let course: Course | null = null;
  for (let draw = 0; !course; draw++) {
    if (draw === MOST_DRAWS) throw new Error(`Cup ${leagueId} can't be drawn`);
    course = playCup(planner, cup, random, isOpening);
  }
  const own = (): Draft[] => planner.matches.filter(match => match.leagueId === leagueId);
  const keyOf = ({ round, home }: Undated): string => `${round} ${home}`;
  const told = new Set(own().map(keyOf));
  /** In the week itself or soon after it. Answers when the last match so far begins. */
  const play = (matches: readonly Undated[], week: number): number => {
    const open = matches.filter(match => !told.has(keyOf(match)));
    const weeks = Array.from({ length: WEEKS_TRIED + nationalWeeks.length }, (_, n) => week + n)
      .filter(number => !nationalWeeks.includes(number))
      .slice(0, WEEKS_TRIED)
      .map(planner.week);
    if (open.length && playIn(planner, leagueId, open, weeks) < 0) {
      throw new Error(`Cup ${leagueId} finds no time in week ${week}`);
    }
    return Math.max(...own().map(({ kickOff }) => kickOff));
  };
  let over = 0;
  for (const [n, matches] of course.groups.entries()) over = play(matches, groups!.weeks[n]!);
  for (const { stage, legs } of course.stages) {
    const drawn = over ? { drawnAt: over + DRAW_AFTER_MS } : {};
    for (const [leg, matches] of legs.entries()) {
      over = play(
        matches.map(match => ({ ...match, ...drawn })),
        stage.weeks[leg]!,
      );
    }
  }
};

export const planCups = (planner: Planner, isOpening: boolean): void => {
  for (const cup of CUPS) planCup(planner, cup, isOpening);
};
