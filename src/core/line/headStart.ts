import { isYounger } from '../../domain/base/time';

/** For how long an early answer waits for whoever needs it, ms. */
const KEPT_MS = 5000;

/**
 * A question that can be asked before the page is there that needs the answer. The first who asks then takes it;
 * whoever asks later wants to know anew.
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
