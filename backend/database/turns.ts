/** Somebody whose work comes in pieces. */
export interface Worker {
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
/** Newcomers stand behind those who are known to ask for little: whoever brings many lines gains nothing. */
const NEWCOMER_MS = 100;

interface Account {
  /** Time used, in ms, and what a newcomer starts with on top of it; both as they stood at `at`. */
  used: number;
  extra: number;
  at: number;
}

const aged = ({ used, extra, at }: Account, now: number): Account => {
  const left = 0.5 ** ((now - at) / HALF_LIFE_MS);
  return { used: used * left, extra: extra * left, at: now };
};

/** Whoever has used the least time lately comes first: nobody waits long behind somebody who asks for much. */
export const createTurns = (): Turns => {
  const waiting = new Set<Worker>();
  const accounts = new WeakMap<Worker, Account>();
  /** Those who ask for much have used the time up to then. */
  let restUntil = 0;
  let isPlanned = false;
  let later: NodeJS.Timeout | undefined;

  const runSoon = (): void => {
    clearTimeout(later);
    if (!isPlanned) setImmediate(run);
    isPlanned = true;
  };

  const next = (now: number): { worker: Worker; account: Account } | undefined => {
    let best: { worker: Worker; account: Account } | undefined;
    for (const worker of waiting) {
      const account = aged(accounts.get(worker)!, now);
      const isLighter =
        !best || account.used + account.extra < best.account.used + best.account.extra;
      if (isLighter) best = { worker, account };
    }
    return best;
  };

  const run = (): void => {
    isPlanned = false;
    const start = performance.now();
    for (let now = start; now - start < ROUND_MS; ) {
      const turn = next(now);
      if (!turn) return;
      const { worker, account } = turn;
      if (account.used + account.extra > MUCH_MS && restUntil > now + ROUND_MS) {
        later = setTimeout(runSoon, restUntil - now);
        return;
      }
      waiting.delete(worker);
      if (worker.step()) waiting.add(worker);
      const end = performance.now();
      const took = end - now;
      accounts.set(worker, { ...account, used: account.used + took });
      if (account.used + took > MUCH_MS) restUntil = Math.max(restUntil, end) + took * REST_FACTOR;
      now = end;
    }
    runSoon();
  };

  return {
    wake: worker => {
      if (!accounts.has(worker)) {
        accounts.set(worker, { used: 0, extra: NEWCOMER_MS, at: performance.now() });
      }
      waiting.add(worker);
      runSoon();
    },
  };
};
