import { OWNER_NAME } from '../../src/domain/people/owner';
import { ROLES as NAMED_ROLES, type Role, rolePath } from '../../src/domain/people/roles';
import type { Database } from './database';

export type { Role };
export const ROLES = NAMED_ROLES.map(([role]) => role);
/** Role -> the list that names its holders. */
export const ROLE_LISTS = Object.fromEntries(ROLES.map(role => [role, rolePath(role)])) as Readonly<
  Record<Role, string>
>;

/** Rights as a token carries them: true or absent. */
export type Rights = { admin?: true } & { [role in Role]?: true };

export interface Person {
  name: string;
  rights: Rights;
}

/** Who is asking, as a valid token says. */
export interface Caller extends Person {
  /** Counts up whenever all older sign-ins of the account end. */
  round: number;
  /** When the token ends, in ms. */
  until: number;
}

type Read = Pick<Database, 'read'>;

const listHolds = ({ read }: Read, path: string, name: string): boolean =>
  Object.values(read(path) ?? {}).includes(name);

export const rightsOf = (database: Read, name: string): Rights => {
  const rights: Rights = {};
  if (name === OWNER_NAME) rights.admin = true;
  for (const role of ROLES) if (listHolds(database, ROLE_LISTS[role], name)) rights[role] = true;
  return rights;
};

export const isOwner = (caller: Person | null): boolean =>
  caller?.name === OWNER_NAME && caller.rights.admin === true;

/** Granting needs a new sign-in; taking away works at once. */
export const holdsRole = (database: Read, caller: Person | null, role: Role): boolean =>
  isOwner(caller) ||
  (caller?.rights[role] === true && listHolds(database, ROLE_LISTS[role], caller.name));

/** Every account holds its own name: one small value to read, for each call and message. */
export const hasAccount = ({ read }: Read, name: string): boolean =>
  read(`app_data/users/${name}/username`) !== null;

export const isBanned = (database: Read, name: string): boolean =>
  database.read(`app_data/users/${name}/isBanned`) === true ||
  listHolds(database, 'app_data/banned', name);
