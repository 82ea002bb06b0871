/** What the pages ask as soon as they stand, fetched as one before anybody opens them. */
export { createBoardStore } from './boardStore';
export { createClubFactStore } from './clubFactStore';
export { createMatchReads } from './matches/matchReads';
export { createProfileStore } from './profileStore';
export { createPushStore } from './pushStore';
export { createReportStore } from './reportStore';
export { createRoomStore } from './roomStore';
export { createSocialStore } from './socialStore';
