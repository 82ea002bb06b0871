import { isYounger } from '../../domain/base/time';

/** For how long an early answer is kept for whoever needs it, ms. */
const KEPT_MS = 5000;

/**
 * A request that can be sent before the page that needs the answer has opened. The first caller then gets that
 * answer; for later ones, a new request is sent.
 */
export const withHeadStart = <T>(ask: () => Promise<T>) => {
  let early: { answer: Promise<T>; at: number } | undefined;
  const take = (): Promise<T> | undefined => {
    const begun = early;
    early = undefined;
    return begun && isYounger(begun.at, KEPT_MS, Date.now()) ? begun.answer : undefined;
  };
  return {
    askAhead: (): void => {
      early = { answer: take() ?? ask(), at: Date.now() };
      early.answer.catch(() => {});
    },
    ask: (): Promise<T> => take() ?? ask(),
  };
};
