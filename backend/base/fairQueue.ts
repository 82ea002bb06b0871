/** For slow work beside the main thread, which somebody can ask for a thousand times. */
export interface FairQueue {
  /** `whose` says for whom the work is: the network address first, then whoever it is there. */
  take<T>(whose: readonly string[], work: () => Promise<T>): Promise<T>;
  /** How many pieces of work wait for exactly these. */
  waitingFor(whose: readonly string[]): number;
}

interface Waiting {
  /** The address, then the address with the person, and so on. */
  lanes: readonly string[];
  start(): void;
}

const lanesOf = (whose: readonly string[]): string[] =>
  whose.map((_, place) => JSON.stringify(whose.slice(0, place + 1)));

/**
 * Whoever had their last turn longest ago comes first, by address, and behind the same address by person: somebody who
 * asks again and again keeps nobody waiting.
 */
export const createFairQueue = (atOnce: number): FairQueue => {
  const waiting: Waiting[] = [];
  /** The number of each lane's latest turn. */
  const latest = new Map<string, number>();
  let turns = 0;
  let running = 0;

  const isBefore = (one: Waiting, other: Waiting): boolean => {
    for (const [place, lane] of one.lanes.entries()) {
      const difference = (latest.get(lane) ?? 0) - (latest.get(other.lanes[place] ?? '') ?? 0);
      if (difference) return difference < 0;
    }
    return false;
  };

  const startNext = (): void => {
    if (running >= atOnce) return;
    if (!waiting.length) {
      // Nobody has kept anybody waiting.
      latest.clear();
      return;
    }
    const next = waiting.reduce((best, one) => (isBefore(one, best) ? one : best));
    waiting.splice(waiting.indexOf(next), 1);
    turns += 1;
    for (const lane of next.lanes) latest.set(lane, turns);
    running += 1;
    next.start();
  };

  return {
    take: async (whose, work) => {
      await new Promise<void>(start => {
        waiting.push({ lanes: lanesOf(whose), start });
        startNext();
      });
      try {
        return await work();
      } finally {
        running -= 1;
        startNext();
      }
    },
    waitingFor: whose => {
      const lane = lanesOf(whose).at(-1);
      return waiting.filter(one => one.lanes.at(-1) === lane).length;
    },
  };
};
