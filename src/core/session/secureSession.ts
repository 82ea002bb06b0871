import {
  type Auth,
  onAuthStateChanged,
  signInWithCustomToken,
  signOut,
  type User,
} from '@firebase/auth';
import { authClient } from '../database/authClient';
import { keepNew } from '../database/newSignIn';
import { actingName } from '../device/currentUser';
import { deviceStorage, type KeyValueStore, readRecord, tabStorage } from '../device/deviceStorage';
import { askOpenly } from '../line/serverCall';

export { wasEnded } from '../database/serverWord';

/**
 * The sign-in that tells the database and the server who is there. Always loaded on demand: its
 * client is big, and the first screen can do without it.
 */

export interface SecureResult {
  ok: boolean;
  step: 'server' | 'firebase' | 'done';
  code: string;
  /** Device time, ms. */
  at: number;
}

export interface SecureClaims {
  name: string | null;
  admin: boolean;
  photo: boolean;
  rivalry: boolean;
  moderator: boolean;
  gametester: boolean;
}

export const SECURE_LAST_KEY = 'trovalo_secure_last';
const READY_WAIT_MS = 4000;
const SETTLE_WAIT_MS = 20_000;
/** The sign-in client checks once a second what other tabs have done. */
const FOLLOW_WAIT_MS = 6000;

const stores = (): KeyValueStore[] =>
  [tabStorage(), deviceStorage()].filter(store => store !== null);

/** Tries this on each storage, and skips those that refuse. */
const onStores = (act: (store: KeyValueStore) => void): void => {
  for (const store of stores()) {
    try {
      act(store);
    } catch {}
  }
};

let last: SecureResult | null = null;

const record = (result: Omit<SecureResult, 'at'>): boolean => {
  last = { ...result, at: Date.now() };
  const text = JSON.stringify(last);
  onStores(store => store.setItem(SECURE_LAST_KEY, text));
  return result.ok;
};

const storedResult = (store: KeyValueStore): SecureResult | null =>
  readRecord(SECURE_LAST_KEY, store) as SecureResult | null;

/** How the last secure sign-in went, even after a reload. */
export const lastSecureResult = (): SecureResult | null =>
  last ?? stores().map(storedResult).find(Boolean) ?? null;

export const signInWithServerToken = async (token: string): Promise<boolean> => {
  try {
    await keepNew(() => signInWithCustomToken(authClient(), token));
    return record({ ok: true, step: 'done', code: 'ok' });
  } catch (error) {
    const { code, message } = (error ?? {}) as { code?: string; message?: string };
    return record({
      ok: false,
      step: 'firebase',
      code: String(code || message || 'unknown').slice(0, 80),
    });
  }
};

export const startSecureSession = async (username: string, password: string): Promise<boolean> => {
  const answer = await askOpenly('/api/session', { body: { username, password } });
  const { body, ok, status } = answer;
  if (!status) return record({ ok: false, step: 'server', code: 'unreachable' });
  if (ok && typeof body?.token === 'string') return signInWithServerToken(body.token);
  const error = String(body?.error ?? '').slice(0, 60);
  const reason = body ? error && `: ${error}` : '-no-answer';
  return record({ ok: false, step: 'server', code: `http-${status}${reason}` });
};

export const endSecureSession = async (): Promise<void> => {
  last = null;
  onStores(store => store.removeItem(SECURE_LAST_KEY));
  try {
    await signOut(authClient());
  } catch {}
};

/** Whether the promise resolved in time. */
const within = async (promise: Promise<unknown>, ms: number): Promise<boolean> => {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const limit = new Promise<boolean>(resolve => {
    timer = setTimeout(() => resolve(false), ms);
  });
  const kept = promise.then(() => true);
  return Promise.race([kept, limit]).finally(() => clearTimeout(timer));
};

let ready: Promise<Auth | null> | undefined;

/** The sign-in client, once it knows whether somebody is signed in, or after 4 s. */
export const whenReady = (): Promise<Auth | null> => {
  ready ??= (async () => {
    try {
      const auth = authClient();
      await within(auth.authStateReady(), READY_WAIT_MS);
      return auth;
    } catch {
      return null;
    }
  })();
  return ready;
};

/** Whether the sign-in state became known in time, and who is signed in. */
export const authSettled = async (
  waitMs = SETTLE_WAIT_MS,
): Promise<{ settled: boolean; uid: string | null }> => {
  try {
    const auth = authClient();
    const settled = await within(auth.authStateReady(), waitMs);
    return { settled, uid: auth.currentUser?.uid ?? null };
  } catch {
    return { settled: false, uid: null };
  }
};

const signedInUser = async (): Promise<User | null> => (await whenReady())?.currentUser ?? null;

const nameOf = (user: User): string => user.uid.replace(/^user:/, '');

export const secureSessionName = async (): Promise<string | null> => {
  const user = await signedInUser();
  return user && nameOf(user);
};

/** If the person has signed in in another tab, waits until this one knows, but not for long. */
export const whenFollowed = async (name: string): Promise<void> => {
  let stop = (): void => {};
  const followed = new Promise<void>(done => {
    stop = onAuthStateChanged(authClient(), user => {
      if (user && nameOf(user) === name) done();
    });
  });
  await within(followed, FOLLOW_WAIT_MS);
  stop();
};

const actingUser = async (): Promise<User | null> => {
  const auth = await whenReady();
  // On a slow line, renewing an expired token takes longer.
  if (auth && !auth.currentUser) await within(auth.authStateReady(), SETTLE_WAIT_MS);
  const user = auth?.currentUser;
  return user && nameOf(user) === actingName() ? user : null;
};

/** Whether the person that this page acts for is signed in securely. */
export const isSecure = async (): Promise<boolean> => (await actingUser()) !== null;

/** That person's ID token, or null, for example if an old one can't be renewed without a line. */
export const getIdToken = async (): Promise<string | null> => {
  try {
    return (await (await actingUser())?.getIdToken()) ?? null;
  } catch {
    return null;
  }
};

/** The rights that the server grants now. */
export const secureClaims = async (): Promise<SecureClaims | null> => {
  try {
    const user = await signedInUser();
    if (!user) return null;
    const { claims } = await user.getIdTokenResult(true);
    return {
      name: typeof claims.name === 'string' ? claims.name : null,
      admin: claims.admin === true,
      photo: claims.photo === true,
      rivalry: claims.rivalry === true,
      moderator: claims.moderator === true,
      gametester: claims.gametester === true,
    };
  } catch {
    return null;
  }
};
