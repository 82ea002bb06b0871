import { BAD_KEY_CHARS } from '../../domain/base/idRules';
import { isPermissionDenied } from '../../domain/base/isPermissionDenied';
import { looksLikeEmail } from '../../domain/base/looksLikeEmail';
import { MINUTE_MS } from '../../domain/base/time';
import {
  isNameTaken,
  isReservedName,
  newUserRecord,
  registrationFault,
} from '../../domain/people/accounts';
import { OWNER_NAME, SUSPENDED } from '../../domain/people/owner';
import type { UserRecord } from '../../domain/people/user';
import { deviceStorage, type KeyValueStore } from '../device/deviceStorage';
import { unlessLost } from '../line/line';
import { NO_ANSWER, READ_TIMEOUT_MS } from '../line/noAnswer';
import { withDeadline } from '../line/withDeadline';
import { createLoginAttempts } from '../session/loginAttempts';
import { newPasswordFields, PASSWORD_ITERATIONS, verifyPassword } from '../session/passwords';
import type { Registration, SessionClient, SessionResult } from '../session/sessionClient';
import type { UsersRepository } from './usersRepository';

export const EMAIL_HINT =
  'That is an e-mail address. Sign in with your username (the name you chose when you signed up), not your e-mail. Forgot it? Tap Forgot password and your username is in the message you get.';
export const SECURE_RETRY_ERROR = 'Could not sign in securely. Please try again in a minute.';
export const NETWORK_ERROR = 'Cannot reach the server. Check your connection and try again.';

const WRONG = 'Wrong username or password.';
const TWO_STEP = `This account uses two-step login, which is not available in the new app yet. Please contact ${OWNER_NAME}.`;
/** The number of attempts left is only mentioned when it gets this low. */
const FEW_TRIES = 2;

export interface SignedIn {
  ok: true;
  user: UserRecord;
  name: string;
  /** The server itself has signed the person in. */
  secure?: true;
}

interface AuthRefusal {
  ok: false;
  /** Shown as it is. */
  error: string;
  code: string;
}

export type AuthResult = SignedIn | AuthRefusal;

export interface AuthOptions {
  storage?: KeyValueStore | null;
  now?(): number;
  iterations?: number;
  /** Without it, accounts are only checked in the database. */
  server?: SessionClient;
}

type Denied = SessionResult & { kind: 'denied' };

export const authError = (error: string, code = 'ERROR'): AuthRefusal => ({
  ok: false,
  error,
  code,
});

const unreachable = (error: unknown): AuthRefusal =>
  authError(isPermissionDenied(error) ? SECURE_RETRY_ERROR : NETWORK_ERROR, 'NETWORK');

const same = (a: unknown, b: string): boolean => String(a ?? '').toLowerCase() === b.toLowerCase();

const hasHash = (user: UserRecord): boolean => Boolean(user.passwordHash && user.passwordSalt);

/** Accounts from the app's first days still hold their password as text. */
const isPassword = async (user: UserRecord, password: string): Promise<boolean> =>
  user.passwordHash && user.passwordSalt
    ? verifyPassword(password, user.passwordSalt, user.passwordHash, user.passwordIter)
    : typeof user.password === 'string' && user.password === password;

/** Signs people in and registers them: the server decides, or the database if there is no answer. */
export const createAuthService = (
  repo: UsersRepository,
  {
    storage = deviceStorage(),
    now = Date.now,
    iterations = PASSWORD_ITERATIONS,
    server,
  }: AuthOptions = {},
) => {
  const attempts = createLoginAttempts(storage, now);
  /** Whose registration got no answer: the account may exist after all. */
  let unanswered = '';

  const wrongPassword = (name: string): AuthRefusal => {
    const left = attempts.countWrong(name);
    const warn = left > 0 && left <= FEW_TRIES;
    // `counted` is in the pages' files, which people signing in would then have to wait for.
    const more = left === 1 ? '1 attempt' : `${left} attempts`;
    return authError(warn ? `${WRONG} ${more} left.` : WRONG);
  };

  const refused = ({ status, error }: Denied, code: string): AuthRefusal =>
    authError(error, status === 429 ? 'LOCKED' : code);

  /** The account that the server has just let in. */
  const enter = async (name: string, missing: AuthRefusal): Promise<AuthResult> => {
    // The app watches the account from now on, so both share one download.
    const user = await withDeadline(repo.fetchFollowed(name), READ_TIMEOUT_MS, NO_ANSWER);
    return user ? { ok: true, user, name, secure: true } : missing;
  };

  const isBanned = async (user: UserRecord, name: string): Promise<boolean> =>
    user.isBanned === true || (await repo.fetchBanned().catch((): string[] => [])).includes(name);

  /** The salt is stored before the hash, or half a change would shut the person out; the old password goes last. */
  const secureOldAccount = async (
    user: UserRecord,
    name: string,
    password: string,
  ): Promise<UserRecord> => {
    const { password: _, ...rest } = user;
    const fields = await newPasswordFields(password, iterations);
    try {
      await repo.patchUser(name, { ...fields, passwordHash: null });
      await repo.patchUser(name, { passwordHash: fields.passwordHash });
      await repo.patchUser(name, { password: null });
    } catch {
      // The next sign-in tries again.
    }
    return { ...rest, ...fields };
  };

  const loginByDatabase = async (name: string, password: string): Promise<AuthResult> => {
    const user = await repo.fetchUser(name);
    if (!user || !(await isPassword(user, password))) return wrongPassword(name);
    if (await isBanned(user, name)) {
      return authError(SUSPENDED, 'BANNED');
    }
    if (user.twoFaEnabled === true) return authError(TWO_STEP, 'TWO_FA');
    attempts.forget(name);
    const secured = hasHash(user) ? user : await secureOldAccount(user, name, password);
    return { ok: true, user: secured, name };
  };

  const registerInDatabase = async (
    name: string,
    email: string,
    password: string,
    ref: string | null,
  ): Promise<AuthResult> => {
    const taken = authError('Username taken.');
    const users = Object.entries(await repo.fetchAll());
    const names = users.map(([other]) => other);
    if (isNameTaken(name, names) || (users.length && isReservedName(name))) {
      return taken;
    }
    if (users.some(([, user]) => same(user.email, email))) {
      return authError('An account with this email already exists.');
    }
    const secret = await newPasswordFields(password, iterations);
    const user = { ...newUserRecord(name, email, ref, now()), ...secret };
    return (await repo.createUser(name, user)) ? { ok: true, user, name } : taken;
  };

  return {
    login: async ({
      username,
      password,
    }: {
      username: string;
      password: string;
    }): Promise<AuthResult> => {
      const name = username.trim();
      if (!name || !password) return authError('Fill all fields.');
      if (looksLikeEmail(name)) return authError(EMAIL_HINT, 'EMAIL');
      if (BAD_KEY_CHARS.test(name)) return authError(WRONG);
      const minutes = Math.ceil(attempts.lockedFor(name) / MINUTE_MS);
      if (minutes) return authError(`Too many attempts. Try again in ${minutes} min.`, 'LOCKED');

      const answer = await server?.login(name, password);
      if (answer?.kind === 'denied') {
        return answer.status === 401
          ? wrongPassword(name)
          : refused(answer, answer.code ?? 'ERROR');
      }
      try {
        if (answer?.kind !== 'ok') return await unlessLost(loginByDatabase(name, password));
        const result = await unlessLost(enter(name, authError(WRONG)));
        if (result.ok) attempts.forget(name);
        return result;
      } catch (error) {
        return unreachable(error);
      }
    },

    register: async ({
      username,
      email,
      password,
      ref = null,
    }: Registration): Promise<AuthResult> => {
      const name = username.trim();
      const address = email.trim();
      const fault = registrationFault(name, address, password);
      if (fault) return authError(fault);

      let answer = await server?.register({ username: name, email: address, password, ref });
      if (answer?.kind === 'denied' && name === unanswered) {
        const own = await server!.login(name, password);
        if (own.kind === 'ok') answer = own;
      }
      if (answer?.kind === 'denied') return refused(answer, 'ERROR');
      unanswered = answer?.kind === 'ok' ? '' : name;
      try {
        return answer?.kind === 'ok'
          ? await enter(name, authError(NETWORK_ERROR, 'NETWORK'))
          : await registerInDatabase(name, address, password, ref);
      } catch (error) {
        return unreachable(error);
      }
    },

    /** Removes plain passwords from accounts that also have a hash. Returns how many there were. */
    purgeLegacyPasswords: async (): Promise<number> => {
      const users = Object.entries(await repo.fetchAll());
      const old = users.filter(([, user]) => hasHash(user) && typeof user.password === 'string');
      await Promise.all(old.map(([name]) => repo.patchUser(name, { password: null })));
      return old.length;
    },
  };
};

export type AuthService = ReturnType<typeof createAuthService>;
