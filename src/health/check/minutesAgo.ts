import { MINUTE_MS } from '../../domain/base/time';

const HOUR = 60;
/** From here on, hours are precise enough. */
const MANY_MINUTES = 90;

/** How long ago a time was; `time` is a moment in ms, not an age. */
export const minutesAgo = (time: number, now = Date.now()): string => {
  const minutes = Math.round((now - time) / MINUTE_MS);
  return minutes < MANY_MINUTES ? `${minutes} min ago` : `${Math.round(minutes / HOUR)} h ago`;
};
