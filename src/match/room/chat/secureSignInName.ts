import { freshImport } from '../../../core/loading/staleGuard';

/** Who is signed in securely: null for nobody, undefined when that can't be told. */
export const secureSignInName = async (): Promise<string | null | undefined> => {
  try {
    const secure = await freshImport(() => import('../../../core/session/secureSession'));
    return (await secure.secureClaims())?.name ?? null;
  } catch {
    return undefined;
  }
};
