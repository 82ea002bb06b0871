import { childrenOf } from '../../../domain/childrenOf';
import type { FplStats, TeamRecord } from '../../../domain/footballRecords';
import { isRecord } from '../../../domain/isRecord';
import { isSecureLink } from '../../../domain/links';
import type { Stars } from '../../../domain/stars';
import type { FootballNodes } from './footballNodes';
import { readTeam } from './readTeam';

type Id = number | string;

/** Clubs and national teams: squads and stars. */
export const createTeamReads = (nodes: FootballNodes) => {
  const fetchAllTeams = async (): Promise<Record<string, TeamRecord>> =>
    Object.fromEntries(
      childrenOf(await nodes.all('teams')).flatMap(([id, team]) =>
        isRecord(team) ? [[id, readTeam(team)]] : [],
      ),
    );

  return {
    fetchTeam: async (teamId: Id): Promise<TeamRecord | null> => {
      const team = await nodes.one('teams', teamId);
      return isRecord(team) ? readTeam(team) : null;
    },

    fetchAllTeams,

    fetchStars: async (): Promise<Stars> =>
      Object.fromEntries(
        childrenOf(await nodes.all('stars')).filter(
          ([, star]) => isRecord(star) && isSecureLink(star.photo),
        ),
      ) as Stars,

    /** Player id -> figures of the fantasy game. */
    fetchFplStats: async (): Promise<Record<string, FplStats>> => {
      const node = await nodes.all('fplstats');
      const data = isRecord(node) ? node.data : null;
      return isRecord(data) ? (data as Record<string, FplStats>) : {};
    },
  };
};
