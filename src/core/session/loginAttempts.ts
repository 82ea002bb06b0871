import { isRecord } from '../../domain/base/isRecord';
import { MINUTE_MS } from '../../domain/base/time';
import { type KeyValueStore, readRecord, writeText } from '../device/deviceStorage';

export const LOGIN_ATTEMPTS_KEY = 'trovalo_login_attempts';
export const MAX_LOGIN_TRIES = 5;
export const LOGIN_LOCK_MS = 10 * MINUTE_MS;

interface Attempts {
  count: number;
  /** Locked until this time on the device, ms. */
  until?: number;
}

/** Wrong passwords on this device, by name. A device that keeps nothing counts nothing. */
export const createLoginAttempts = (storage: KeyValueStore | null, now: () => number) => {
  const readAll = (): Record<string, unknown> => readRecord(LOGIN_ATTEMPTS_KEY, storage) ?? {};

  const writeAll = (attempts: Record<string, unknown>): void =>
    writeText(LOGIN_ATTEMPTS_KEY, JSON.stringify(attempts), storage);

  const attemptsOf = (name: string): Attempts => {
    const all = readAll();
    const stored = Object.hasOwn(all, name) ? all[name] : null;
    const { count, until }: Partial<Attempts> = isRecord(stored) ? stored : {};
    const isOver = until !== undefined && until <= now();
    return isOver ? { count: 0 } : { count: Number(count) || 0, until };
  };

  return {
    /** How long the name is still locked, ms. */
    lockedFor: (name: string): number => Math.max(0, (attemptsOf(name).until ?? 0) - now()),

    /** Returns how many attempts are left. */
    countWrong: (name: string): number => {
      const count = attemptsOf(name).count + 1;
      const locked = count >= MAX_LOGIN_TRIES ? { until: now() + LOGIN_LOCK_MS } : {};
      writeAll({ ...readAll(), [name]: { count, ...locked } });
      return MAX_LOGIN_TRIES - count;
    },

    forget: (name: string): void => {
      const { [name]: _, ...others } = readAll();
      writeAll(others);
    },
  };
};
