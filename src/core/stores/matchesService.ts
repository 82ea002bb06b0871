import type { DbAdapter } from '../../domain/base/dbAdapter';
import { onDemand } from '../loading/onDemand';
import { createFeedMemory } from './feedMemory';
import { createFootballNodes } from './matches/footballNodes';
import { createLeagueReads } from './matches/leagueReads';
import { createMatchReads } from './matches/matchReads';
import { createTeamArtReads } from './matches/teamArtReads';
import { createTeamReads } from './matches/teamReads';

/** All football data, and the videos and records around it. */
export const createMatchesService = (db: DbAdapter) => {
  const nodes = createFootballNodes(db);
  const memory = createFeedMemory();
  const ready = {
    ...createLeagueReads(nodes),
    ...createTeamReads(nodes),
    ...createTeamArtReads(nodes),
    ...createMatchReads(nodes),
    peekSourceFeeds: () => memory.held()?.v ?? null,
  };
  return onDemand(async () => {
    const rare = await import('./matches/rareReads');
    return {
      ...ready,
      ...rare.createChannelFeeds(db, { memory }),
      ...rare.createTeamNews(nodes),
      ...rare.createMatchVideoStore(db),
      ...rare.createServerRecords(nodes),
    };
  }, ready);
};
