import { inOrder, type Ledger, type Payer, spend } from './ledger';

/** Somebody whose work comes in pieces. */
export interface Worker {
  /** For whom it works. */
  payer(): Payer;
  /** Does one piece; false when there is nothing to do for now. */
  step(): boolean;
}

export interface Turns {
  /** Gives the worker turns until it has nothing to do. */
  wake(worker: Worker): void;
}

/** After this time, everything else that the server does gets its chance. */
const ROUND_MS = 5;

/** Whoever has used the least time lately comes first: nobody waits long behind somebody who asks for much. */
export const createTurns = (): Turns => {
  const waiting = new Set<Worker>();
  let isPlanned = false;

  const runSoon = (): void => {
    if (!isPlanned) setImmediate(run);
    isPlanned = true;
  };

  const run = (): void => {
    isPlanned = false;
    let now = performance.now();
    const end = now + ROUND_MS;
    const line = [...waiting].map(worker => ({ worker, payer: worker.payer() }));
    for (const { worker, payer } of line.sort((a, b) => inOrder(a.payer, b.payer))) {
      waiting.delete(worker);
      if (worker.step()) waiting.add(worker);
      const start = now;
      now = performance.now();
      spend(payer, now - start);
      if (now > end) break;
    }
    if (waiting.size) runSoon();
  };

  return {
    wake: worker => {
      waiting.add(worker);
      runSoon();
    },
  };
};

/** Does something for a device when its turn comes: hundreds of requests can arrive at the same moment. */
export type InTurn = <T>(address: string, work: () => T | Promise<T>) => Promise<T>;

export const createInTurn =
  (turns: Turns, ledger: Ledger): InTurn =>
  (address, work) => {
    const payer = ledger.join(address);
    return new Promise((done, failed) =>
      turns.wake({
        payer: () => payer,
        step: () => {
          ledger.leave(payer);
          try {
            done(work());
          } catch (error) {
            failed(error);
          }
          return false;
        },
      }),
    );
  };
