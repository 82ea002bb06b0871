import { useCallback, useEffect, useRef, useState } from 'preact/hooks';
import { deviceStorage } from '../core/deviceStorage';
import type { Services } from '../core/services';
import { CURRENT_USER_KEY, savedUserName } from '../core/session/currentUser';
import { clearLastUser, readLastUser, saveLastUser } from '../core/session/lastUser';
import { resolveSavedSignIn, withDeadline } from '../core/session/savedSignIn';
import { noteSignOut } from '../core/session/signOutNotes';
import { runSignOutTasks } from '../core/session/signOutTasks';
import type { UserRecord } from '../domain/user';
import { secureReady, secureSession } from './secure';

export type RootState =
  { state: 'booting' | 'out' | 'offline' } | { state: 'in'; name: string; user: UserRecord };

const READ_MS = 8000;
const RECHECK_MS = 12_000;
/** For the life of the page. */
const MOST_RECHECKS = 4;

const rememberName = (name: string | null): void => {
  try {
    const storage = deviceStorage();
    if (name) storage?.setItem(CURRENT_USER_KEY, name);
    else storage?.removeItem(CURRENT_USER_KEY);
  } catch {}
};

/** What this device knows by itself. */
const rememberedRoot = (): RootState => {
  const name = savedUserName();
  if (!name) return { state: 'out' };
  const user = readLastUser(name);
  return user ? { state: 'in', name, user } : { state: 'booting' };
};

/** Without a remembered account there is nothing to show while the server can't be reached. */
const offlineUnlessKnown = (root: RootState): RootState =>
  root.state === 'in' ? root : { state: 'offline' };

const checkSavedSignIn = async (services: () => Promise<Services>, saved: string) => {
  await secureReady();
  const { repo } = await services();
  return resolveSavedSignIn({
    saved,
    readUser: name => withDeadline(repo.fetchUser(name), READ_MS),
    readBanned: () => withDeadline(repo.fetchBanned(), READ_MS),
    authState: async ms => (await secureSession()).authSettled(ms),
  });
};

/** Nobody is signed in any more; takes as long as the tasks that need the old sign-in. */
const endSession = async (name: string): Promise<void> => {
  try {
    await runSignOutTasks(name);
    const secure = await secureSession();
    secure.actFor(null);
    await secure.endSecureSession();
  } catch {}
};

/** Who is signed in on this device, from what it remembers and what the database says about it. */
export const useSavedSignIn = (services: () => Promise<Services>) => {
  const [root, show] = useState(rememberedRoot);
  const [check, setCheck] = useState(0);
  const rechecks = useRef(0);
  /** The running check; an outcome of an older one no longer counts. */
  const running = useRef<object | null>(null);
  const leaving = useRef<Promise<void>>(Promise.resolve());

  const recheck = useCallback(() => setCheck(count => count + 1), []);

  useEffect(() => {
    const saved = savedUserName();
    if (check) show(rememberedRoot());
    if (!saved) return;
    const run = {};
    running.current = run;
    let timer: ReturnType<typeof setTimeout> | undefined;

    checkSavedSignIn(services, saved).then(
      outcome => {
        if (running.current !== run) return;
        if (outcome.kind === 'in') {
          show({ state: 'in', name: saved, user: outcome.user });
        } else if (outcome.kind === 'out') {
          noteSignOut(outcome.why, outcome.detail);
          rememberName(null);
          clearLastUser(saved);
          show({ state: 'out' });
        } else {
          show(offlineUnlessKnown);
          if (rechecks.current >= MOST_RECHECKS) return;
          rechecks.current += 1;
          timer = setTimeout(recheck, RECHECK_MS);
        }
      },
      () => {
        if (running.current === run) show(offlineUnlessKnown);
      },
    );
    return () => {
      clearTimeout(timer);
      if (running.current === run) running.current = null;
    };
  }, [check]);

  // Who signs out or in does so in every tab.
  useEffect(() => {
    const follow = ({ key }: StorageEvent): void => {
      if (key === CURRENT_USER_KEY) recheck();
    };
    window.addEventListener('storage', follow);
    return () => window.removeEventListener('storage', follow);
  }, []);

  const signIn = useCallback((name: string, user: UserRecord) => {
    running.current = null;
    rememberName(name);
    show({ state: 'in', name, user });
  }, []);

  const signOut = useCallback((name: string) => {
    running.current = null;
    noteSignOut('by-you');
    clearLastUser(name);
    rememberName(null);
    show({ state: 'out' });
    leaving.current = endSession(name);
  }, []);

  /** Changes the shown record of this person; nothing happens once somebody else is there. */
  const changeUser = useCallback((name: string, change: (user: UserRecord) => UserRecord) => {
    show(current => {
      if (current.state !== 'in' || current.name !== name) return current;
      const user = change(current.user);
      return user === current.user ? current : { ...current, user };
    });
  }, []);

  useEffect(() => {
    if (root.state === 'in') saveLastUser(root.name, root.user);
  }, [root]);

  return {
    root,
    recheck,
    signIn,
    signOut,
    changeUser,
    /** Settles once the last person's session has ended; a new sign-in waits for it. */
    signedOut: () => leaving.current,
  };
};
