import {
  type Auth,
  browserLocalPersistence,
  connectAuthEmulator,
  indexedDBLocalPersistence,
  initializeAuth,
} from '@firebase/auth';
import { backendApp } from '../database/backendApp';
import { LOCAL_BACKEND_ORIGIN } from '../database/backendConfig';

const openAuth = (): Auth => {
  // The object database comes first: it outlives a "Clear cache", which wipes the local storage.
  const auth = initializeAuth(backendApp(), {
    persistence: [indexedDBLocalPersistence, browserLocalPersistence],
  });
  // Without the option the client draws a white strip across the foot of every page.
  if (LOCAL_BACKEND_ORIGIN) {
    connectAuthEmulator(auth, LOCAL_BACKEND_ORIGIN, { disableWarnings: true });
  }
  return auth;
};

let auth: Auth | undefined;

/** The page's one sign-in client. Throws where it cannot be made. */
export const authClient = (): Auth => {
  auth ??= openAuth();
  return auth;
};
