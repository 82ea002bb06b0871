/** The stores that pages need as soon as they open, loaded as one file before anybody opens them. */
export { createBoardStore } from './boardStore';
export { createClubFactStore } from './clubFactStore';
export { createMatchReads } from './matches/matchReads';
export { createProfileStore } from './profileStore';
export { createPushStore } from './pushStore';
export { createReportStore } from './reportStore';
export { createRoomStore } from './roomStore';
export { createSocialStore } from './socialStore';
