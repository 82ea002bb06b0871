import type { PredictionRecord, UserRecord } from '../people/user';
import { picksInOrder } from './picksInOrder';

export interface PredictionStats {
  settled: number;
  /** Whole percent; null while nothing is settled. */
  accuracy: number | null;
  /** Right picks in a row, from the newest one back. */
  streak: number;
}

/** Whole percent, halves rounded up; null of nothing. */
export const percent = (part: number, whole: number): number | null =>
  whole ? Math.round((part / whole) * 100) : null;

/** How many right ones the list begins with. */
export const rightRun = (statuses: readonly unknown[]): number => {
  const firstMiss = statuses.findIndex(status => status !== 'correct');
  return firstMiss < 0 ? statuses.length : firstMiss;
};

const lockTime = (pick: PredictionRecord): number => (typeof pick.ts === 'number' ? pick.ts : 0);

const statsOf = (user: UserRecord | null | undefined, fan: boolean) => {
  const results = picksInOrder(user)
    .map(([, pick]) => pick)
    .filter(pick => pick.result === 'correct' || pick.result === 'wrong')
    .filter(pick => Boolean(pick.fan) === fan)
    .sort((a, b) => lockTime(b) - lockTime(a))
    .map(pick => pick.result);
  const right = results.filter(result => result === 'correct').length;
  const settled = results.length;
  return { settled, right, accuracy: percent(right, settled), streak: rightRun(results) };
};

/** The record of the picks that can earn points. */
export const predictionStats = (user: UserRecord | null | undefined): PredictionStats => {
  const { settled, accuracy, streak } = statsOf(user, false);
  return { settled, accuracy, streak };
};

/** The record of the fan picks: those in leagues where the player follows teams of their own. */
export const fanPredictionStats = (
  user: UserRecord | null | undefined,
): PredictionStats & { right: number } => statsOf(user, true);
