import type { OnError, Stop } from '../../domain/base/dbAdapter';
import { MINUTE_MS } from '../../domain/base/time';

export const KEEPALIVE_TRIES = 6;
const FIRST_DELAY_MS = 2000;
const LONGEST_DELAY_MS = MINUTE_MS;

/** Starts a listener and returns the way to end it. */
export type Attach = (arrived: () => void, cancelled: OnError) => Stop;

type Timer = ReturnType<typeof setTimeout>;

export interface Timers {
  set(run: () => void, ms: number): Timer;
  clear(timer?: Timer): void;
}

const PAGE_TIMERS: Timers = {
  set: (run, ms) => setTimeout(run, ms),
  clear: timer => clearTimeout(timer),
};

/**
 * Attaches a listener again after the database has cancelled it, with growing pauses. `onError` is told
 * of a run of failures once; a value that arrives ends the run.
 */
export const keepAlive = (
  attach: Attach,
  onError?: OnError,
  timers: Timers = PAGE_TIMERS,
): Stop => {
  let detach: Stop | undefined;
  let timer: Timer | undefined;
  let stopped = false;
  let reported = false;
  let tries = 0;

  const letGo = (): void => {
    const end = detach;
    detach = undefined;
    try {
      end?.();
    } catch {}
  };

  const arrived = (): void => {
    tries = 0;
    reported = false;
  };

  const cancelled = (error: unknown): void => {
    letGo();
    if (stopped) return;
    if (!reported) {
      reported = true;
      try {
        onError?.(error);
      } catch {}
    }
    // `onError` may have ended the watch.
    if (stopped || tries >= KEEPALIVE_TRIES) return;
    timer = timers.set(start, Math.min(LONGEST_DELAY_MS, FIRST_DELAY_MS * 2 ** tries));
    tries += 1;
  };

  const start = (): void => {
    if (!stopped) detach = attach(arrived, cancelled);
  };

  start();
  return () => {
    stopped = true;
    timers.clear(timer);
    letGo();
  };
};
