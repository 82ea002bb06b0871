import { withDeadline } from '../line/withDeadline';

/**
 * All tabs share one secure sign-in. The tab that ends it takes a lock, and a new sign-in waits for that;
 * otherwise the new one could be ended instead.
 */

const LOCK = 'trovalo-session';
/** The sign-in clients in other tabs check about once a second, and clean up after a sign-in that has ended. */
const CLEARED_MS = 1200;
/** Ending takes up to 4 s; nobody waits for a tab that is frozen in the middle of it. */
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

/** Settles once no tab is ending the sign-in any more. Never rejects. */
export const sessionIsFree = (): Promise<void> =>
  withDeadline(
    takeTurn(async () => {}),
    LONGEST_WAIT_MS,
  ).catch(() => {});
