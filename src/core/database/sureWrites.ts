import { roundTrip } from '../../domain/base/jsonTree';
import { sameJson } from '../../domain/base/sameJson';
import { isAway, unlessLost, whenConnected } from '../line/line';
import { isUnanswered, NO_ANSWER, SAVE_TIMEOUT_MS } from '../line/noAnswer';
import { withDeadline } from '../line/withDeadline';
import type { DatabaseClient } from './databaseClient';

type Transact = DatabaseClient['transact'];

interface Change {
  from: unknown;
  to: unknown;
}

/** Only people who are still on the page where they pressed the button can be told of a failure. */
const pageShown = (): string | undefined => globalThis.location?.hash;

/**
 * The client as people need it: "saved" means stored, and "failed" means that it isn't and never will be. People who
 * have gone on to another page can't be told of a failure, so their changes wait until there is a connection.
 */
export const withSureWrites = (db: DatabaseClient): DatabaseClient => {
  /** Keeps trying, however often the connection breaks: each time, it is unclear whether the change arrived. */
  const insist: Transact = async (path, update, blind) => {
    let sent: unknown;
    for (;;) {
      const before = sent;
      // Without a connection, the client would send it at some later point. With one, requests arrive in order.
      if (isAway()) await whenConnected();
      try {
        return await db.transact(
          path,
          stored => {
            // The change did arrive; only the answer got lost.
            if (before !== undefined && sameJson(stored, before)) return stored;
            const next = update(stored);
            sent = next === undefined ? undefined : roundTrip(next);
            return next;
          },
          blind,
        );
      } catch (error) {
        if (!isUnanswered(error)) throw error;
      }
    }
  };

  /** Changes that are being undone, by place. */
  const lost = new Map<string, Change>();

  /** Undoes a change that may be stored, or may still arrive. */
  const takeBack = async (path: string, { from, to }: Change): Promise<void> => {
    const earlier = lost.get(path);
    // If it was made on top of another lost change, this goes back to what was there before both.
    const change = { from: earlier && sameJson(from, earlier.to) ? earlier.from : from, to };
    lost.set(path, change);
    await insist(path, stored => (sameJson(stored, to) ? change.from : stored)).catch(() => {});
    if (lost.get(path) === change) lost.delete(path);
  };

  const transact: Transact = async (path, update, blind) => {
    const page = pageShown();
    let isGivenUp = false;
    let change: Change | undefined;
    const answer = insist(
      path,
      stored => {
        const next = isGivenUp ? undefined : update(stored);
        if (next !== undefined) change = { from: stored, to: roundTrip(next) };
        return next;
      },
      blind,
    );
    try {
      return await unlessLost(withDeadline(answer, SAVE_TIMEOUT_MS, NO_ANSWER));
    } catch (error) {
      if (!isUnanswered(error)) throw error;
      if (pageShown() !== page) return answer;
      isGivenUp = true;
      answer.catch(() => {});
      if (change) void takeBack(path, change);
      throw error;
    }
  };

  return {
    ...db,
    transact,
    write: async (path, value) => {
      await transact(path, () => value, true);
    },
  };
};
