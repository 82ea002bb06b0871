import { afterAnswers } from '../line/line';
import { withDeadline } from '../line/withDeadline';

/** After this time, a picture no longer holds up the others. */
const SLOW_MS = 8000;

/** Browsers open six connections to a server. Art uses two of them, so that a pick never waits for a free one. */
const lanes: Promise<unknown>[] = [Promise.resolve(), Promise.resolve()];
let taken = 0;

/** Loads decoration when its turn comes, and not while somebody is waiting for an answer. */
export const inTurn = <T>(load: () => Promise<T>): Promise<T> => {
  const lane = taken++ % lanes.length;
  const loading = lanes[lane]!.then(afterAnswers).then(load);
  lanes[lane] = withDeadline(loading, SLOW_MS).catch(() => {});
  return loading;
};
