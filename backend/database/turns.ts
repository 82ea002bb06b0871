/** Somebody whose work comes in pieces. */
export interface Worker {
  /** For whom it works. All who work for the same one share an account. */
  whose(): object;
  /** Does one piece; false when there is nothing to do for now. */
  step(): boolean;
}

export interface Turns {
  /** Gives the worker turns until it has nothing to do. */
  wake(worker: Worker): void;
}

/** After so long, everything else that the server does gets its chance. */
const ROUND_MS = 5;
/** What somebody used counts half after this time. */
const HALF_LIFE_MS = 1000;
/** Who has used more than this lately asks for much. All such people together get a third of the time. */
const MUCH_MS = 15;
const REST_FACTOR = 2;

interface Account {
  /** Time used, in ms, as it stood at `at`. */
  used: number;
  at: number;
}

interface Turn {
  worker: Worker;
  whose: object;
  /** Time that they have used lately, in ms. */
  used: number;
}

/** Whoever has used the least time lately comes first: nobody waits long behind somebody who asks for much. */
export const createTurns = (): Turns => {
  const waiting = new Set<Worker>();
  const accounts = new WeakMap<object, Account>();
  /** Those who ask for much have used the time up to then. */
  let restUntil = 0;
  let isPlanned = false;
  let later: NodeJS.Timeout | undefined;

  const runSoon = (): void => {
    clearTimeout(later);
    if (!isPlanned) setImmediate(run);
    isPlanned = true;
  };

  const usedBy = (whose: object, now: number): number => {
    const account = accounts.get(whose);
    return account ? account.used * 0.5 ** ((now - account.at) / HALF_LIFE_MS) : 0;
  };

  const next = (now: number): Turn | undefined => {
    let best: Turn | undefined;
    for (const worker of waiting) {
      const whose = worker.whose();
      const used = usedBy(whose, now);
      if (!best || used < best.used) best = { worker, whose, used };
    }
    return best;
  };

  const run = (): void => {
    isPlanned = false;
    const start = performance.now();
    for (let now = start; now - start < ROUND_MS; ) {
      const turn = next(now);
      if (!turn) return;
      const { worker, whose, used } = turn;
      if (used > MUCH_MS && restUntil > now + ROUND_MS) {
        later = setTimeout(runSoon, restUntil - now);
        return;
      }
      waiting.delete(worker);
      if (worker.step()) waiting.add(worker);
      const end = performance.now();
      const took = end - now;
      accounts.set(whose, { used: used + took, at: now });
      if (used + took > MUCH_MS) restUntil = Math.max(restUntil, end) + took * REST_FACTOR;
      now = end;
    }
    runSoon();
  };

  return {
    wake: worker => {
      waiting.add(worker);
      runSoon();
    },
  };
};
