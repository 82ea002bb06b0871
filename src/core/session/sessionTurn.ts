import { withDeadline } from '../line/withDeadline';

/**
 * All tabs share one secure sign-in. The tab that ends it does so in its turn, and a new sign-in waits for
 * that, or the end would hit the new one.
 */

const LOCK = 'trovalo-session';
/** Ending takes up to 3 s; a tab that was frozen meanwhile is not waited for. */
const LONGEST_WAIT_MS = 5000;

export const inSessionTurn = async (run: () => Promise<void>): Promise<void> => {
  if (globalThis.navigator?.locks) await navigator.locks.request(LOCK, run);
  else await run();
};

/** Settles when no tab is ending the sign-in any more. Never rejects. */
export const sessionIsFree = (): Promise<void> =>
  withDeadline(
    inSessionTurn(async () => {}),
    LONGEST_WAIT_MS,
  ).catch(() => {});
