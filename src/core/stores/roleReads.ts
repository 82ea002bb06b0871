import type { DbAdapter } from '../../domain/base/dbAdapter';
import { ROLES, type Role, rolePath } from '../../domain/people/roles';
import { fetchNames } from './fetchNames';

/** A list that can't be read gives nobody a right. */
export const fetchRoles = async (db: DbAdapter): Promise<Record<Role, string[]>> => {
  const lists = ROLES.map(async ([role]) => [
    role,
    await fetchNames(db, rolePath(role)).catch(() => []),
  ]);
  return Object.fromEntries(await Promise.all(lists));
};

export const fetchRolesOf = async (db: DbAdapter, name: string): Promise<Role[]> => {
  const holders = await fetchRoles(db);
  return ROLES.map(([role]) => role).filter(role => holders[role].includes(name));
};
