/*
 * Collects the teams of both sides in a map by id; the first record met for an id stays.
 */
import type { Match, TeamRef } from './match';

/** Who plays in these matches, each once. */
export const teamsIn = (matches: readonly Match[]): TeamRef[] => {
  const teams = new Map<string, TeamRef>();
  for (const team of matches.flatMap(({ homeTeam, awayTeam }) => [homeTeam, awayTeam])) {
    const id = String(team.id);
    if (!teams.has(id)) teams.set(id, team);
  }
  return [...teams.values()];
};
