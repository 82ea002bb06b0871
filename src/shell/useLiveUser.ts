import { useEffect } from 'preact/hooks';
import type { Services } from '../core/services';
import { USER_PATCHED, type UserPatched } from '../core/session/announceUserPatch';
import type { Stop } from '../domain/base/dbAdapter';
import { isPermissionDenied } from '../domain/base/isPermissionDenied';
import { keepSameParts } from '../domain/base/keepSameParts';
import type { UserRecord } from '../domain/people/user';
import { applyUserPatch } from '../domain/people/userPatch';
import { secureReady } from './secure';

const FIRST_RETRY_MS = 1500;
const LONGEST_RETRY_MS = 30_000;
const MOST_DOUBLINGS = 5;

/** The pause before a failed listener is attached again, by the number of failures in a row. */
const retryDelay = (failures: number): number =>
  Math.min(LONGEST_RETRY_MS, FIRST_RETRY_MS * 2 ** Math.min(failures, MOST_DOUBLINGS));

export type ChangeUser = (name: string, change: (user: UserRecord) => UserRecord) => void;

/** Follows an account, however often the database drops the listener. Answers how to stop. */
const followUser = (
  repo: Pick<Services['repo'], 'subscribeUser'>,
  name: string,
  onUser: (user: UserRecord) => void,
  onRefused: () => void,
): Stop => {
  let stopped = false;
  let failures = 0;
  let detach: Stop | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const letGo = (): void => {
    try {
      detach?.();
    } catch {}
    detach = undefined;
  };
  const attach = (): void => {
    detach = repo.subscribeUser(
      name,
      user => {
        failures = 0;
        if (user && !stopped) onUser(user);
      },
      error => {
        letGo();
        if (stopped) return;
        if (isPermissionDenied(error)) onRefused();
        timer = setTimeout(attach, retryDelay(failures));
        failures += 1;
      },
    );
  };

  secureReady().then(() => {
    if (!stopped) attach();
  });
  return () => {
    stopped = true;
    clearTimeout(timer);
    letGo();
  };
};

/** Keeps the signed-in person's record up to date, from the database and from this page's own changes. */
export const useLiveUser = (
  services: Services,
  name: string,
  changeUser: ChangeUser,
  onRefused: (name: string) => void,
): void => {
  useEffect(
    () =>
      followUser(
        services.repo,
        name,
        user => changeUser(name, shown => keepSameParts(shown, user)),
        () => onRefused(name),
      ),
    [services, name],
  );

  // Any other refusal may have the same reason: the sign-in has ended, or the account is suspended.
  useEffect(() => {
    const ask = (): void => onRefused(name);
    window.addEventListener('trovalo:denied', ask);
    return () => window.removeEventListener('trovalo:denied', ask);
  }, [name]);

  useEffect(() => {
    const applyPatch = (event: Event): void => {
      const { name: patched, fields } = (event as CustomEvent<UserPatched>).detail;
      if (patched === name) changeUser(name, user => applyUserPatch(user, fields));
    };
    window.addEventListener(USER_PATCHED, applyPatch);
    return () => window.removeEventListener(USER_PATCHED, applyPatch);
  }, [name]);
};
