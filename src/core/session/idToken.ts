import { freshImport } from '../staleGuard';

/** The signed-in person's token for calls to the app's server. Null on any failure. */
export const idTokenOnDemand = async (): Promise<string | null> => {
  try {
    const secure = await freshImport(() => import('./secureSession'));
    return await secure.getIdToken();
  } catch {
    return null;
  }
};
