import { clamp } from '../base/clamp';
import { MINUTE_MS } from '../base/time';
import { matchTime } from './matchStates';

const SECOND_MS = 1000;

const HALF = 45;
const FULL = 90;
const BREAK = 15;
const LAST_MINUTE = 120;
/** When the feed stands still, its minute runs on by this many at most. */
const MAX_RUN_ON = 3;

/** How long ago something was: "5 min ago". */
export const timeAgo = (ts?: number | null, now = Date.now()): string => {
  if (!ts) return 'never';
  const minutes = Math.max(0, Math.round((now - ts) / MINUTE_MS));
  if (minutes < 1) return 'just now';
  if (minutes < 60) return `${minutes} min ago`;
  const hours = Math.round(minutes / 60);
  return hours < 48 ? `${hours} h ago` : `${Math.round(hours / 24)} days ago`;
};

export interface Countdown {
  ms: number;
  d: number;
  h: number;
  m: number;
  s: number;
}

/** What is left until a time (ms or a date text), or null when it has passed or isn't one. */
export const countdownParts = (
  target?: number | string | null,
  now = Date.now(),
): Countdown | null => {
  const ms = (typeof target === 'string' ? Date.parse(target) : (target ?? Number.NaN)) - now;
  if (!(ms > 0)) return null;
  const seconds = Math.floor(ms / SECOND_MS);
  return {
    ms,
    d: Math.floor(seconds / 86_400),
    h: Math.floor(seconds / 3600) % 24,
    m: Math.floor(seconds / 60) % 60,
    s: seconds % 60,
  };
};

/** The minute that a match should be in by the clock, or null before kick-off. */
export const estimatedMinute = (utcDate?: string, now = Date.now()): number | null => {
  const played = Math.floor((now - matchTime({ utcDate })) / MINUTE_MS);
  if (!(played >= 0)) return null;
  if (played <= HALF) return Math.max(1, played);
  return played <= HALF + BREAK ? HALF : Math.min(LAST_MINUTE, played - BREAK);
};

/**
 * The minute of a live match as people read it. `at` is when the feed's minute was last seen to change,
 * 0 when that is unknown.
 */
export const minuteText = (
  match: { status?: string; minute?: number | string; utcDate?: string },
  at: number,
  now = Date.now(),
): string => {
  if (match.status === 'PAUSED' || match.status === 'HALFTIME') return 'HT';
  const fed = Number(match.minute);
  if (fed > 0) {
    const since = at ? Math.floor((now - at) / MINUTE_MS) : 0;
    const shown = fed + clamp(since, 0, MAX_RUN_ON);
    return fed >= FULL ? `${FULL}+'` : `${shown}'`;
  }
  const estimate = estimatedMinute(match.utcDate, now);
  if (estimate === null) return '';
  return `~${estimate > FULL ? `${FULL}+` : estimate}'`;
};
