import { DAY_MS } from '../../domain/base/time';

const midnight = (time: number): number => new Date(time).setHours(0, 0, 0, 0);

/** "Today", "Yesterday", or the date, by the viewer's own calendar. */
const dayHeading = (time: number, now: number): string => {
  // Rounded, since a day can have 23 or 25 hours.
  const days = Math.round((midnight(now) - midnight(time)) / DAY_MS);
  if (days <= 0) return 'Today';
  if (days === 1) return 'Yesterday';
  return new Date(time).toLocaleDateString(undefined, {
    weekday: 'long',
    day: 'numeric',
    month: 'short',
  });
};

/** Rows that follow each other under one heading. */
export const groupByDay = <R extends { ko: number }>(
  rows: readonly R[],
  now: number,
): { heading: string; rows: R[] }[] => {
  const days: { heading: string; rows: R[] }[] = [];
  for (const row of rows) {
    const heading = dayHeading(row.ko, now);
    const day = days.at(-1);
    if (day?.heading === heading) day.rows.push(row);
    else days.push({ heading, rows: [row] });
  }
  return days;
};
