import { createHash } from 'node:crypto';
import { MINUTE_MS } from '../../src/domain/base/time';

const KEPT_MS = 2 * MINUTE_MS;
/** Then the oldest are forgotten, so that nobody can fill the memory with them. */
const MOST = 5000;

/**
 * When a line breaks, browsers repeat a request without asking the page, although it may have arrived. The second one
 * gets the answer to the first, and nothing is done twice.
 */
export const createAnswerOnce = () => {
  const answers = new Map<string, Promise<Response>>();
  /** `names` tell this request from all others. */
  return async (names: readonly unknown[], answer: () => Promise<Response>): Promise<Response> => {
    const key = createHash('sha256').update(JSON.stringify(names)).digest('base64');
    let known = answers.get(key);
    if (!known) {
      known = answer();
      answers.set(key, known);
      const forget = (): unknown => answers.delete(key);
      known.then(() => setTimeout(forget, KEPT_MS).unref(), forget);
      const [oldest] = answers.keys();
      if (answers.size > MOST) answers.delete(oldest!);
    }
    return (await known).clone();
  };
};
