import { createHash } from 'node:crypto';
import { MINUTE_MS } from '../../src/domain/base/time';

/** Whoever has found a line again presses again. */
const KEPT_MS = 10 * MINUTE_MS;
/** Then the oldest are forgotten, so that nobody can fill the memory with them. */
const MOST = 5000;

/**
 * When an answer gets lost, browsers and people repeat their request, although it may have arrived. The second one gets
 * the answer to the first, and nothing is done twice. A key is as hard to guess as a token.
 */
export const createAnswerOnce = () => {
  /** The oldest first. */
  const answers = new Map<string, { answer: Promise<Response>; until: number }>();

  const forgetOld = (): void => {
    for (const [key, { until }] of answers) {
      if (until > Date.now() && answers.size <= MOST) return;
      answers.delete(key);
    }
  };

  return async (key: string, answer: () => Promise<Response>): Promise<Response> => {
    const name = createHash('sha256').update(key).digest('base64');
    let known = answers.get(name)?.answer;
    if (!known) {
      known = answer();
      answers.set(name, { answer: known, until: Date.now() + KEPT_MS });
      known.catch(() => answers.delete(name));
      forgetOld();
    }
    return (await known).clone();
  };
};
