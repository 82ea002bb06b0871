import { withDeadline } from '../../core/line/withDeadline';
import type { CheckAnswer, CheckContext, CheckResult, SystemCheckDef } from './check';
import { fullDiskFix } from './fullDisk';

const TIMEOUT_MS = 20_000;
/** Without a connection, nobody waits long for an answer. */
const BRIEF_MS = 1500;
/** Nor once a check got no answer despite a connection: the limit is then this many answer times, or `SHORT_MS`. */
const ANSWERS = 10;
const SHORT_MS = 4000;
const LOOK_AGAIN_MS = 1000;
/** After this much work without a pause, the page gets a chance to draw. */
const BUSY_MS = 12;
const MAX_REASON = 140;
const TOO_LATE = 'no answer in time';
/** How the check's own time limit is worded, and the database's. */
const LATE = /no answer in time|did not answer/i;
/** How browsers, the database and the sign-in word a request that never got out. */
const NO_WAY_OUT =
  /failed to fetch|networkerror|network-request-failed|load failed|imported module|is offline/i;

export const SLOW_CONNECTION_FIX =
  'Your connection looks slow, so the database did not answer in time. This is NOT a rules problem. Move to Wi-Fi or a stronger signal (end any call) and press Run again.';

const UNANSWERED: CheckAnswer = {
  status: 'fail',
  detail: `${TOO_LATE} (slow connection?)`,
  fix: SLOW_CONNECTION_FIX,
};

/** It has no advice of its own: that is given once, for all of them. */
export const NO_CONNECTION: CheckAnswer = { status: 'fail', detail: 'no connection', fix: '' };

interface RunOptions {
  timeoutMs?: number;
  onStart?(check: SystemCheckDef): void;
  onResult?(result: CheckResult, done: number, total: number): void;
  /** Whether the app's server can be reached at all. */
  hasLine?(): Promise<boolean>;
  /** Called when there turns out to be no connection, and when it is back. */
  onLine?(isLost: boolean): void;
}

/** The answer, or an error after `ms`. What is too late still runs on, but its answer is ignored. */
export const withCheckTimeout = <T>(answer: T | Promise<T>, ms: number): Promise<T> =>
  withDeadline(Promise.resolve(answer), ms, TOO_LATE);

/** An error in its own words: its code, or else its message. */
export const reasonOf = (error: unknown, most = MAX_REASON): string => {
  const { code, message } = (error ?? {}) as { code?: unknown; message?: unknown };
  return String(code || message || error).slice(0, most);
};

const resultOf = (
  { id, group, label, fix = '' }: SystemCheckDef,
  answer: CheckAnswer,
): CheckResult => ({
  id,
  group,
  label,
  status: answer.status,
  detail: answer.detail ?? '',
  fix: answer.status === 'fail' || answer.status === 'warn' ? (answer.fix ?? fix) : '',
});

const createBreather = () => {
  let since = performance.now();
  return async (): Promise<void> => {
    if (performance.now() - since < BUSY_MS) return;
    await new Promise(resolve => setTimeout(resolve));
    since = performance.now();
  };
};

/**
 * Runs the checks one after another. If something goes wrong in one, that is its verdict, and the next one follows.
 * Those that lacked a connection get another turn at the end, if there is one by then.
 */
export const runChecks = async (
  checks: readonly SystemCheckDef[],
  ctx: CheckContext,
  options: RunOptions = {},
): Promise<CheckResult[]> => {
  const { timeoutMs = TIMEOUT_MS, onStart, onResult, hasLine = async () => true, onLine } = options;
  const breathe = createBreather();
  const results: CheckResult[] = [];
  let isLost = false;
  let isOver = false;
  let limit = timeoutMs;
  let answerMs = 0;

  const setLost = (lost: boolean): void => {
    isLost = lost;
    limit = lost ? Math.min(BRIEF_MS, timeoutMs) : timeoutMs;
    onLine?.(lost);
  };
  const awaitLine = async (): Promise<void> => {
    while (!isOver && !(await hasLine())) {
      await new Promise(resolve => setTimeout(resolve, LOOK_AGAIN_MS));
    }
    if (!isOver) setLost(false);
  };
  const lookForLine = async (): Promise<void> => {
    if (isLost) return;
    const asked = performance.now();
    const isThere = await hasLine();
    answerMs = performance.now() - asked;
    if (isThere) return;
    setLost(true);
    void awaitLine();
  };

  const tryOnce = async (check: SystemCheckDef): Promise<CheckAnswer> => {
    const answer = await withCheckTimeout<CheckAnswer | undefined>(
      (async () => check.run(ctx))(),
      limit,
    );
    return answer?.status ? answer : { status: 'fail', detail: 'The check gave no answer.' };
  };

  const answerOf = async (check: SystemCheckDef, isSecondTry = false): Promise<CheckAnswer> => {
    if (check.when && !check.when(ctx)) {
      return { status: 'skip', detail: check.skipWhy || 'Not for your role.' };
    }
    try {
      return await tryOnce(check);
    } catch (error) {
      const reason = `${reasonOf(error)} ${(error as Error | null)?.message}`;
      const isLate = LATE.test(reason);
      const isUnanswered = isLate || NO_WAY_OUT.test(reason);
      if (isUnanswered) await lookForLine();
      if (isUnanswered && isLost) return NO_CONNECTION;
      if (!isLate) return { status: 'fail', detail: reasonOf(error), fix: fullDiskFix(reason) };
      if (!isSecondTry) return answerOf(check, true);
      limit = Math.min(Math.max(SHORT_MS, ANSWERS * answerMs), timeoutMs);
      return UNANSWERED;
    }
  };

  const tryCheck = async (check: SystemCheckDef, at: number): Promise<void> => {
    onStart?.(check);
    const result = resultOf(check, await answerOf(check));
    results[at] = result;
    onResult?.(result, results.length, checks.length);
    await breathe();
  };

  await lookForLine();
  for (const [at, check] of checks.entries()) await tryCheck(check, at);
  for (const [at, check] of checks.entries()) {
    if (!isLost && results[at]!.detail === NO_CONNECTION.detail) await tryCheck(check, at);
  }
  isOver = true;
  return results;
};
