import type { DbAdapter } from '../domain/dbAdapter';
import { hasBlobDb } from './blobCache';
import { meteredAdapter } from './downloadMeter';
import { withReadCache } from './readCache';
import { type AuthOptions, createAuthService } from './stores/authService';
import { createBoardStore } from './stores/boardStore';
import { createBrandStore } from './stores/brandStore';
import { createCardStyleStore } from './stores/cardStyleStore';
import { createCelebrationStore } from './stores/celebrationStore';
import { createClubArtStore } from './stores/clubArtStore';
import { createClubFactStore } from './stores/clubFactStore';
import { createControlStore } from './stores/controlStore';
import { createDominoClient } from './stores/dominoClient';
import { createErrorLogStore } from './stores/errorLogStore';
import { createFxAssetStore } from './stores/fxAssetStore';
import { createGameStore } from './stores/gameStore';
import { createMatchesService } from './stores/matchesService';
import { createPhotoReportStore } from './stores/photoReportStore';
import { createPlayerPhotoStore } from './stores/playerPhotoStore';
import { createProfileStore } from './stores/profileStore';
import { createPushStore } from './stores/pushStore';
import { createReportStore } from './stores/reportStore';
import { createRivalryMediaStore } from './stores/rivalryMediaStore';
import { createRoleStore } from './stores/roleStore';
import { createRoomStore } from './stores/roomStore';
import { createSocialStore } from './stores/socialStore';
import { createSoundStore } from './stores/soundStore';
import { createStarPickStore } from './stores/starPickStore';
import { createUsersRepository, type RepositoryOptions } from './stores/usersRepository';

/** The database itself, for the app's own check of it. */
const createProbe = (db: DbAdapter) => ({
  get: (path: string) => db.get(path),
  set: (path: string, value: unknown, options?: { quiet?: boolean }) =>
    db.set(path, value, options),
  clockReady: async (): Promise<number> =>
    db.clockReady ? db.clockReady() : (db.clockOffset?.() ?? 0),
  clockKnown: (): boolean => db.clockKnown?.() ?? true,
});

/** Everything that the screens read and write. Building it touches no database. */
export const createServices = (
  adapter: DbAdapter,
  authOptions: AuthOptions = {},
  lockOptions: RepositoryOptions = {},
) => {
  const db = meteredAdapter(adapter);
  const repo = createUsersRepository(db, lockOptions);
  return {
    repo,
    matches: createMatchesService(hasBlobDb() ? withReadCache(db) : db),
    board: createBoardStore(db),
    social: createSocialStore(db),
    room: createRoomStore(db),
    games: createGameStore(db),
    domino: createDominoClient(db),
    push: createPushStore(db),
    errors: createErrorLogStore(db),
    photoFlags: createPhotoReportStore(db),
    starPicks: createStarPickStore(db),
    playerPhotos: createPlayerPhotoStore(db),
    roles: createRoleStore(db),
    rivalryMedia: createRivalryMediaStore(db),
    brand: createBrandStore(db),
    control: createControlStore(db),
    sounds: createSoundStore(db),
    fxAssets: createFxAssetStore(db),
    clubArt: createClubArtStore(db),
    cardStyles: createCardStyleStore(db),
    clubFacts: createClubFactStore(db),
    profiles: createProfileStore(db),
    reports: createReportStore(db),
    celebrations: createCelebrationStore(db),
    probe: createProbe(db),
    auth: createAuthService(repo, authOptions),
  };
};

export type Services = ReturnType<typeof createServices>;
