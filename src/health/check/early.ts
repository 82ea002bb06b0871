import type { CheckAnswer, CheckContext, SystemCheckDef } from './check';

type Ask<T> = (ctx: CheckContext) => Promise<T>;

/**
 * A harmless request may be sent before its check's turn comes: on a slow connection, the answer is there by then.
 * If it failed early, it is sent again, since the connection may have been gone for a moment.
 */
export const early = <T>(ask: Ask<T>) => {
  const asked = new WeakMap<CheckContext, Promise<T>>();
  return {
    askEarly: (ctx: CheckContext): void => {
      const answer = ask(ctx);
      answer.catch(() => {});
      asked.set(ctx, answer);
    },
    /** The early answer is used once: a second try sends a new request. */
    answerFor: (ctx: CheckContext, isFinal = false): Promise<T> => {
      const answer = asked.get(ctx);
      asked.delete(ctx);
      if (!answer) return ask(ctx);
      return isFinal ? answer : answer.catch(() => ask(ctx));
    },
  };
};

type Asking = Pick<SystemCheckDef, 'run' | 'askEarly'>;

/** For a check that consists of one request. */
export const asking = (ask: Ask<CheckAnswer>): Asking => {
  const { askEarly, answerFor } = early(ask);
  return { askEarly, run: ctx => answerFor(ctx) };
};

/** The same for outside addresses, where a second request would only take time. */
export const askingOutside = (ask: Ask<CheckAnswer>): Asking => {
  const { askEarly, answerFor } = early(ask);
  return { askEarly, run: ctx => answerFor(ctx, true) };
};
