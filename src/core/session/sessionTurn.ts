import { withDeadline } from '../line/withDeadline';

/**
 * All tabs share one secure sign-in. The tab that ends it does so in its turn, and a new sign-in waits for
 * that, or the end would hit the new one.
 */

const LOCK = 'trovalo-session';
/** The sign-in clients of the other tabs look about once a second, and clear away after the one that has ended. */
const CLEARED_MS = 1200;
/** Ending takes up to 4 s; a tab that was frozen meanwhile is not waited for. */
const LONGEST_WAIT_MS = 6000;

const takeTurn = async (run: () => Promise<void>): Promise<void> => {
  if (globalThis.navigator?.locks) await navigator.locks.request(LOCK, run);
  else await run();
};

export const endInTurn = (end: () => Promise<void>): Promise<void> =>
  takeTurn(async () => {
    await end();
    await new Promise(resolve => setTimeout(resolve, CLEARED_MS));
  });

/** Settles when no tab is ending the sign-in any more. Never rejects. */
export const sessionIsFree = (): Promise<void> =>
  withDeadline(
    takeTurn(async () => {}),
    LONGEST_WAIT_MS,
  ).catch(() => {});
