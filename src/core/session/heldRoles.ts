import type { Role } from '../../domain/people/roles';
import { freshImport } from '../loading/staleGuard';

type ReadRoles = () => Promise<readonly Role[]>;

/** Asks the lists which helper roles the person at this page has by now; the menu follows. */
let readHeldRoles: ReadRoles = async () => [];

export const readHeldRolesWith = (read: ReadRoles): void => {
  readHeldRoles = read;
};

/** Whether a refusal came of a role that was given after the sign-in: rights are copied into it when it is made. */
export const hasNewRole = async (): Promise<boolean> => {
  const held = await readHeldRoles();
  if (!held.length) return false;
  const secure = await freshImport(() => import('./secureSession'));
  const claims = await secure.secureClaims();
  return claims !== null && held.some(role => !claims[role]);
};
