import { useEffect, useState } from 'preact/hooks';
import type { Services } from '../core/services';
import { preloadWhenIdle } from '../core/staleGuard';
import { useLoaded } from '../core/useLoaded';
import { OWNER_NAME } from '../domain/owner';
import { setFlaggedPhotos } from '../domain/playerPhotos';
import type { Role } from '../domain/roles';
import { MINUTE_MS } from '../domain/time';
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
  return name === OWNER_NAME ? NO_ROLES : value;
};

/** Keeps reported pictures out of the app; the answer only draws the screens again. */
export const useFlaggedPhotos = ({ photoFlags }: Services): void => {
  useLoaded(async () => setFlaggedPhotos(await photoFlags.fetchFlags()), [photoFlags]);
};

export const usePageWarming = (): void => {
  // The living data goes first.
  useEffect(() => {
    let stop = (): void => {};
    const timer = setTimeout(() => {
      stop = preloadWhenIdle(warmPages());
    }, 3000);
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, []);
};

/** Draws again every minute, for all that time alone changes: an announcement ends, "5 min ago" ages. */
export const useEveryMinute = (): void => {
  const [, redraw] = useState(0);
  useEffect(() => {
    const timer = setInterval(() => redraw(times => times + 1), MINUTE_MS);
    return () => clearInterval(timer);
  }, []);
};
