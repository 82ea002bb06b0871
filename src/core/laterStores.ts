/** Stores of pictures and people, asked for as soon as the first picture is there. */
export { createClubArtStore } from './stores/clubArtStore';
export { createPhotoReportStore } from './stores/photoReportStore';
export { createPlayerPhotoStore } from './stores/playerPhotoStore';
export { createProfileStore } from './stores/profileStore';
export { createRivalryMediaStore } from './stores/rivalryMediaStore';
export { createRoleStore } from './stores/roleStore';
export { createStarPickStore } from './stores/starPickStore';
