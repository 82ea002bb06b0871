import { isRecord } from '../base/isRecord';
import type { PredictionRecord, UserRecord } from '../people/user';

const WHOLE_NUMBER = /^(0|[1-9]\d*)$/;

/**
 * The account's picks in the one order that every running count uses: match ids that are whole numbers
 * first, by value, then the others as stored. (An object keeps that order by itself only below 2^32.)
 */
export const picksInOrder = (
  user: UserRecord | null | undefined,
): [matchId: string, pick: PredictionRecord][] => {
  const picks = Object.entries(user?.predictions ?? {}).filter(([, pick]) => isRecord(pick));
  const numbered = picks.filter(([id]) => WHOLE_NUMBER.test(id));
  const named = picks.filter(([id]) => !WHOLE_NUMBER.test(id));
  numbered.sort(([a], [b]) => a.length - b.length || (a < b ? -1 : 1));
  return [...numbered, ...named];
};
