import type { DbAdapter } from '../../domain/dbAdapter';
import { fetchNames, requireListName, setListed } from './nameList';

export const ROLES = [
  ['photo', 'Photo editor'],
  ['rivalry', 'Rivalry editor'],
  ['moderator', 'Room moderator'],
  ['gametester', 'Game tester'],
] as const;
export type Role = (typeof ROLES)[number][0];

/** The photo role was there before the others, and keeps its place. */
export const PHOTO_EDITORS = 'app_data/photoeditors';

export const rolePath = (role: string): string => {
  if (!ROLES.some(([id]) => id === role)) throw new Error('Unknown role');
  return role === 'photo' ? PHOTO_EDITORS : `app_data/roles/${role}`;
};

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
