import { MINUTE_MS } from '../../src/domain/base/time';

const MAX_TRIES = 10;
/** Wrong passwords from one address, for whichever names. A whole school may share one. */
const MAX_GUESSES = 100;
const LOCK_MS = 10 * MINUTE_MS;
const MAX_KEPT = 100_000;

const keyOf = (name: string, address: string): string => `${address} ${name}`;

/** Counts wrong passwords for each name and address. */
interface Tries {
  /** Minutes until the next try is taken; 0 while one is allowed. */
  lockedFor(name: string, address: string): number;
  /** To be called before a password is checked, so that many tries at once all count. */
  begin(name: string, address: string): void;
  forget(name: string, address: string): void;
}

export const createTries = (clock: () => number, lockMs = LOCK_MS, most = MAX_TRIES): Tries => {
  /** The latest to begin or to be locked comes last, so the oldest are found without a search. */
  const tries = new Map<string, { count: number; until: number }>();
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
      return count >= most && isFresh(until, now) ? Math.ceil((until - now) / MINUTE_MS) : 0;
    },
    begin: (name, address) => {
      const now = clock();
      dropOld(now);
      const key = keyOf(name, address);
      const known = tries.get(key);
      if (known && known.count + 1 < most) {
        known.count += 1;
        return;
      }
      tries.delete(key);
      tries.set(key, { count: (known?.count ?? 0) + 1, until: now + lockMs });
    },
    forget: (name, address) => void tries.delete(keyOf(name, address)),
  };
};

/** Counts the wrong codes of a person, for a table or a league: after ten within a minute, they wait as long. */
export const createCodeTries = (clock: () => number) => {
  const tries = createTries(clock, MINUTE_MS);
  return {
    mustWait: (name: string): boolean => tries.lockedFor(name, '') > 0,
    wrong: (name: string): void => tries.begin(name, ''),
  };
};

/** Counts wrong passwords by address: a few common ones would open some account if they were tried on everybody. */
interface Guesses {
  lockedFor(name: string, address: string): number;
  wrong(address: string): void;
  /** Somebody who has signed in from an address can do so again, whatever the neighbours do. */
  right(name: string, address: string): void;
}

export const createGuesses = (clock: () => number): Guesses => {
  const guesses = createTries(clock, LOCK_MS, MAX_GUESSES);
  const atHome = new Set<string>();
  return {
    lockedFor: (name, address) =>
      atHome.has(keyOf(name, address)) ? 0 : guesses.lockedFor('', address),
    wrong: address => guesses.begin('', address),
    right: (name, address) => {
      if (atHome.size >= MAX_KEPT) atHome.clear();
      atHome.add(keyOf(name, address));
    },
  };
};
