import { DISK_IS_FULL, isFullDisk } from '../../src/domain/base/fullDisk';
import { NAME_PATTERN } from '../../src/domain/base/idRules';
import { isRecord } from '../../src/domain/base/isRecord';
import { isTreeKey } from '../../src/domain/base/jsonTree';
import {
  isNameTaken,
  isReservedName,
  newUserRecord,
  registrationFault,
} from '../../src/domain/people/accounts';
import { SUSPENDED } from '../../src/domain/people/owner';
import type { UserRecord } from '../../src/domain/people/user';
import { createGuesses, createTries } from '../base/tries';
import { type Caller, hasAccount, isBanned, rightsOf } from '../database/caller';
import type { Database } from '../database/database';
import { isPassword, passwordFields } from './passwords';
import type { Identity, Tokens } from './tokens';

export interface Refusal {
  status: 400 | 401 | 403 | 409 | 429;
  error: string;
  code?: string;
}
export type SignInAnswer = { token: string } | Refusal;

export interface Registration {
  username?: unknown;
  email?: unknown;
  password?: unknown;
  /** Who invited this person. */
  ref?: unknown;
}

export interface Accounts {
  /** Makes the account, or adds a missing address. A password replaces the old one, but signs nobody out. */
  ensure(
    name: string,
    wishes?: { email?: string; password?: string; fields?: Partial<UserRecord> },
  ): Promise<void>;
  signIn(username: unknown, password: unknown, address: string): Promise<SignInAnswer>;
  register(registration: Registration, address: string): Promise<SignInAnswer>;
  isPassword(name: string, password: string): Promise<boolean>;
  /** Whether the account has a password that somebody chose, and not one that was printed at a start. */
  hasOwnPassword(name: string): boolean;
  /**
   * Sets a password that the person or the owner has chosen: it ends all older sign-ins. Wrong guesses at the old one
   * no longer count at the address where it was chosen.
   */
  setPassword(name: string, password: string, address?: string): Promise<void>;
  /** The bearer of a valid ID token. */
  callerOf(idToken: unknown): Promise<Caller | null>;
  /** Whether the account still exists and its sign-ins have not been ended since. */
  isCurrent(identity: Pick<Identity, 'name' | 'round'>): boolean;
}

/** Counts how many times all sign-ins of an account were ended. */
export const ROUNDS = 'server_private/signinrounds';

/** All registrations from an address take turns as if they were one person's: they keep nobody there from signing in. */
const NEWCOMERS = 'new accounts';

const refuse = (status: Refusal['status'], error: string, code?: string): Refusal => ({
  status,
  error,
  ...(code ? { code } : {}),
});

const WRONG = refuse(401, 'Wrong username or password.');
const locked = (minutes: number): Refusal =>
  refuse(429, `Too many attempts. Try again in ${minutes} min.`, 'LOCKED');
const TWO_STEP =
  'This account uses two-step login, which is not available in the new app yet. Please contact Ostrand.';

const text = (value: unknown): string => (typeof value === 'string' ? value : '');
const same = (a: unknown, b: string): boolean => text(a).toLowerCase() === b.toLowerCase();

const userPath = (name: string): string => `app_data/users/${name}`;

export const createAccounts = (
  database: Database,
  tokens: Tokens,
  clock: () => number,
): Accounts => {
  const tries = createTries(clock);
  const guesses = createGuesses(clock);

  const readUser = (name: string): UserRecord | null => {
    const user = isTreeKey(name) ? database.read(userPath(name)) : null;
    return isRecord(user) ? user : null;
  };

  const roundOf = (name: string): number => Number(database.read(`${ROUNDS}/${name}`)) || 0;

  const customToken = (name: string): Promise<string> =>
    tokens.make('custom', {
      name,
      rights: rightsOf(database, name),
      round: roundOf(name),
      signedInAt: 0,
    });

  const taken = (name: string, email: string): Refusal | null => {
    const names = database.keys('app_data/users');
    if (isReservedName(name) || isNameTaken(name, names)) {
      return refuse(409, 'Username taken.');
    }
    return names.some(other => same(database.read(`${userPath(other)}/email`), email))
      ? refuse(409, 'An account with this email already exists.')
      : null;
  };

  const isCurrent: Accounts['isCurrent'] = ({ name, round }) =>
    hasAccount(database, name) && roundOf(name) === round;

  return {
    ensure: async (name, { email = '', password, fields } = {}) => {
      const secret =
        password === undefined
          ? {}
          : { ...(await passwordFields(password, name)), ownPassword: false };
      await database.transact(userPath(name), stored =>
        isRecord(stored)
          ? { ...stored, ...secret, email: stored.email || email }
          : { ...newUserRecord(name, email, null, clock()), ...fields, ...secret },
      );
    },

    signIn: async (username, password, address) => {
      const name = text(username).trim();
      if (!name || !text(password)) return refuse(400, 'Fill all fields.');
      // No account has such a name, and keeping count of it would cost more than the try.
      if (!NAME_PATTERN.test(name)) return WRONG;
      const early = tries.lockedFor(name, address) || guesses.lockedFor(name, address);
      if (early) return locked(early);
      tries.begin(name, address);
      const user = readUser(name);
      const isRight = user !== null && (await isPassword(text(password), user, address));
      // When many tries came at once, those before this one may have been wrong too often by now.
      const late = guesses.lockedFor(name, address);
      if (late) return locked(late);
      if (!isRight) {
        guesses.wrong(address);
        return WRONG;
      }
      tries.forget(name, address);
      guesses.right(name, address);
      if (isBanned(database, name)) return refuse(403, SUSPENDED, 'BANNED');
      if (user.twoFaEnabled === true) return refuse(403, TWO_STEP, 'TWO_FA');
      // A full disk keeps nobody out.
      await database
        .write(`${userPath(name)}/secureAt`, clock())
        .catch(error => console.error('A sign-in was not noted:', error));
      return { token: await customToken(name) };
    },

    register: async (registration, address) => {
      const name = text(registration.username).trim();
      const email = text(registration.email).trim();
      const password = text(registration.password);
      const fault = registrationFault(name, email, password);
      if (fault) return refuse(400, fault);
      const early = taken(name, email);
      if (early) return early;
      const secret = await passwordFields(password, NEWCOMERS, address);
      // Somebody may have been quicker while the password was hashed.
      const late = taken(name, email);
      if (late) return late;
      const referrer = text(registration.ref);
      const now = clock();
      try {
        await database.write(userPath(name), {
          ...newUserRecord(name, email, readUser(referrer) ? referrer : null, now),
          ...secret,
          ownPassword: true,
          secureAt: now,
        });
      } catch (error) {
        // An error of the server's would look to the page like no answer, and it would try again by itself.
        if (isFullDisk(error)) return refuse(409, DISK_IS_FULL);
        throw error;
      }
      return { token: await customToken(name) };
    },

    isPassword: async (name, password) => {
      const user = readUser(name);
      return user !== null && isPassword(password, user);
    },

    hasOwnPassword: name => database.read(`${userPath(name)}/ownPassword`) === true,

    setPassword: async (name, password, address = '') => {
      const secret = { ...(await passwordFields(password, name)), ownPassword: true };
      const values = Object.entries(secret).map(([field, value]) => [
        `${userPath(name)}/${field}`,
        value,
      ]);
      await database.writeAll({
        ...Object.fromEntries(values),
        [`${ROUNDS}/${name}`]: roundOf(name) + 1,
      });
      tries.forget(name, address);
    },

    callerOf: async idToken => {
      const identity = await tokens.read('id', idToken);
      if (!identity || !isCurrent(identity)) return null;
      const { name, rights, round, until } = identity;
      return { name, rights, round, until };
    },

    isCurrent,
  };
};
