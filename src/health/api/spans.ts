import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../domain/base/time';

/** How long something has lasted. */
export const spanText = (ms: number): string => {
  if (ms < HOUR_MS) return `${Math.max(1, Math.round(ms / MINUTE_MS))} min`;
  if (ms < 2 * DAY_MS) return `${Math.round(ms / HOUR_MS)} h`;
  return `${Math.round(ms / DAY_MS)} days`;
};

/** When a live feed was last looked at. */
export const feedCheckAgo = (ts: number, now: number): string => {
  const minutes = Math.max(0, Math.round((now - ts) / MINUTE_MS));
  if (minutes < 90) return `${minutes} min ago`;
  const ms = minutes * MINUTE_MS;
  return ms < 2 * DAY_MS
    ? `${Math.round(ms / HOUR_MS)} h ago`
    : `${Math.round(ms / DAY_MS)} days ago`;
};
