import { createHash } from 'node:crypto';
import { MINUTE_MS } from '../../src/domain/base/time';

/** Whoever has found a line again presses again. */
const KEPT_MS = 10 * MINUTE_MS;
/** Of the same person, or address where nobody is signed in. Then their oldest are forgotten, and nobody else's. */
const MOST = 1000;
/** Of all together, so that nobody can fill the memory with them. */
const MOST_IN_ALL = 50_000;

/**
 * When an answer gets lost, browsers and people repeat their request, although it may have arrived. The second one gets
 * the answer to the first, and nothing is done twice. A key is as hard to guess as a token.
 */
export const createAnswerOnce = () => {
  /** The oldest first. */
  const answers = new Map<string, { answer: Promise<Response>; until: number; whose: string }>();
  /** The names of each one's answers, the oldest first. */
  const own = new Map<string, Set<string>>();

  const forget = (name: string): void => {
    const { whose = '' } = answers.get(name) ?? {};
    answers.delete(name);
    own.get(whose)?.delete(name);
    if (!own.get(whose)?.size) own.delete(whose);
  };

  const forgetOld = (): void => {
    for (const [name, { until }] of answers) {
      if (until > Date.now() && answers.size <= MOST_IN_ALL) return;
      forget(name);
    }
  };

  const remember = (name: string, answer: Promise<Response>, whose: string): void => {
    const names = own.get(whose) ?? new Set();
    own.set(whose, names.add(name));
    answers.set(name, { answer, until: Date.now() + KEPT_MS, whose });
    answer.catch(() => forget(name));
    const [oldest = ''] = names;
    if (names.size > MOST) forget(oldest);
    forgetOld();
  };

  return async (key: string, whose: string, answer: () => Promise<Response>): Promise<Response> => {
    const name = createHash('sha256').update(key).digest('base64');
    let known = answers.get(name)?.answer;
    if (!known) {
      known = answer();
      remember(name, known, whose);
    }
    return (await known).clone();
  };
};
