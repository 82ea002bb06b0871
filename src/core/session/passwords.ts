import type { UserRecord } from '../../domain/people/user';

export const PASSWORD_ALGO = 'pbkdf2-sha256';
export const PASSWORD_ITERATIONS = 100_000;
const SALT_BYTES = 16;
const HASH_BITS = 256;

type PasswordFields = Required<
  Pick<UserRecord, 'passwordHash' | 'passwordSalt' | 'passwordAlgo' | 'passwordIter'>
>;

const toHex = (bytes: Uint8Array): string =>
  Array.from(bytes, byte => byte.toString(16).padStart(2, '0')).join('');

export const newSalt = (): string => toHex(crypto.getRandomValues(new Uint8Array(SALT_BYTES)));

/** The salt is used as hex text, not as the bytes that it stands for. */
export const hashPassword = async (
  password: string,
  salt: string,
  iterations = PASSWORD_ITERATIONS,
): Promise<string> => {
  const text = new TextEncoder();
  const secret = text.encode(password);
  const key = await crypto.subtle.importKey('raw', secret, 'PBKDF2', false, ['deriveBits']);
  const method = { name: 'PBKDF2', hash: 'SHA-256', salt: text.encode(salt), iterations };
  return toHex(new Uint8Array(await crypto.subtle.deriveBits(method, key, HASH_BITS)));
};

export const verifyPassword = async (
  password: string,
  salt: string,
  hash: string,
  iterations?: number,
): Promise<boolean> => (await hashPassword(password, salt, iterations)) === hash;

/** What an account keeps in place of its password. */
export const newPasswordFields = async (
  password: string,
  iterations = PASSWORD_ITERATIONS,
): Promise<PasswordFields> => {
  const passwordSalt = newSalt();
  return {
    passwordHash: await hashPassword(password, passwordSalt, iterations),
    passwordSalt,
    passwordAlgo: PASSWORD_ALGO,
    passwordIter: iterations,
  };
};
