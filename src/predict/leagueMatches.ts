import type { Services } from '../core/services';
import type { Match } from '../domain/match/match';

/** The matches of several leagues, a list for each; it is empty for a league that can't be read. */
export const fetchLeagueMatches = (
  football: Pick<Services['matches'], 'fetchFixtures'>,
  leagues: readonly (number | string)[],
): Promise<Match[][]> =>
  Promise.all(
    leagues.map(async id => {
      const { matches } = await football.fetchFixtures(id).catch(() => ({ matches: [] }));
      return matches;
    }),
  );

export const matchesById = (matches: readonly Match[]): Record<string, Match> =>
  Object.fromEntries(matches.map(match => [match.id, match]));
