import type { DbAdapter } from '../../domain/dbAdapter';
import { ROLES, type Role, rolePath } from '../../domain/roles';
import { fetchNames, requireListName, setListed } from './nameList';

/** Which rights the owner gave to whom. */
export const createRoleStore = (db: DbAdapter) => {
  /** A list that can't be read gives nobody a right. */
  const fetchAll = async (): Promise<Record<Role, string[]>> => {
    const lists = ROLES.map(async ([role]) => [
      role,
      await fetchNames(db, rolePath(role)).catch(() => []),
    ]);
    return Object.fromEntries(await Promise.all(lists));
  };

  return {
    fetchAll,

    mine: async (name: string): Promise<Role[]> => {
      const holders = await fetchAll();
      return ROLES.map(([role]) => role).filter(role => holders[role].includes(name));
    },

    set: async (role: Role, typed: string, on: boolean): Promise<void> => {
      const name = requireListName(typed);
      await setListed(db, rolePath(role), name, on);
    },
  };
};
