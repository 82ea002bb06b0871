import { LOCAL_BACKEND_ORIGIN } from '../core/database/backendConfig';
import { clockOffset, firebaseAdapter } from '../core/database/firebaseAdapter';
import { followLine } from '../core/line/line';
import { timeCallsBy } from '../core/line/serverCall';
import { loadExtra } from '../core/loading/loadExtra';
import { onDemand } from '../core/loading/onDemand';
import { setBrand } from '../core/look/brandDisplay';
import { followServerClock, pageNow, watchDeviceClock } from '../core/page/pageClock';
import { setPictureCut } from '../core/pictures/pictureIn';
import { createServices, type Services } from '../core/services';
import type { SessionClient } from '../core/session/sessionClient';
import { beforeSignOut } from '../core/session/signOutTasks';
import { createLockClient } from '../core/stores/lockPick';
import { allowPictureOrigin } from '../domain/base/links';
import { setPhotoSources } from '../domain/clubs/photoLinks';
import { setLogoBases, setSeasonWindows } from '../domain/match/leagues';
import { pointVideoSite } from '../providers/videoSite';

/** On one machine, the server that sent the page also draws the pictures and plays the video site. */
const takeLocalPictures = (): void => {
  if (!LOCAL_BACKEND_ORIGIN) return;
  allowPictureOrigin(LOCAL_BACKEND_ORIGIN, true);
  const here = LOCAL_BACKEND_ORIGIN;
  pointVideoSite({ pages: here, pictures: here, embeds: here });
  setLogoBases({ drawn: '/pictures/leagues' });
  setPictureCut((link, { width, height }) =>
    link.startsWith(`${here}/pictures/`)
      ? `${link}?w=${width}${height ? `&h=${height}` : ''}`
      : link,
  );
  setPhotoSources({ cutouts: /\/pictures\/players\/\d+\.png$/ });
};

/** Only a sign-in needs it. */
const sessionClient = onDemand<SessionClient>(async () =>
  (await import('../core/session/sessionClient')).createSessionClient(),
);

/** A signed-out phone is nobody's: the last person's alerts go with them, whichever way they left. */
const takeAlertsAlong = ({ push }: Services): void => {
  beforeSignOut(async name => {
    const alerts = await loadExtra(() => import('../core/push/pushClient'));
    await alerts?.leavePush(push, name);
  });
};

/** Builds the page's services and everything that follows the database from then on. */
export const startServices = (): Services => {
  takeLocalPictures();
  followServerClock(clockOffset);
  timeCallsBy(pageNow);
  watchDeviceClock(firebaseAdapter.connectAnew);
  followLine(firebaseAdapter.watchConnection, firebaseAdapter.connectAnew);
  const services = createServices(
    firebaseAdapter,
    { server: sessionClient },
    { serverLock: createLockClient() },
  );
  // If the seasons or the brand can't be read, the built-in ones stay.
  services.matches.fetchSeasons().then(setSeasonWindows, () => {});
  services.brand.subscribe(setBrand, () => {});
  takeAlertsAlong(services);
  return services;
};
