import type { DbAdapter, Stop } from '../domain/base/dbAdapter';
import { meteredAdapter } from './database/downloadMeter';
import { withReadCache } from './database/readCache';
import { serverNow } from './line/serverNow';
import { afterFirstPicture } from './loading/firstPicture';
import { onDemand } from './loading/onDemand';
import { hasBlobDb } from './pictures/blobDb';
import type { AuthOptions } from './stores/authService';
import { createBrandReads } from './stores/brandReads';
import { createCardStyleStore } from './stores/cardStyleStore';
import { createControlStore } from './stores/controlStore';
import { createGameStore } from './stores/gameStore';
import { createMatchesService } from './stores/matchesService';
import { createUsersRepository, type RepositoryOptions } from './stores/usersRepository';

const editorStores = () => import('./stores/editorStores');
const pageStores = () => import('./stores/pageStores');

/** The database itself, for the app's own check of it. */
const createProbe = (db: DbAdapter) => ({
  get: (path: string) => db.get(path),
  set: db.set,
  leave: (path: string, value: unknown): Stop => db.leave?.(path, value) ?? (() => {}),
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
  // These include the looks of the first picture, but it doesn't wait for them.
  const shown = onDemand(async () => {
    await afterFirstPicture();
    return (await import('./stores/shownReads')).createShownReads(db);
  });
  const fxNews = onDemand(async () => (await import('./stores/fxAssetNews')).createFxAssetNews(db));
  return {
    repo,
    matches: createMatchesService(hasBlobDb() ? withReadCache(db) : db),
    board: onDemand(async () => (await pageStores()).createBoardStore(db)),
    social: onDemand(async () => (await pageStores()).createSocialStore(db)),
    room: onDemand(async () => (await pageStores()).createRoomStore(db), {
      subscribeLeagues: shown.subscribeRoomLeagues,
    }),
    games: createGameStore(db),
    domino: onDemand(async () => (await import('./stores/dominoClient')).createDominoClient(db), {
      now: () => serverNow(db),
    }),
    push: onDemand(async () => (await pageStores()).createPushStore(db)),
    errors: onDemand(async () => (await import('./stores/errorLogStore')).createErrorLogStore(db)),
    photoFlags: onDemand(async () => (await editorStores()).createPhotoReportStore(db), {
      fetchFlags: shown.fetchPhotoFlags,
    }),
    starPicks: onDemand(async () => (await editorStores()).createStarPickStore(db), {
      fetchPicks: shown.fetchStarPicks,
      fetchBlobs: shown.fetchStarBlobs,
    }),
    playerPhotos: onDemand(async () => (await editorStores()).createPlayerPhotoStore(db), {
      fetchIndex: shown.fetchPlayerPhotos,
      fetchBlobs: shown.fetchPlayerBlobs,
    }),
    roles: onDemand(async () => (await editorStores()).createRoleStore(db), {
      mine: shown.fetchRolesOf,
    }),
    rivalryMedia: onDemand(async () => (await editorStores()).createRivalryMediaStore(db), {
      fetchIndex: shown.fetchRivalryMedia,
      fetchBlobs: shown.fetchRivalryBlobs,
    }),
    brand: onDemand(async () => (await editorStores()).createBrandStore(db), createBrandReads(db)),
    control: createControlStore(db),
    sounds: onDemand(async () => (await import('./stores/soundStore')).createSoundStore(db)),
    fxAssets: onDemand(async () => (await editorStores()).createFxAssetStore(db), {
      subscribe: fxNews.subscribe,
    }),
    clubArt: onDemand(async () => (await editorStores()).createClubArtStore(db), {
      fetchIndex: shown.fetchClubArt,
      fetchBlobs: shown.fetchClubBlobs,
    }),
    cardStyles: createCardStyleStore(db),
    clubFacts: onDemand(async () => (await pageStores()).createClubFactStore(db)),
    profiles: onDemand(async () => (await pageStores()).createProfileStore(db)),
    reports: onDemand(async () => (await pageStores()).createReportStore(db)),
    celebrations: onDemand(async () =>
      (await import('./stores/celebrationStore')).createCelebrationStore(db),
    ),
    probe: createProbe(db),
    auth: onDemand(async () =>
      (await import('./stores/authService')).createAuthService(repo, authOptions),
    ),
  };
};

export type Services = ReturnType<typeof createServices>;
