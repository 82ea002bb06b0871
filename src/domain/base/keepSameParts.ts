import { isRecord } from './isRecord';
import { sameJson } from './sameJson';

/**
 * A record that has arrived again, in which each part that says the same is still the same object: whoever watches
 * one part has nothing to do when another one changes.
 */
export const keepSameParts = <T>(before: T, now: T): T => {
  if (sameJson(before, now)) return before;
  if (!isRecord(before) || !isRecord(now)) return now;
  const parts = Object.entries(now).map(([name, part]) => [
    name,
    keepSameParts(before[name], part),
  ]);
  return Object.fromEntries(parts) as T;
};
