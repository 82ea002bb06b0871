import { clubsOf } from '../clubs';
import { type Random, shuffled } from '../random';
import { CHAMPIONS_LEAGUE } from './cups.data';
import type { Meeting } from './diary';
import { DAILY } from './hours.data';

/** The names of the tables in a competition with groups. */
export const GROUP_NAMES = ['A', 'B', 'C', 'D'];

type Pair = readonly [home: number, away: number];

/** Everybody meets everybody, at home and away. */
export const roundsOf = (size: number): number => 2 * (size - 1);

/** Cups have groups of four; their last matchday but one is on when the first season opens. */
const CUP_ROUND = 5;
/** Rounds that a league has left at that time. The one with matches every evening ends last. */
const ROUNDS_LEFT = 17;
const DAILY_ROUNDS_LEFT = 18;

/** The round that is on when the first season opens. */
export const currentRound = (leagueId: number): number =>
  leagueId === CHAMPIONS_LEAGUE
    ? CUP_ROUND
    : roundsOf(clubsOf(leagueId).length) - (leagueId === DAILY ? DAILY_ROUNDS_LEFT : ROUNDS_LEFT);

/**
 * Who meets whom in a round, the first being 1, by their places among the clubs. One club keeps its place and the
 * others go round it; a match at home is nearly always followed by one away.
 */
const pairsOf = (size: number, round: number): Pair[] => {
  const others = size - 1;
  const turn = (round - 1) % others;
  const pairs: Pair[] = [turn % 2 ? [others, turn] : [turn, others]];
  for (let n = 1; n < size / 2; n++) {
    const pair: Pair = [(turn + n) % others, (turn - n + others) % others];
    pairs.push(n % 2 ? pair : [pair[1], pair[0]]);
  }
  return round <= others ? pairs : pairs.map(([home, away]) => [away, home]);
};

export const meetingsOf = (clubs: readonly number[], round: number): Meeting[] =>
  pairsOf(clubs.length, round).map(([home, away]) => ({ home: clubs[home]!, away: clubs[away]! }));

/** The clubs in an order that gives this round the meetings that are already fixed, if any. */
export const seated = (
  random: Random,
  clubs: readonly number[],
  told: readonly Meeting[] = [],
  round = 1,
): number[] => {
  const named = told.flatMap(({ home, away }) => [home, away]);
  const others = shuffled(
    random,
    clubs.filter(club => !named.includes(club)),
  );
  const seats: number[] = [];
  const pairs = shuffled(random, pairsOf(clubs.length, round));
  for (const [n, [home, away]] of pairs.entries()) {
    seats[home] = told[n]?.home ?? others.pop()!;
    seats[away] = told[n]?.away ?? others.pop()!;
  }
  return seats;
};

/** The one place that never has a match at home in the same round as this one. */
const oppositeOf = (size: number, place: number): number => {
  if (place === 0) return size - 1;
  if (place === size - 1) return 0;
  return place % 2 ? place + 1 : place - 1;
};

/** Two clubs that share a ground take turns at home. Null when that would break up a fixed meeting. */
export const takingTurns = (
  seats: readonly number[],
  sharing: readonly (readonly [number, number])[],
  told: readonly Meeting[],
): number[] | null => {
  const order = [...seats];
  const isTold = (club: number): boolean =>
    told.some(({ home, away }) => home === club || away === club);
  for (const [one, other] of sharing) {
    const opposite = oppositeOf(order.length, order.indexOf(one));
    const neighbour = order[opposite]!;
    if (neighbour === other) continue;
    if (isTold(neighbour) || isTold(other)) return null;
    order[order.indexOf(other)] = neighbour;
    order[opposite] = other;
  }
  return order;
};
