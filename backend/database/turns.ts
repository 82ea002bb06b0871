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
  /** To be called when somebody has connected: others may stand behind them at the door. */
  knock(): void;
}

/** After this time, everything else that the server does gets its chance. */
const ROUND_MS = 5;

/**
 * The system lets in one connection before each round, however long a round takes. So the next one waits while people
 * come in, but not for more than this many, nor longer than this.
 */
const LET_IN = 10;
const DOOR_MS = 15;

/** Whoever has used the least time lately comes first: nobody waits long behind somebody who asks for much. */
export const createTurns = (): Turns => {
  const waiting = new Set<Worker>();
  let isPlanned = false;
  let hasKnocked = false;
  /** Since the last round. */
  let letIn = 0;
  let doorSince = 0;

  const runSoon = (): void => {
    if (!isPlanned) setImmediate(run);
    isPlanned = true;
  };

  const run = (): void => {
    isPlanned = false;
    let now = performance.now();
    if (!letIn) doorSince = now;
    if (hasKnocked && letIn < LET_IN && now < doorSince + DOOR_MS) {
      hasKnocked = false;
      letIn += 1;
      runSoon();
      return;
    }
    letIn = 0;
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
    knock: () => {
      hasKnocked = true;
    },
  };
};

/**
 * Does something for a device, or for the person who uses it, when their turn comes: hundreds of requests can arrive at
 * the same moment.
 */
export type InTurn = <T>(address: string, work: () => T | Promise<T>, name?: string) => Promise<T>;

export const createInTurn =
  (turns: Turns, ledger: Ledger): InTurn =>
  (address, work, name) => {
    const payer = ledger.join(address, name);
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
