import { roundTrip } from '../../domain/base/jsonTree';
import { sameJson } from '../../domain/base/sameJson';
import { isAway, whenConnected } from '../line/line';
import { isUnanswered } from '../line/noAnswer';
import { whileHere } from '../line/whileHere';
import type { DatabaseClient } from './databaseClient';

type Transact = DatabaseClient['transact'];

interface Change {
  from: unknown;
  to: unknown;
}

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
      let hasArrived = false;
      // Without a connection, the client would send it at some later point. With one, requests arrive in order.
      if (isAway()) await whenConnected();
      try {
        const answer = await db.transact(
          path,
          stored => {
            // The change did arrive; only the answer got lost. Sent once more, a new message would be refused.
            hasArrived = before !== undefined && sameJson(stored, before);
            if (hasArrived) return undefined;
            const next = update(stored);
            sent = next === undefined ? undefined : roundTrip(next);
            return next;
          },
          blind && before === undefined,
        );
        return hasArrived ? { committed: true, value: before } : answer;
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
      return await whileHere(answer);
    } catch (error) {
      if (!isUnanswered(error)) throw error;
      isGivenUp = true;
      answer.catch(() => {});
      if (change) void takeBack(path, change);
      throw error;
    }
  };

  return {
    ...db,
    transact,
    write: async (path, value, options) => {
      if (options?.plain) return whileHere(db.write(path, value));
      await transact(path, () => value, true);
    },
  };
};
