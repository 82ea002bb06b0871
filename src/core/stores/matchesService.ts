import type { DbAdapter } from '../../domain/dbAdapter';
import { createChannelFeeds } from '../channelFeeds';
import { createFootballNodes } from './matches/footballNodes';
import { createLeagueReads } from './matches/leagueReads';
import { createMatchReads } from './matches/matchReads';
import { createMatchVideoStore } from './matches/matchVideoStore';
import { createServerRecords } from './matches/serverRecords';
import { createTeamArtReads } from './matches/teamArtReads';
import { createTeamReads } from './matches/teamReads';

/** All football data, and the videos and records around it. */
export const createMatchesService = (db: DbAdapter) => {
  const nodes = createFootballNodes(db);
  return {
    ...createLeagueReads(nodes),
    ...createTeamReads(nodes),
    ...createTeamArtReads(nodes),
    ...createMatchReads(nodes),
    ...createChannelFeeds(db),
    ...createMatchVideoStore(db),
    ...createServerRecords(nodes),
  };
};
