import type { PushPayload } from '../src/domain/alerts/pushPayload';
import { createQueue } from '../src/domain/base/createQueue';

type Task = (payload: PushPayload) => Promise<void>;

/** One alert after the other: two that arrive together would overwrite each other's line. */
export const inOrder = (task: Task): Task => {
  const inTurn = createQueue();
  return payload => inTurn(() => task(payload));
};
