import { pbkdf2, randomBytes, randomInt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';
import type { UserRecord } from '../../src/domain/people/user';
import { createFairQueue } from '../base/fairQueue';

const ALGORITHM = 'pbkdf2-sha256';
const ITERATIONS = 100_000;
const HASH_BYTES = 32;
const SALT_BYTES = 16;
/** Without letters and digits that look alike. */
const READABLE = 'abcdefghjkmnpqrstuvwxyz23456789';

type PasswordFields = Required<
  Pick<UserRecord, 'passwordHash' | 'passwordSalt' | 'passwordAlgo' | 'passwordIter'>
>;

const derive = promisify(pbkdf2);
/** Node has four threads for slow work, and the disk needs the others. They belong to the whole program. */
const turns = createFairQueue(2);
const MOST_WAITING = 200;

export class TooBusy extends Error {}

/** The salt goes in as its hex text, as it does in the page. */
const hash = async (
  whose: readonly string[],
  password: string,
  salt: string,
  iterations: number,
): Promise<Buffer> => {
  if (turns.waitingFor(whose) >= MOST_WAITING) throw new TooBusy();
  return turns.take(whose, () => derive(password, salt, iterations, HASH_BYTES, 'sha256'));
};

/** `whose` names the person, or the purpose: each takes turns with the others. `address` is where they ask from. */
export const passwordFields = async (
  password: string,
  whose: string,
  address = '',
): Promise<PasswordFields> => {
  const salt = randomBytes(SALT_BYTES).toString('hex');
  return {
    passwordHash: (await hash([address, whose], password, salt, ITERATIONS)).toString('hex'),
    passwordSalt: salt,
    passwordAlgo: ALGORITHM,
    passwordIter: ITERATIONS,
  };
};

/** An account without a password can't be signed in to. */
export const isPassword = async (
  password: string,
  user: UserRecord,
  address = '',
): Promise<boolean> => {
  const { passwordHash, passwordSalt, passwordIter = ITERATIONS } = user;
  if (!passwordHash || !passwordSalt) return false;
  const stored = Buffer.from(passwordHash, 'hex');
  const whose = [address, String(user.username)];
  const given = await hash(whose, password, passwordSalt, passwordIter);
  return stored.length === given.length && timingSafeEqual(stored, given);
};

/** A password to be read off a screen once, such as `k3mv-x8tq-wd2p`. */
export const newPassword = (): string =>
  Array.from({ length: 3 }, () =>
    Array.from({ length: 4 }, () => READABLE[randomInt(READABLE.length)]).join(''),
  ).join('-');
