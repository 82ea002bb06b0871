import type { Role } from '../../domain/people/roles';
import { freshImport } from '../loading/staleGuard';

type ReadRoles = () => Promise<readonly Role[]>;

/** Reads from the lists which helper roles the person has by now; the menu follows. */
let readHeldRoles: ReadRoles = async () => [];

export const readHeldRolesWith = (read: ReadRoles): void => {
  readHeldRoles = read;
};

/** Whether the person got a role after signing in: that explains a refusal, as a sign-in keeps its rights. */
export const hasNewRole = async (): Promise<boolean> => {
  const held = await readHeldRoles();
  if (!held.length) return false;
  const secure = await freshImport(() => import('./secureSession'));
  const claims = await secure.secureClaims();
  return claims !== null && held.some(role => !claims[role]);
};
