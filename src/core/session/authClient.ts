import {
  type Auth,
  browserLocalPersistence,
  connectAuthEmulator,
  indexedDBLocalPersistence,
  initializeAuth,
  reload,
} from '@firebase/auth';
import { backendApp } from '../database/backendApp';
import { LOCAL_BACKEND_ORIGIN } from '../database/backendConfig';
import { quietMoment } from '../loading/firstPicture';
import { answerForTokens } from './knownTokens';

/** A sign-in that this device remembers may have been ended since; the client then signs itself out. */
const confirmRemembered = async (auth: Auth): Promise<void> => {
  await auth.authStateReady();
  if (!auth.currentUser) return;
  await quietMoment();
  if (auth.currentUser) await reload(auth.currentUser);
};

const openAuth = (): Auth => {
  answerForTokens();
  // The object database comes first: it outlives a "Clear cache", which wipes the local storage.
  const auth = initializeAuth(backendApp(), {
    persistence: [indexedDBLocalPersistence, browserLocalPersistence],
  });
  // Without the option the client draws a white strip across the foot of every page.
  if (LOCAL_BACKEND_ORIGIN) {
    connectAuthEmulator(auth, LOCAL_BACKEND_ORIGIN, { disableWarnings: true });
  }
  confirmRemembered(auth).catch(() => {});
  return auth;
};

let auth: Auth | undefined;

/** The page's one sign-in client. Throws where it cannot be made. */
export const authClient = (): Auth => {
  auth ??= openAuth();
  return auth;
};
