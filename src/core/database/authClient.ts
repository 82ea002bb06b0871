import {
  type Auth,
  browserLocalPersistence,
  connectAuthEmulator,
  initializeAuth,
  reload,
} from '@firebase/auth';
import { quietMoment } from '../loading/firstPicture';
import { backendApp } from './backendApp';
import { LOCAL_BACKEND_ORIGIN } from './backendConfig';
import { answerForTokens } from './knownTokens';
import { sturdyDatabase } from './sturdyDatabase';

/** A sign-in that this device remembers may have been ended since; the client then signs itself out. */
const confirmRemembered = async (auth: Auth): Promise<void> => {
  await auth.authStateReady();
  if (!auth.currentUser) return;
  await quietMoment();
  if (auth.currentUser) await reload(auth.currentUser);
};

const openAuth = (): Auth => {
  answerForTokens();
  // The second place may hold earlier sign-ins, from phones that couldn't open their object database.
  const auth = initializeAuth(backendApp(), {
    persistence: [sturdyDatabase, browserLocalPersistence],
  });
  // Without this option, the client draws a white strip across the foot of every page.
  if (LOCAL_BACKEND_ORIGIN) {
    connectAuthEmulator(auth, LOCAL_BACKEND_ORIGIN, { disableWarnings: true });
  }
  confirmRemembered(auth).catch(() => {});
  return auth;
};

let auth: Auth | undefined;

/** The page's only sign-in client. Throws if it can't be made. */
export const authClient = (): Auth => {
  auth ??= openAuth();
  return auth;
};
