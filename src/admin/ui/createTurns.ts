import { createQueue } from '../../domain/base/createQueue';

/** Runs the changes to one thing one after another, in the order of the taps, even if one of them fails. */
export const createTurns = () => {
  const queues = new Map<string, ReturnType<typeof createQueue>>();
  return <T>(thing: string, job: () => Promise<T>): Promise<T> => {
    const inTurn = queues.get(thing) ?? createQueue();
    queues.set(thing, inTurn);
    return inTurn(job);
  };
};
