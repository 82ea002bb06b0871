import type { DbAdapter } from '../../domain/base/dbAdapter';
import { type Role, rolePath } from '../../domain/people/roles';
import { requireListName, setListed } from './nameList';
import { fetchRoles, fetchRolesOf } from './roleReads';

/** Which roles the owner has given to whom. */
export const createRoleStore = (db: DbAdapter) => ({
  fetchAll: () => fetchRoles(db),
  mine: (name: string) => fetchRolesOf(db, name),

  set: async (role: Role, typed: string, on: boolean): Promise<void> => {
    const name = requireListName(typed);
    await setListed(db, rolePath(role), name, on);
  },
});
