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

/** Whether the token is missing because of the line, in which case signing in again wouldn't help. */
export const isTokenOutOfReach = (): Promise<boolean> =>
  freshImport(() => import('./secureSession')).then(
    secure => secure.isSecure(),
    () => true,
  );
