import { childrenOf } from '../../../domain/base/childrenOf';
import { isRecord } from '../../../domain/base/isRecord';
import { isSecureLink } from '../../../domain/base/links';
import type { FplStats, TeamRecord } from '../../../domain/clubs/footballRecords';
import type { Stars } from '../../../domain/clubs/stars';
import type { FootballNodes } from './footballNodes';
import { readTeam } from './readTeam';

type Id = number | string;

/** Clubs and national teams: squads and stars. */
export const createTeamReads = (nodes: FootballNodes) => {
  return {
    fetchTeam: async (teamId: Id): Promise<TeamRecord | null> => {
      const team = await nodes.one('teams', teamId);
      return isRecord(team) ? readTeam(team) : null;
    },

    fetchAllTeams: async (): Promise<Record<string, TeamRecord>> => {
      const teams = await nodes.all('teams');
      return Object.fromEntries(
        childrenOf(teams).flatMap(([id, team]) => (isRecord(team) ? [[id, readTeam(team)]] : [])),
      );
    },

    fetchStars: async (): Promise<Stars> =>
      Object.fromEntries(
        childrenOf(await nodes.all('stars')).filter(
          ([, star]) => isRecord(star) && isSecureLink(star.photo),
        ),
      ) as Stars,

    /** Player id -> figures from the fantasy game. */
    fetchFplStats: async (): Promise<Record<string, FplStats>> => {
      const node = await nodes.all('fplstats');
      const data = isRecord(node) ? node.data : null;
      return isRecord(data) ? (data as Record<string, FplStats>) : {};
    },

    /** The same for a few players: the figures of all would be a bigger download than the cards that show them. */
    fetchFplStatsOf: async (playerIds: readonly Id[]): Promise<Record<string, FplStats>> => {
      const found = await Promise.all(
        playerIds.map(async id => [id, await nodes.one('fplstats/data', id)] as const),
      );
      return Object.fromEntries(found.filter(([, stats]) => isRecord(stats))) as Record<
        string,
        FplStats
      >;
    },
  };
};
