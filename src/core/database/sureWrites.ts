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

/** A failure can be told only to whoever is still on the page on which they pressed. */
const pageShown = (): string | undefined => globalThis.location?.hash;

/**
 * The client as people need it: what is saved is stored, and what fails is not, and never will be. Whoever has gone on
 * to another page can't be told of a failure, so for them a change waits until there is a line.
 */
export const withSureWrites = (db: DatabaseClient): DatabaseClient => {
  /** Through any number of broken lines: each leaves open what has become of the change. */
  const insist: Transact = async (path, update, blind) => {
    let sent: unknown;
    for (;;) {
      const before = sent;
      // What the client is given without a line is out of our hands. With one, whatever is asked next comes after it.
      if (isAway()) await whenConnected();
      try {
        return await db.transact(
          path,
          stored => {
            // It has arrived: only its answer got lost.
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

  /** Changes that are being taken back, by place. */
  const lost = new Map<string, Change>();

  /** It may be there, or still get through. */
  const takeBack = async (path: string, { from, to }: Change): Promise<void> => {
    const earlier = lost.get(path);
    // One that was made on top of another lost one leads back to what stood there before both.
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
