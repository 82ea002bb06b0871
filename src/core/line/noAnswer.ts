/** The error when no answer came in time. `sureWrites` sees to it that such a change isn't stored later. */
export const NO_ANSWER = 'The database did not answer. Check your connection and try again.';

/** The client's error for a write that was under way when the line broke: it may or may not be stored. */
const BROKEN = 'disconnect';

export const isUnanswered = (error: unknown): boolean =>
  error instanceof Error && (error.message === NO_ANSWER || error.message === BROKEN);

/** Longest wait for a read: as long as for a call to the app's server. */
export const READ_TIMEOUT_MS = 12_000;
/** The same for a write, which may have to wait for others. */
export const SAVE_TIMEOUT_MS = 20_000;
