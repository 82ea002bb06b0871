import { useEffect } from 'preact/hooks';
import { quietMoment } from '../core/loading/firstPicture';
import { loadExtra } from '../core/loading/loadExtra';
import { type Preloadable, preloadWhenIdle } from '../core/loading/preloadWhenIdle';
import { untouchedFor } from '../core/loading/untouched';
import { useLoaded } from '../core/page/useLoaded';
import { useRedraw } from '../core/page/useRedraw';
import type { Services } from '../core/services';
import { keepHeldRoles } from '../core/session/heldRoles';
import { routeOf } from '../core/ui/useHashRoute';
import type { Stop } from '../domain/base/dbAdapter';
import { MINUTE_MS } from '../domain/base/time';
import { setFlaggedPhotos } from '../domain/clubs/playerPhotos';
import { ACTIVE_LEAGUES } from '../domain/match/leagues';
import { OWNER_NAME } from '../domain/people/owner';
import type { Role } from '../domain/people/roles';
import { otherPages, pageAt, warmPages } from './pages';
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

/**
 * The owner's clips weigh more than all else that comes by the database's line, and what is asked meanwhile waits
 * behind them. So each comes while nobody does anything.
 */
const REST_MS = 20_000;
const LONGEST_WAIT_MS = 3 * MINUTE_MS;

/** Who isn't signed in hears none of them. */
export const useCustomSounds = ({ sounds }: Services): void => {
  useEffect(() => {
    let isLeft = false;
    let stop = (): void => {};
    const patient: Pick<Services['sounds'], 'subscribe' | 'fetchData'> = {
      subscribe: sounds.subscribe,
      fetchData: (slot, version) =>
        sounds.fetchData(slot, version, () => untouchedFor(REST_MS, LONGEST_WAIT_MS)),
    };
    quietMoment().then(async () => {
      const engine = await loadExtra(() => import('./sounds'));
      if (engine && !isLeft) stop = engine.syncCustomSounds(patient);
    });
    return () => {
      isLeft = true;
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
export const usePageWarming = (
  services: Services,
  isOwner: boolean,
  roles: readonly Role[],
): void => {
  useEffect(() => {
    let isLeft = false;
    let stops: readonly Stop[] = [];
    quietMoment().then(() => {
      if (isLeft) return;
      // Where the pages lie, and what they ask with, has to be there before the first tap.
      void loadExtra(() => import('./mainPages'));
      void loadExtra(() => import('../core/stores/pageStores'));
      if (isOwner || roles.length) void loadExtra(() => import('../core/stores/editorStores'));
      stops = [
        preloadWhenIdle([firstAnswers(services), ...warmPages()]),
        preloadWhenIdle(otherPages({ isOwner, roles })),
      ];
    });
    return () => {
      isLeft = true;
      for (const stop of stops) stop();
    };
  }, [services, isOwner, roles]);
};

/** Sends for a page while the finger still lies on its link. */
export const useTouchedLinks = (): void => {
  useEffect(() => {
    const ask = ({ target }: Event): void => {
      const link = target instanceof Element && target.closest<HTMLAnchorElement>('a[href^="#/"]');
      if (link) void pageAt(routeOf(link.hash))?.preload?.();
    };
    addEventListener('pointerdown', ask, { passive: true });
    return () => removeEventListener('pointerdown', ask);
  }, []);
};

/** Draws again every minute, for all that time alone changes: an announcement ends, "5 min ago" ages. */
export const useEveryMinute = (): void => {
  const redraw = useRedraw();
  useEffect(() => {
    const timer = setInterval(redraw, MINUTE_MS);
    return () => clearInterval(timer);
  }, []);
};
