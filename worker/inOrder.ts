import type { PushPayload } from '../src/domain/alerts/pushPayload';

type Task = (payload: PushPayload) => Promise<void>;

/** One alert after the other: two that arrive together would overwrite each other's line. */
export const inOrder = (task: Task): Task => {
  let last = Promise.resolve();
  return payload => {
    const run = last.then(() => task(payload));
    last = run.catch(() => {});
    return run;
  };
};
