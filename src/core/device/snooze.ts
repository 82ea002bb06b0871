import { DAY_MS } from '../../domain/base/time';
import { readNumber, writeText } from './deviceStorage';

export interface Snooze {
  until: number;
  count: number;
}

/** After being put off this many times, a prompt doesn't come back on this device. */
const MOST_SNOOZES = 3;

/** How often a prompt was put off on this device, and until when. */
export const createSnooze = (key: string, days: number) => {
  const read = (): Snooze => ({
    until: readNumber(`${key}_until`),
    count: readNumber(`${key}_snoozes`),
  });
  return {
    read,
    add: (now = Date.now()): Snooze => {
      const snooze = { until: now + days * DAY_MS, count: read().count + 1 };
      writeText(`${key}_until`, String(snooze.until));
      writeText(`${key}_snoozes`, String(snooze.count));
      return snooze;
    },
  };
};

export const isSnoozed = ({ until, count }: Snooze, now: number): boolean =>
  count >= MOST_SNOOZES || now < until;
