import type { StandingRow } from '../../../src/domain/clubs/footballRecords';
import type { Draft, Football } from '../football';

/** What a table adds up for a club. */
export type Sums = Pick<
  StandingRow,
  'playedGames' | 'won' | 'draw' | 'lost' | 'goalsFor' | 'goalsAgainst'
>;

export const newSums = (): Sums => ({
  playedGames: 0,
  won: 0,
  draw: 0,
  lost: 0,
  goalsFor: 0,
  goalsAgainst: 0,
});

export const points = ({ won, draw }: Sums): number => 3 * won + draw;
export const difference = ({ goalsFor, goalsAgainst }: Sums): number => goalsFor - goalsAgainst;

const addGoals = (sums: Sums, scored: number, conceded: number): void => {
  sums.playedGames += 1;
  sums.goalsFor += scored;
  sums.goalsAgainst += conceded;
  if (scored > conceded) sums.won += 1;
  else if (scored < conceded) sums.lost += 1;
  else sums.draw += 1;
};

export const addResult = (sums: Map<number, Sums>, football: Football, match: Draft): void => {
  const { home, away } = football.result(match).fullTime;
  addGoals(sums.get(match.home)!, home, away);
  addGoals(sums.get(match.away)!, away, home);
};

/** The clubs of a table, the first one first. */
export const ranked = (football: Football, sums: ReadonlyMap<number, Sums>): [number, Sums][] =>
  [...sums].sort(
    ([one, a], [other, b]) =>
      points(b) - points(a) ||
      difference(b) - difference(a) ||
      b.goalsFor - a.goalsFor ||
      football.club(one).short.localeCompare(football.club(other).short),
  );

/** The clubs of these matches, in the final order of their table. */
export const finalOrder = (football: Football, matches: readonly Draft[]): number[] => {
  const sums = new Map(
    matches.flatMap(({ home, away }) => [home, away]).map(id => [id, newSums()]),
  );
  for (const match of matches) addResult(sums, football, match);
  return ranked(football, sums).map(([id]) => id);
};
