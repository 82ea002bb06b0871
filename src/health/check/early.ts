import type { CheckAnswer, CheckContext, SystemCheckDef } from './check';

type Ask<T> = (ctx: CheckContext) => Promise<T>;

/**
 * A question that disturbs nobody may leave before its check's turn comes: on a slow line the answer is there by then.
 * What failed early is asked again, since the line may have been away for a moment.
 */
export const early = <T>(ask: Ask<T>) => {
  const asked = new WeakMap<CheckContext, Promise<T>>();
  return {
    askEarly: (ctx: CheckContext): void => {
      const answer = ask(ctx);
      answer.catch(() => {});
      asked.set(ctx, answer);
    },
    /** Taken once: who tries again asks again. */
    answerFor: (ctx: CheckContext, isFinal = false): Promise<T> => {
      const answer = asked.get(ctx);
      asked.delete(ctx);
      if (!answer) return ask(ctx);
      return isFinal ? answer : answer.catch(() => ask(ctx));
    },
  };
};

type Asking = Pick<SystemCheckDef, 'run' | 'askEarly'>;

/** For a check that does nothing but ask. */
export const asking = (ask: Ask<CheckAnswer>): Asking => {
  const { askEarly, answerFor } = early(ask);
  return { askEarly, run: ctx => answerFor(ctx) };
};

/** The same for addresses outside, where a second question only takes time. */
export const askingOutside = (ask: Ask<CheckAnswer>): Asking => {
  const { askEarly, answerFor } = early(ask);
  return { askEarly, run: ctx => answerFor(ctx, true) };
};
