import type { Role } from '../../domain/people/roles';
import { freshImport } from '../loading/staleGuard';

/** The helper roles of the person at this page, as the lists say. */
let held: readonly Role[] = [];

export const keepHeldRoles = (roles: readonly Role[]): void => {
  held = roles;
};

/** Whether a role was given after the sign-in: rights are copied into it when it is made. */
export const hasNewRole = async (): Promise<boolean> => {
  if (!held.length) return false;
  const secure = await freshImport(() => import('./secureSession'));
  const claims = await secure.secureClaims();
  return claims !== null && held.some(role => !claims[role]);
};
