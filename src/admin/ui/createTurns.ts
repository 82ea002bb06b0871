/** Runs the changes to one thing one after another, in the order of the taps, even if one of them fails. */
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
