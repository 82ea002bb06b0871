/** What a write that got no answer in time fails with. The client sends it again, so it may arrive all the same. */
export const NO_ANSWER = 'The database did not answer. Check your connection and try again.';

export const isUnanswered = (error: unknown): boolean =>
  error instanceof Error && error.message === NO_ANSWER;
