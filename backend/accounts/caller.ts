import { OWNER_NAME } from '../../src/domain/owner';
import type { Database } from '../database/database';

/** Rights that the owner can hand out, and the list that names their holders. */
export const ROLE_LISTS = {
  photo: 'app_data/photoeditors',
  rivalry: 'app_data/roles/rivalry',
  moderator: 'app_data/roles/moderator',
  gametester: 'app_data/roles/gametester',
} as const;
export type Role = keyof typeof ROLE_LISTS;
export const ROLES = Object.keys(ROLE_LISTS) as Role[];

/** Rights as a token carries them: true or absent. */
export type Rights = { admin?: true } & { [role in Role]?: true };

/** Who is asking, as a valid token says. */
export interface Caller {
  name: string;
  rights: Rights;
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

export const isOwner = (caller: Caller | null): boolean =>
  caller?.name === OWNER_NAME && caller.rights.admin === true;

/** Granting needs a new sign-in; taking away works at once. */
export const holdsRole = (database: Read, caller: Caller | null, role: Role): boolean =>
  isOwner(caller) ||
  (caller?.rights[role] === true && listHolds(database, ROLE_LISTS[role], caller.name));

/** Every account holds its own name: one small value to read, for each call and message. */
export const hasAccount = ({ read }: Read, name: string): boolean =>
  read(`app_data/users/${name}/username`) !== null;

export const isBanned = (database: Read, name: string): boolean =>
  database.read(`app_data/users/${name}/isBanned`) === true ||
  listHolds(database, 'app_data/banned', name);
