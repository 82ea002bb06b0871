import { setImmediate } from 'node:timers/promises';

/** Longer than this nobody else has to wait. */
const TURN_MS = 8;

/**
 * For long work on the one thread: awaited before each small piece, it lets requests in between. Whoever
 * works at the same time stands in one line, and is let on when the piece of the one before is done.
 */
export const createLine = (): (() => Promise<void>) => {
  let since = 0;
  let line: Promise<void> = Promise.resolve();

  const pauseWhenDue = async (): Promise<void> => {
    if (performance.now() - since < TURN_MS) return;
    await setImmediate();
    since = performance.now();
  };

  return () => {
    line = line.then(pauseWhenDue);
    return line;
  };
};

/** The line of all jobs. */
export const breathe = createLine();
