import type { DbAdapter } from '../../domain/base/dbAdapter';
import { afterFirstPicture } from '../loading/firstPicture';
import { onDemand } from '../loading/onDemand';
import { createFeedMemory } from './feedMemory';
import { createFootballNodes } from './matches/footballNodes';
import { createLeagueReads } from './matches/leagueReads';

/** All football data, and the videos and records around it. */
export const createMatchesService = (db: DbAdapter) => {
  const nodes = createFootballNodes(db);
  const memory = createFeedMemory();
  // The cards request their stars and pictures at once, but are shown without them.
  const clubs = onDemand(async () => {
    await afterFirstPicture();
    const reads = await import('./matches/clubReads');
    return {
      ...reads.createTableReads(nodes),
      ...reads.createTeamReads(nodes),
      ...reads.createTeamArtReads(nodes),
    };
  });
  // Opening a match needs other stores as well, so these are loaded as one file.
  const opened = onDemand(async () => (await import('./pageStores')).createMatchReads(nodes));
  const ready = {
    ...createLeagueReads(nodes),
    fetchStandings: clubs.fetchStandings,
    fetchScorers: clubs.fetchScorers,
    fetchScorersSince: clubs.fetchScorersSince,
    fetchTeam: clubs.fetchTeam,
    fetchAllTeams: clubs.fetchAllTeams,
    fetchStars: clubs.fetchStars,
    fetchFplStats: clubs.fetchFplStats,
    fetchFplStatsOf: clubs.fetchFplStatsOf,
    fetchTeamArt: clubs.fetchTeamArt,
    fetchArtMap: clubs.fetchArtMap,
    fetchH2H: opened.fetchH2H,
    fetchAI: opened.fetchAI,
    fetchSDetail: opened.fetchSDetail,
    subscribeEvents: opened.subscribeEvents,
    subscribeTimeline: opened.subscribeTimeline,
    subscribeDetail: opened.subscribeDetail,
    fetchSofaId: opened.fetchSofaId,
    fetchLiveFeed: opened.fetchLiveFeed,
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
