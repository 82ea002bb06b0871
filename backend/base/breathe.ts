import { setImmediate } from 'node:timers/promises';
import { createQueue } from '../../src/domain/base/createQueue';

/** Nobody else has to wait longer than this. */
const TURN_MS = 8;

/**
 * For long work on the one thread: awaited before each small piece, it lets requests in between. Jobs that work at
 * the same time wait in one line, each until the one before has done its piece.
 */
export const createLine = (): (() => Promise<void>) => {
  let since = 0;
  const inTurn = createQueue();

  const pauseWhenDue = async (): Promise<void> => {
    if (performance.now() - since < TURN_MS) return;
    await setImmediate();
    since = performance.now();
  };

  return () => inTurn(pauseWhenDue);
};

/** The line of all jobs. */
export const breathe = createLine();
