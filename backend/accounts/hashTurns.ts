/** Hashing passwords is slow on purpose. This decides whose turn it is. */
interface HashTurns {
  /** Runs the work when its turn comes; throws `TooBusy` when too much waits for the same person already. */
  take<T>(whose: string, work: () => Promise<T>): Promise<T>;
}

export class TooBusy extends Error {}

/** Node has four threads for slow work, and the disk needs the others. */
const AT_ONCE = 2;
const MOST_WAITING = 200;

export const createHashTurns = (): HashTurns => {
  const waiting: { whose: string; start(): void }[] = [];
  /** The number of each person's latest turn. */
  const latest = new Map<string, number>();
  let turns = 0;
  let running = 0;

  /** The person whose last turn was longest ago comes first: somebody who asks again and again keeps nobody waiting. */
  const startNext = (): void => {
    if (running >= AT_ONCE || !waiting.length) return;
    const turnOf = ({ whose }: { whose: string }): number => latest.get(whose) ?? 0;
    const next = waiting.reduce((best, one) => (turnOf(one) < turnOf(best) ? one : best));
    waiting.splice(waiting.indexOf(next), 1);
    latest.set(next.whose, ++turns);
    running += 1;
    next.start();
  };

  return {
    take: async (whose, work) => {
      if (waiting.filter(one => one.whose === whose).length >= MOST_WAITING) throw new TooBusy();
      await new Promise<void>(start => {
        waiting.push({ whose, start });
        startNext();
      });
      try {
        return await work();
      } finally {
        running -= 1;
        startNext();
      }
    },
  };
};
