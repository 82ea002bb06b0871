import { useEffect, useMemo, useState } from 'preact/hooks';
import { readJson, writeText } from '../core/deviceStorage';
import type { Services } from '../core/services';
import { preloadWhenIdle } from '../core/staleGuard';
import { useLoaded } from '../core/useLoaded';
import { PROFILE_SAVED_EVENT } from '../domain/appEvents';
import { OWNER_NAME } from '../domain/owner';
import { setFlaggedPhotos } from '../domain/playerPhotos';
import type { ProfileRecord } from '../domain/profile';
import { ROLES, type Role } from '../domain/roles';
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

const rolesKey = (name: string): string => `trovalo_roles:${name}`;

const rememberedRoles = (name: string): Role[] | undefined => {
  const stored = readJson(rolesKey(name));
  return Array.isArray(stored)
    ? ROLES.map(([role]) => role).filter(role => stored.includes(role))
    : undefined;
};

/**
 * Undefined until they are known. The device remembers them, so that a helper's pages are there at once. The
 * owner's are never read: the owner may do everything.
 */
export const useRoles = ({ roles }: Services, name: string): Role[] | undefined => {
  const remembered = useMemo(() => rememberedRoles(name), [name]);
  const fetchMine = async (): Promise<Role[]> => {
    const mine = await roles.mine(name);
    writeText(rolesKey(name), JSON.stringify(mine));
    return mine;
  };
  const { value = remembered } = useLoaded(name !== OWNER_NAME && fetchMine, [roles, name]);
  return name === OWNER_NAME ? NO_ROLES : value;
};

/** Keeps reported pictures out of the app; the answer only draws the screens again. */
export const useFlaggedPhotos = ({ photoFlags }: Services): void => {
  useLoaded(async () => setFlaggedPhotos(await photoFlags.fetchFlags()), [photoFlags]);
};

/** The person's own profile, fetched again whenever they have saved it. */
export const useOwnProfile = ({ profiles }: Services, name: string): ProfileRecord | null => {
  const { value, reload } = useLoaded(() => profiles.fetch(name), [profiles, name]);
  useEffect(() => {
    window.addEventListener(PROFILE_SAVED_EVENT, reload);
    return () => window.removeEventListener(PROFILE_SAVED_EVENT, reload);
  }, []);
  return value ?? null;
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
