/** Stores that editors, moderators and the owner write to, loaded as one file. */
export { createBrandStore } from './brandStore';
export { createClubArtStore } from './clubArtStore';
export { createFxAssetStore } from './fxAssetStore';
export { createPhotoReportStore } from './photoReportStore';
export { createPlayerPhotoStore } from './playerPhotoStore';
export { createRivalryMediaStore } from './rivalryMediaStore';
export { createRoleStore } from './roleStore';
export { createStarPickStore } from './starPickStore';
