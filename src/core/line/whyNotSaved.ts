import { isPermissionDenied } from '../../domain/base/isPermissionDenied';
import { isStaleImportError } from '../loading/staleGuard';
import { idTokenOnDemand } from '../session/idToken';
import { SIGN_IN_SECURELY } from './serverCall';

const NOT_ALLOWED = 'You are not allowed to do this.';

/** Why something was not saved, in words for the screen: the database's rules say no more than no. */
export const whyNotSaved = async (error: unknown): Promise<string> => {
  // What saves it is itself loaded on demand.
  if (isStaleImportError(error)) return 'Check your connection and try again.';
  if (!isPermissionDenied(error)) return (error as Error).message;
  return (await idTokenOnDemand()) ? NOT_ALLOWED : SIGN_IN_SECURELY;
};
