import { MINUTE_MS } from '../domain/base/time';

export const BOARD_NUDGE_MS = 2 * MINUTE_MS;

let lastNudge = Number.NEGATIVE_INFINITY;

interface Options {
  fetch?: typeof globalThis.fetch;
  now?: number;
  /** Nudges no matter how recent the last time was. */
  force?: boolean;
}

/** Lets the server know that there are new results to rank. Answers whether it was told. */
export const nudgeBoardRebuild = ({
  fetch = globalThis.fetch,
  now = Date.now(),
  force = false,
}: Options = {}): boolean => {
  if (!fetch || (!force && now - lastNudge < BOARD_NUDGE_MS)) return false;
  lastNudge = now;
  try {
    // A failure doesn't matter: others have the board rebuilt, too.
    fetch('/api/board', { method: 'POST' }).catch(() => {});
  } catch {}
  return true;
};
