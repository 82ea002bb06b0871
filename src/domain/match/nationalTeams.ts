import { leagueById } from './leagues';
import type { Match } from './match';

export const isNationalLeague = (id: unknown): boolean => leagueById(id)?.nations === true;

/** Ids, as texts, of the teams that play in national-team competitions. */
export const nationalTeamIds = (
  matches: readonly Pick<Match, 'leagueId' | 'homeTeam' | 'awayTeam'>[],
): Set<string> =>
  new Set(
    matches
      .filter(match => isNationalLeague(match.leagueId))
      .flatMap(match => [String(match.homeTeam.id), String(match.awayTeam.id)]),
  );
