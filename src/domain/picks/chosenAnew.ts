import { isRecord } from '../base/isRecord';
import { toList } from '../base/toList';
import type { Choice } from '../match/match';

export const CHOSEN_ANEW = 'Not locked: you have changed this pick since.';

/**
 * Whether something else has been chosen since the lock was pressed: it may arrive late, or for the second time.
 * `seen` are the choices that may have been stored when it was pressed.
 */
export const isChosenAnew = (stored: unknown, choice: Choice, seen: unknown): boolean => {
  const open = isRecord(stored) && !stored.confirmed ? stored.choice : undefined;
  return open !== undefined && open !== choice && !toList(seen).includes(open);
};
