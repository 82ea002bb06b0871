import { isPermissionDenied } from '../../domain/base/isPermissionDenied';
import { SIGN_IN_SECURELY } from '../line/serverCall';
import { isStaleImportError } from '../loading/staleGuard';
import { hasNewRole } from './heldRoles';
import { idTokenOnDemand } from './idToken';

const NOT_ALLOWED = 'You are not allowed to do this.';
const NEW_ROLE = 'Sign out and in once: your new role counts from then on.';

/** Why something was not saved, in words for the screen: the database's rules only say no. */
export const whyNotSaved = async (error: unknown): Promise<string> => {
  // The code that saves is itself loaded on demand, so that may be what failed.
  if (isStaleImportError(error)) return 'Check your connection and try again.';
  if (!isPermissionDenied(error)) return (error as Error).message;
  if (!(await idTokenOnDemand())) return SIGN_IN_SECURELY;
  return (await hasNewRole().catch(() => false)) ? NEW_ROLE : NOT_ALLOWED;
};
