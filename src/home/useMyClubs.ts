import { useEffect, useState } from 'preact/hooks';
import { pageNow } from '../core/page/pageClock';
import { useLoaded } from '../core/page/useLoaded';
import type { Services } from '../core/services';
import type { Match } from '../domain/match/match';
import { mergeLivePatches } from '../domain/match/matchStates';
import { shortName } from '../domain/match/shortName';
import { splitTeamMatches, teamMatches } from '../domain/match/teamMatches';
import { fetchLeagueMatches } from '../predict/leagueMatches';

export type ClubReads = Pick<Services['matches'], 'fetchTeam' | 'fetchFixtures' | 'subscribeLive'>;

/** As many as can be looked through without a search. */
export const MOST_CLUBS = 8;

export interface MyClub {
  key: string;
  id: number | string;
  /** Undefined while the club's record can't be read. */
  name: string | undefined;
  crest: string | null;
  /** Undefined while it isn't known whether there is one. */
  next: Match | null | undefined;
}

/** Follows are stored under text keys, but the ids of clubs are numbers where they can be. */
export const numericKey = (key: string): number | string => (/^\d+$/.test(key) ? Number(key) : key);

type FetchedClub = Omit<MyClub, 'next'> & { upcoming: readonly Match[] };

const fetchClub = async (reads: ClubReads, key: string): Promise<FetchedClub> => {
  const id = numericKey(key);
  const unknown = { key, id, name: undefined, crest: null, upcoming: [] };
  try {
    const team = await reads.fetchTeam(id);
    if (!team) return unknown;
    const lists = await fetchLeagueMatches(reads, team.leagueIds);
    const { upcoming } = splitTeamMatches(teamMatches(lists, id), pageNow());
    return {
      key,
      id,
      name: team.name ? shortName(team.name) : undefined,
      crest: team.crest ?? null,
      upcoming,
    };
  } catch {
    return unknown;
  }
};

/** These clubs, each with its next match. Undefined while they load. */
export const useMyClubs = (reads: ClubReads, follows: readonly string[]): MyClub[] | undefined => {
  const keys = follows.join();
  const { value, isPartial } = useLoaded(
    keys && (() => Promise.all(keys.split(',').map(key => fetchClub(reads, key)))),
    [reads, keys],
  );
  const [live, setLive] = useState<readonly Match[]>([]);
  useEffect(() => (keys ? reads.subscribeLive(setLive) : undefined), [reads, keys]);

  if (!keys) return [];
  return value?.map(({ upcoming, ...club }) => {
    const { upcoming: ahead } = splitTeamMatches(mergeLivePatches([...upcoming], live), pageNow());
    const none = isPartial ? undefined : null;
    const name = isPartial ? undefined : `Club ${club.key}`;
    return { ...club, name: club.name ?? name, next: ahead[0] ?? none };
  });
};
