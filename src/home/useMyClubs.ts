import type { Services } from '../core/services';
import { useLoaded } from '../core/useLoaded';
import { splitTeamMatches, teamMatches } from '../domain/clubs';
import type { Match } from '../domain/match';
import { shortName } from '../domain/shortName';
import { fetchLeagueMatches } from '../predict/leagueMatches';

export type ClubReads = Pick<Services['matches'], 'fetchTeam' | 'fetchFixtures'>;

/** As many as fit without a search. */
const MOST_CLUBS = 8;

export interface MyClub {
  key: string;
  id: number | string;
  name: string;
  crest: string | null;
  next: Match | null;
}

/** Follows are stored by text, but the ids of clubs are numbers where they can be. */
export const numericKey = (key: string): number | string => (/^\d+$/.test(key) ? Number(key) : key);

const fetchClub = async (reads: ClubReads, key: string): Promise<MyClub> => {
  const id = numericKey(key);
  const unknown = { key, id, name: `Club ${key}`, crest: null, next: null };
  try {
    const team = await reads.fetchTeam(id);
    if (!team) return unknown;
    const lists = await fetchLeagueMatches(reads, team.leagueIds);
    const { upcoming } = splitTeamMatches(teamMatches(lists, id));
    return {
      key,
      id,
      name: team.name ? shortName(team.name) : unknown.name,
      crest: team.crest ?? null,
      next: upcoming[0] ?? null,
    };
  } catch {
    return unknown;
  }
};

/** The first followed clubs, each with its next match. Undefined while they load. */
export const useMyClubs = (reads: ClubReads, follows: readonly string[]): MyClub[] | undefined => {
  const keys = follows.slice(0, MOST_CLUBS).join();
  const { value } = useLoaded(
    keys && (() => Promise.all(keys.split(',').map(key => fetchClub(reads, key)))),
    [reads, keys],
  );
  return keys ? value : [];
};
