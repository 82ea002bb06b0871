/** Runs what is done to one thing in the order of the taps, whatever becomes of the ones before. */
export const createTurns = () => {
  const last = new Map<string, Promise<unknown>>();
  return <T>(thing: string, job: () => Promise<T>): Promise<T> => {
    const next = (last.get(thing) ?? Promise.resolve()).then(job);
    last.set(
      thing,
      next.catch(() => {}),
    );
    return next;
  };
};
