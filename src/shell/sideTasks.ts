import { useEffect, useRef } from 'preact/hooks';
import { quietMoment } from '../core/loading/firstPicture';
import { loadExtra } from '../core/loading/loadExtra';
import { useLoaded } from '../core/page/useLoaded';
import { useRedraw } from '../core/page/useRedraw';
import type { Services } from '../core/services';
import { readHeldRolesWith } from '../core/session/heldRoles';
import { routeOf, useHashRoute } from '../core/ui/useHashRoute';
import type { Stop } from '../domain/base/dbAdapter';
import { sameJson } from '../domain/base/sameJson';
import { MINUTE_MS } from '../domain/base/time';
import { setFlaggedPhotos } from '../domain/clubs/photoLinks';
import { OWNER_NAME } from '../domain/people/owner';
import type { Role } from '../domain/people/roles';
import { timeZone } from '../you/timeZone';
import { pageAt } from './pages';

/** What a signed-in page does beside its screens. A task that fails leaves everything as it was. */

export const NO_ROLES: Role[] = [];

/**
 * Undefined until they are known. The owner's are never read: the owner may do everything. After a refusal they are
 * read again, as a role may have been taken away.
 */
export const useRoles = ({ roles }: Services, name: string): Role[] | undefined => {
  const isOwner = name === OWNER_NAME;
  const { value, set } = useLoaded(!isOwner && (() => roles.mine(name)), [roles, name]);
  useEffect(() => {
    if (isOwner || !value) return;
    const readAgain = async (): Promise<Role[]> => {
      const now = await roles.mine(name);
      if (!sameJson(now, value)) set(now);
      return now;
    };
    const follow = (): void => void readAgain().catch(() => {});
    readHeldRolesWith(readAgain);
    addEventListener('trovalo:denied', follow);
    return () => removeEventListener('trovalo:denied', follow);
  }, [value]);
  return isOwner ? NO_ROLES : value;
};

/** For the open page: there, a role that was taken away stays until the person leaves, to let them read why. */
export const useRolesHere = (roles: Role[]): Role[] => {
  const [route] = useHashRoute();
  const opened = useRef({ route, roles });
  const hasLost = roles.every(role => opened.current.roles.includes(role));
  if (route !== opened.current.route || !hasLost) opened.current = { route, roles };
  return opened.current.roles;
};

/** Keeps reported pictures out of the app; the answer only draws the screens again. */
export const useFlaggedPhotos = ({ photoFlags }: Services): void => {
  useLoaded(async () => setFlaggedPhotos(await photoFlags.fetchFlags()), [photoFlags]);
};

type QuietTasks = typeof import('./quietTasks');

/** Begins a task in the first quiet moment. */
const useWhenQuiet = (begin: (tasks: QuietTasks) => Stop, needs: readonly unknown[]): void => {
  useEffect(() => {
    let isLeft = false;
    let stop = (): void => {};
    quietMoment().then(async () => {
      const tasks = await loadExtra(() => import('./quietTasks'));
      if (tasks && !isLeft) stop = begin(tasks);
    });
    return () => {
      isLeft = true;
      stop();
    };
  }, needs);
};

/** People who aren't signed in hear none of the owner's sounds, and see none of the effects. */
export const useUploads = (services: Services): void =>
  useWhenQuiet(tasks => tasks.syncUploads(services), [services]);

/** Fetches in quiet moments what the first visit of another page would wait for. */
export const usePageWarming = (
  services: Services,
  isOwner: boolean,
  roles: readonly Role[],
): void => {
  useEffect(() => {
    quietMoment().then(() => {
      // The table of pages, and what they ask with, has to be there before the first tap.
      void loadExtra(() => import('./mainPages'));
      void loadExtra(() => import('../core/stores/pageStores'));
      if (isOwner || roles.length) void loadExtra(() => import('../core/stores/editorStores'));
    });
  }, [isOwner, roles]);
  useWhenQuiet(tasks => tasks.fetchPages(services, { isOwner, roles }), [services, isOwner, roles]);
};

/** Quiet hours go by the clock on the wall, which summer time and travel change. */
export const useQuietHoursHere = ({ repo }: Pick<Services, 'repo'>, name: string): void => {
  const tz = timeZone();
  useWhenQuiet(tasks => tasks.moveQuietHours({ repo }, name, tz), [repo, name, tz]);
};

/** Asks for a page while the finger is still on its link. */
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

/** Draws again every minute, for whatever time alone changes: an announcement ends, "5 min ago" ages. */
export const useEveryMinute = (): void => {
  const redraw = useRedraw();
  useEffect(() => {
    const timer = setInterval(redraw, MINUTE_MS);
    return () => clearInterval(timer);
  }, []);
};
