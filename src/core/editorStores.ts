/** Stores that editors, moderators and the owner write to, fetched as one. */
export { createClubArtStore } from './stores/clubArtStore';
export { createPhotoReportStore } from './stores/photoReportStore';
export { createPlayerPhotoStore } from './stores/playerPhotoStore';
export { createRivalryMediaStore } from './stores/rivalryMediaStore';
export { createRoleStore } from './stores/roleStore';
export { createStarPickStore } from './stores/starPickStore';
