import { timeInMs } from './recentResults';
import type { ResultRow } from './results';

export const RESULT_FILTERS = [
  { id: 'all', label: 'All' },
  { id: 'correct', label: '✅ Right' },
  { id: 'wrong', label: '❌ Wrong' },
  { id: 'pending', label: '⏳ Waiting' },
] as const;
export type ResultFilter = (typeof RESULT_FILTERS)[number]['id'];

export const filterResults = (
  rows: readonly ResultRow[],
  filter: ResultFilter,
): readonly ResultRow[] => (filter === 'all' ? rows : rows.filter(row => row.status === filter));

/** Anything before 2000 is no date but an empty or broken time stamp. */
const FIRST_REAL_TIME = 946_000_000_000;

const DAY: Intl.DateTimeFormatOptions = { day: 'numeric', month: 'short', year: 'numeric' };

/** The day of a result in the viewer's language: of the kick-off when it is known, else of the lock. */
export const formatResultDate = (trovalo: string | null | undefined, ts: unknown): string => {
  const time = timeInMs(trovalo ? Date.parse(trovalo) : ts);
  return time > FIRST_REAL_TIME ? new Date(time).toLocaleDateString(undefined, DAY) : '';
};
