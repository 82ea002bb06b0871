import { useCallback, useEffect, useRef, useState } from 'preact/hooks';
import { actFor, CURRENT_USER_KEY, savedUserName } from '../core/device/currentUser';
import { removeText, writeText } from '../core/device/deviceStorage';
import type { Services } from '../core/services';
import { clearLastUser, readLastUser, saveLastUser } from '../core/session/lastUser';
import { resolveSavedSignIn, type SignInOutcome, withDeadline } from '../core/session/savedSignIn';
import { endInTurn, sessionIsFree } from '../core/session/sessionTurn';
import { noteSignOut } from '../core/session/signOutNotes';
import { runSignOutTasks } from '../core/session/signOutTasks';
import type { UserRecord } from '../domain/people/user';
import { secureReady, secureSession } from './secure';

export type RootState =
  { state: 'booting' | 'out' | 'offline' } | { state: 'in'; name: string; user: UserRecord };

/** What made the page look again at who is signed in. */
type Cause =
  | 'start'
  | 'retry'
  /** Another tab signed somebody out or in. */
  | 'other-tab'
  /** The database refuses something that this person could do before. */
  | 'refused';

interface Check {
  cause: Cause;
  /** The person whom it is about. */
  name: string;
  /** How many times it has been made in vain. */
  tries?: number;
}

const READ_MS = 8000;
const RECHECK_MS = 12_000;
/** As long as the page is open. */
const MOST_RECHECKS = 4;
/** The database refuses a tab whose sign-in client, or whose line, is behind the tab that it follows. */
const FOLLOW_AGAIN_MS = 1000;
const MOST_FOLLOWS = 5;

const rememberName = (name: string | null): void =>
  name ? writeText(CURRENT_USER_KEY, name) : removeText(CURRENT_USER_KEY);

/** What this device knows by itself. */
const rememberedRoot = (): RootState => {
  const name = savedUserName();
  if (!name) return { state: 'out' };
  const user = readLastUser(name);
  return user ? { state: 'in', name, user } : { state: 'booting' };
};

const openNewPage = (): RootState => {
  location.replace('/');
  return { state: 'booting' };
};

/** Without a remembered account there is nothing to show while the server can't be reached. */
const offlineUnlessKnown = (root: RootState): RootState => {
  const known = root.state === 'in' ? root : rememberedRoot();
  return known.state === 'in' ? known : { state: 'offline' };
};

const checkSavedSignIn = async (
  services: () => Promise<Services>,
  { cause, name }: Check,
): Promise<SignInOutcome> => {
  await secureReady();
  if (cause === 'other-tab') await (await secureSession()).whenFollowed(name);
  const { repo } = await services();
  const outcome = await resolveSavedSignIn({
    saved: name,
    readUser: () => withDeadline(repo.fetchFollowed(name), READ_MS),
    readBanned: () => withDeadline(repo.fetchBanned(), READ_MS),
    authState: async ms => (await secureSession()).authSettled(ms),
  });
  if (outcome.kind !== 'out' || outcome.why !== 'no-secure-session') return outcome;
  return (await secureSession()).wasEnded() ? { ...outcome, why: 'session-ended' } : outcome;
};

/** Ends the sign-in; this takes as long as the tasks that still need it. */
const endSession = (name: string): Promise<void> =>
  endInTurn(async () => {
    await runSignOutTasks(name);
    actFor(null);
    await (await secureSession()).endSecureSession();
  }).catch(() => {});

type SignedOut = Extract<SignInOutcome, { kind: 'out' }>;

/** The sign-in is over: takes it off this device, for all tabs, with the reason for the sign-in form. */
const forgetSignIn = ({ cause, name }: Check, { why, detail }: SignedOut): void => {
  // A tab that follows another may be late, and would sign out somebody who has just signed in there.
  if (cause === 'other-tab' || (savedUserName() || name) !== name) return;
  noteSignOut(why, detail);
  rememberName(null);
  clearLastUser(name);
  void runSignOutTasks(name);
};

/** Who is signed in on this device, from what it remembers and what the database says about it. */
export const useSavedSignIn = (services: () => Promise<Services>) => {
  const [root, show] = useState(rememberedRoot);
  const [check, setCheck] = useState<Check>(() => ({ cause: 'start', name: savedUserName() }));
  const rechecks = useRef(0);
  /** The running check; an outcome of an older one no longer counts. */
  const running = useRef<object | null>(null);
  const leaving = useRef<Promise<void>>(Promise.resolve());
  /** The person whose record the database now keeps up to date: whatever a check has read is older. */
  const followed = useRef('');
  /** The first person here. What this page remembers, and what it still waits to send, is theirs. */
  const owner = useRef(check.name);
  const isSomebodyElse = (name: string): boolean => ![name, ''].includes(owner.current);

  /** Somebody else gets a page of their own. */
  const enter = (name: string, user: UserRecord): RootState => {
    if (!isSomebodyElse(name)) return { state: 'in', name, user };
    saveLastUser(name, user);
    return openNewPage();
  };

  const recheck = useCallback(() => setCheck({ cause: 'retry', name: savedUserName() }), []);
  /** To be called when the database refuses something that this person could do before. */
  const onRefused = useCallback((name: string) => setCheck({ cause: 'refused', name }), []);

  useEffect(() => {
    const { cause, name } = check;
    if (cause === 'retry') show(rememberedRoot());
    if (cause === 'other-tab') show({ state: name ? 'booting' : 'out' });
    if (!name) return;
    const run = {};
    running.current = run;
    let timer: ReturnType<typeof setTimeout> | undefined;

    checkSavedSignIn(services, check).then(
      outcome => {
        if (running.current !== run) return;
        if (outcome.kind === 'in') {
          const next = enter(name, outcome.user);
          show(current =>
            current.state === 'in' && current.name === name && followed.current === name
              ? current
              : next,
          );
        } else if (outcome.kind === 'out') {
          const { tries = 1 } = check;
          const isBehind = cause === 'other-tab' && outcome.detail !== undefined;
          if (isBehind && tries < MOST_FOLLOWS) {
            const next = { ...check, tries: tries + 1 };
            timer = setTimeout(() => setCheck(next), FOLLOW_AGAIN_MS);
            return;
          }
          forgetSignIn(check, outcome);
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

  // Signing out or in counts in every tab.
  useEffect(() => {
    const follow = ({ key, oldValue }: StorageEvent): void => {
      if (key !== CURRENT_USER_KEY) return;
      const name = savedUserName();
      // Until it heard of the sign-out, this tab may have kept news of the account.
      if (oldValue && oldValue !== name) clearLastUser(oldValue);
      if (name && isSomebodyElse(name)) {
        // At once: a tab without a line would show them from memory, and act for them with what still waits here.
        show(openNewPage());
      } else setCheck({ cause: 'other-tab', name });
    };
    window.addEventListener('storage', follow);
    return () => window.removeEventListener('storage', follow);
  }, []);

  const signIn = useCallback((name: string, user: UserRecord) => {
    running.current = null;
    rememberName(name);
    show(enter(name, user));
  }, []);

  const signOut = useCallback((name: string) => {
    const isKept = savedUserName() === name;
    running.current = null;
    noteSignOut('by-you');
    clearLastUser(name);
    rememberName(null);
    show({ state: isKept ? 'out' : 'booting' });
    leaving.current = endSession(name);
    // A browser that keeps nothing would forget the next sign-in with this page, so the new page comes before it.
    if (!isKept) void leaving.current.then(openNewPage);
  }, []);

  /** Changes the shown record of this person; nothing happens once somebody else is there. */
  const changeUser = useCallback((name: string, change: (user: UserRecord) => UserRecord) => {
    show(current => {
      if (current.state !== 'in' || current.name !== name) return current;
      followed.current = name;
      const user = change(current.user);
      return user === current.user ? current : { ...current, user };
    });
  }, []);

  useEffect(() => {
    if (root.state !== 'in') return;
    owner.current ||= root.name;
    // This may run after the sign-out that follows the change.
    if (savedUserName() === root.name) saveLastUser(root.name, root.user);
  }, [root]);

  return {
    root,
    recheck,
    onRefused,
    signIn,
    signOut,
    changeUser,
    /** Settles once the last person's session has ended, here or in another tab; a new sign-in waits for it. */
    signedOut: () => leaving.current.then(sessionIsFree),
  };
};
