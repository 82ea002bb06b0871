import { useEffect } from 'preact/hooks';
import { quietMoment } from '../core/loading/firstPicture';
import { loadExtra } from '../core/loading/loadExtra';
import { type Preloadable, preloadWhenIdle } from '../core/loading/preloadWhenIdle';
import { useLoaded } from '../core/page/useLoaded';
import { useRedraw } from '../core/page/useRedraw';
import type { Services } from '../core/services';
import { keepHeldRoles } from '../core/session/heldRoles';
import { MINUTE_MS } from '../domain/base/time';
import { setFlaggedPhotos } from '../domain/clubs/playerPhotos';
import { ACTIVE_LEAGUES } from '../domain/match/leagues';
import { OWNER_NAME } from '../domain/people/owner';
import type { Role } from '../domain/people/roles';
import { warmPages } from './pages';
import { secureSession } from './secure';

/** What a signed-in page does beside its screens. A task that fails leaves everything as it was. */

export const NO_ROLES: Role[] = [];

/** Tokens are given out in this person's name only. */
export const useActingName = (name: string): void => {
  useEffect(() => {
    secureSession().then(
      secure => secure.actFor(name),
      () => {},
    );
  }, [name]);
};

/** Undefined until they are known. The owner's are never read: the owner may do everything. */
export const useRoles = ({ roles }: Services, name: string): Role[] | undefined => {
  const { value } = useLoaded(name !== OWNER_NAME && (() => roles.mine(name)), [roles, name]);
  useEffect(() => keepHeldRoles(value ?? []), [value]);
  return name === OWNER_NAME ? NO_ROLES : value;
};

/** Keeps reported pictures out of the app; the answer only draws the screens again. */
export const useFlaggedPhotos = ({ photoFlags }: Services): void => {
  useLoaded(async () => setFlaggedPhotos(await photoFlags.fetchFlags()), [photoFlags]);
};

/** The owner's clips weigh more than all else that comes by the database's line: that goes first, for so long. */
const CLIPS_AFTER_MS = 8000;

/** Who isn't signed in hears none of them. */
export const useCustomSounds = ({ sounds }: Services): void => {
  useEffect(() => {
    let isLeft = false;
    let stop = (): void => {};
    const timer = setTimeout(async () => {
      const engine = await loadExtra(() => import('./sounds'));
      if (engine && !isLeft) stop = engine.syncCustomSounds(sounds);
    }, CLIPS_AFTER_MS);
    return () => {
      isLeft = true;
      clearTimeout(timer);
      stop();
    };
  }, [sounds]);
};

/** What clubs and recaps ask first. */
const firstAnswers = ({ matches }: Services): Preloadable => ({
  preload: async () => {
    await Promise.all([matches.fetchStandings(ACTIVE_LEAGUES[0]!.id), matches.fetchSourceFeeds()]);
  },
});

/** Fetches in quiet moments what the first visit of another page would wait for. */
export const usePageWarming = (services: Services): void => {
  useEffect(() => {
    let isLeft = false;
    let stop = (): void => {};
    quietMoment().then(() => {
      if (isLeft) return;
      // Where the pages lie has to be known before the first tap.
      void loadExtra(() => import('./mainPages'));
      stop = preloadWhenIdle([firstAnswers(services), ...warmPages()]);
    });
    return () => {
      isLeft = true;
      stop();
    };
  }, [services]);
};

/** Draws again every minute, for all that time alone changes: an announcement ends, "5 min ago" ages. */
export const useEveryMinute = (): void => {
  const redraw = useRedraw();
  useEffect(() => {
    const timer = setInterval(redraw, MINUTE_MS);
    return () => clearInterval(timer);
  }, []);
};
