/** Stores that no first picture needs, fetched as one with the first that is asked. */

export { createChannelFeeds } from './channelFeeds';
export { createAuthService } from './stores/authService';
export { createBoardStore } from './stores/boardStore';
export { createCelebrationStore } from './stores/celebrationStore';
export { createClubFactStore } from './stores/clubFactStore';
export { createDominoClient } from './stores/dominoClient';
export { createErrorLogStore } from './stores/errorLogStore';
export { createMatchVideoStore } from './stores/matches/matchVideoStore';
export { createServerRecords } from './stores/matches/serverRecords';
export { createTeamNews } from './stores/matches/teamNews';
export { createPushStore } from './stores/pushStore';
export { createReportStore } from './stores/reportStore';
export { createRoomStore } from './stores/roomStore';
export { createSocialStore } from './stores/socialStore';
export { createSoundStore } from './stores/soundStore';
