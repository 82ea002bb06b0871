import { freshImport } from '../loading/staleGuard';

/** The signed-in person's token for calls to the app's server. Null on any failure. */
export const idTokenOnDemand = async (): Promise<string | null> => {
  try {
    const secure = await freshImport(() => import('./secureSession'));
    return await secure.getIdToken();
  } catch {
    return null;
  }
};

/** Whether a missing token is the line's fault: to sign in again would help nobody then. */
export const isTokenOutOfReach = (): Promise<boolean> =>
  freshImport(() => import('./secureSession')).then(
    secure => secure.isSecure(),
    () => true,
  );
