import type { UserRecord } from '../../domain/people/user';
import {
  deviceStorage,
  type KeyValueStore,
  readRecord,
  removeText,
  writeText,
} from '../device/deviceStorage';

/** The account as this device last saw it: shown at once at the next start, and without a connection. */

/** Nothing that helps to sign in as the person, or to contact them, is stored on the device. */
const SECRET_FIELDS = [
  'password',
  'passwordHash',
  'passwordSalt',
  'passwordIter',
  'email',
  'twoFaSecret',
  'twoFaToken',
  'twoFaExpiry',
] as const;

export const lastUserKey = (name: string): string => `trovalo:lastuser:${name}`;

export const saveLastUser = (
  name: string,
  user: UserRecord | null | undefined,
  storage: KeyValueStore | null = deviceStorage(),
): void => {
  if (!name || !user) return;
  const known: Record<string, unknown> = { ...user };
  for (const field of SECRET_FIELDS) delete known[field];
  writeText(lastUserKey(name), JSON.stringify(known), storage);
};

export const readLastUser = (
  name: string,
  storage: KeyValueStore | null = deviceStorage(),
): UserRecord | null => readRecord(lastUserKey(name), storage);

export const clearLastUser = (
  name: string,
  storage: KeyValueStore | null = deviceStorage(),
): void => removeText(lastUserKey(name), storage);
