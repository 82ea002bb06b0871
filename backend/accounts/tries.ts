import { MINUTE_MS } from '../../src/domain/base/time';

const MAX_TRIES = 10;
const LOCK_MS = 10 * MINUTE_MS;
const MAX_KEPT = 100_000;

/** Counts wrong passwords for each name and address. */
interface Tries {
  /** Minutes until the next try is taken; 0 while one is allowed. */
  lockedFor(name: string, address: string): number;
  /** To be called before a password is checked, so that many tries at once all count. */
  begin(name: string, address: string): void;
  forget(name: string, address: string): void;
}

export const createTries = (clock: () => number, lockMs = LOCK_MS): Tries => {
  /** The latest try stands last, so the oldest ones are found without a search. */
  const tries = new Map<string, { count: number; until: number }>();
  const keyOf = (name: string, address: string): string => `${address} ${name}`;
  /** Nobody is locked out for longer than the lock lasts, even when the clock is set back in between. */
  const isFresh = (until: number, now: number): boolean => until > now && until <= now + lockMs;

  const dropOld = (now: number): void => {
    for (const [key, { until }] of tries) {
      if (isFresh(until, now) && tries.size <= MAX_KEPT) return;
      tries.delete(key);
    }
  };

  return {
    lockedFor: (name, address) => {
      const now = clock();
      const { count = 0, until = 0 } = tries.get(keyOf(name, address)) ?? {};
      return count >= MAX_TRIES && isFresh(until, now) ? Math.ceil((until - now) / MINUTE_MS) : 0;
    },
    begin: (name, address) => {
      const now = clock();
      dropOld(now);
      const key = keyOf(name, address);
      const { count } = tries.get(key) ?? { count: 0 };
      tries.delete(key);
      tries.set(key, { count: count + 1, until: now + lockMs });
    },
    forget: (name, address) => void tries.delete(keyOf(name, address)),
  };
};
