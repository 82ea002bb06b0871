import { isRecord } from '../base/isRecord';
import { toList } from '../base/toList';
import type { Choice } from '../match/match';

export const CHOSEN_ANEW = 'Not locked: you have changed this pick elsewhere.';

/**
 * Whether something else has been chosen that people couldn't see when they pressed the lock. `seen` are the choices
 * that may have been stored then.
 */
export const isChosenAnew = (stored: unknown, choice: Choice, seen: unknown): boolean => {
  const open = isRecord(stored) && !stored.confirmed ? stored.choice : undefined;
  return open !== undefined && open !== choice && !toList(seen).includes(open);
};
