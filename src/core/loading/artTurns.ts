import { afterAnswers } from '../line/line';
import { withDeadline } from '../line/withDeadline';

/** After so long a picture no longer holds up the others. */
const SLOW_MS = 8000;

/** Browsers keep six lines to a server. Art takes two of them, so that a pick never waits for a free one. */
const lanes: Promise<unknown>[] = [Promise.resolve(), Promise.resolve()];
let taken = 0;

/** Loads what only looks good when its turn has come, and not while somebody waits for an answer. */
export const inTurn = <T>(load: () => Promise<T>): Promise<T> => {
  const lane = taken++ % lanes.length;
  const loading = lanes[lane]!.then(afterAnswers).then(load);
  lanes[lane] = withDeadline(loading, SLOW_MS).catch(() => {});
  return loading;
};
