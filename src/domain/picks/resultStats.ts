/*
 * Counts what a list of result rows amounts to: totals, accuracy, points and runs. Both
 * computeResultStats and streakRuns start from settledRows, so fan picks and pending ones touch
 * neither the record nor a streak. The former sorts for itself, while the latter trusts the caller
 * to pass rows newest first.
 */
import type { UserRecord } from '../people/user';
import { bonusPoints, roundPoints } from './points';
import { percent, rightRun } from './predictionStats';
import type { ResultRow } from './results';

export interface ResultStats {
  total: number;
  settled: number;
  right: number;
  wrong: number;
  pending: number;
  teamOnly: number;
  accuracy: number | null;
  best: number;
  matchPP: number;
  bonus: number;
  pts: number;
}

/** The rows that make up the record: right or wrong, and no fan picks. */
export const settledRows = (rows: readonly ResultRow[]): ResultRow[] =>
  rows.filter(row => !row.fan && row.status !== 'pending');

const longestRun = (rows: readonly ResultRow[]): number => {
  let best = 0;
  let run = 0;
  for (const row of rows) {
    run = row.status === 'correct' ? run + 1 : 0;
    best = Math.max(best, run);
  }
  return best;
};

export const computeResultStats = (
  rows: readonly ResultRow[],
  user: UserRecord | null | undefined,
): ResultStats => {
  // The filter returns a new array, so the sort by lock time further down leaves the caller's rows
  // in their order.
  const settled = settledRows(rows);
  const right = settled.filter(row => row.status === 'correct');
  const matchPP = roundPoints(right.reduce((sum, row) => sum + row.pp, 0));
  const bonus = bonusPoints(user);
  return {
    total: rows.length,
    settled: settled.length,
    right: right.length,
    wrong: settled.length - right.length,
    pending: rows.filter(row => row.status === 'pending').length,
    teamOnly: rows.filter(row => row.fan).length,
    accuracy: percent(right.length, settled.length),
    best: longestRun(settled.sort((a, b) => a.ts - b.ts)),
    matchPP,
    bonus,
    pts: roundPoints(matchPP + bonus),
  };
};

/** The runs that the newest results form, newest first. */
export const streakRuns = (
  rows: readonly ResultRow[],
): { run: number; wrongRun: number; endedRun: number } => {
  // For wrong, right, right, right, wrong the first right sits at index 1, so wrongRun is 1 and
  // endedRun counts the 3 right ones behind it. Without a right result wrongRun is the whole
  // length.
  const statuses = settledRows(rows).map(row => row.status);
  const run = rightRun(statuses);
  const firstRight = statuses.indexOf('correct');
  const wrongRun = firstRight < 0 ? statuses.length : firstRight;
  return { run, wrongRun, endedRun: wrongRun > 0 ? rightRun(statuses.slice(wrongRun)) : 0 };
};
