import { childrenOf } from '../base/childrenOf';
import { RESERVED_KEYS } from '../base/idRules';
import { isRecord } from '../base/isRecord';
import { normalizeUser, type UserRecord } from './user';

/** The users node as a map of accounts. Names that are all numbers may have come back as a list. */
export const normalizeUsers = (value: unknown): Record<string, UserRecord> =>
  Object.fromEntries(
    childrenOf(value).flatMap(([name, record]) =>
      isRecord(record) ? [[name, normalizeUser(record)]] : [],
    ),
  );

const isEmptyRecord = (value: unknown): boolean =>
  isRecord(value) && Object.keys(value).length === 0;

const putField = (root: Record<string, unknown>, steps: string[], value: unknown): void => {
  let level = root;
  for (const step of steps.slice(0, -1)) {
    const below = level[step];
    const copy = isRecord(below) ? { ...below } : {};
    level[step] = copy;
    level = copy;
  }
  const last = steps.at(-1)!;
  if (value === null || isEmptyRecord(value)) delete level[last];
  else level[last] = value;
};

/** A copy of the account with changed fields. The patch's keys are paths below the account; null removes. */
export const applyUserPatch = <User extends UserRecord | null | undefined>(
  user: User,
  patch: unknown,
): User | UserRecord => {
  if (!isRecord(user) || !isRecord(patch)) return user;
  const next: Record<string, unknown> = { ...user };
  for (const [path, value] of Object.entries(patch)) {
    const steps = path.split('/').filter(step => step !== '');
    if (!steps.length || steps.some(step => RESERVED_KEYS.has(step))) continue;
    putField(next, steps, JSON.parse(JSON.stringify(value ?? null)));
  }
  return normalizeUser(next);
};
