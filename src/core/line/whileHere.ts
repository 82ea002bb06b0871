import type { DbAdapter } from '../../domain/base/dbAdapter';
import { unlessLost } from './line';
import { isUnanswered, NO_ANSWER, SAVE_TIMEOUT_MS } from './noAnswer';
import { withDeadline } from './withDeadline';

/**
 * For every step of a save. It fails once no answer can be expected any more, but only people who are still on the
 * page where they pressed the button can be told. For all others it waits until there is a connection.
 */
export const whileHere = async <T>(answer: Promise<T>): Promise<T> => {
  const page = globalThis.location?.hash;
  try {
    return await unlessLost(withDeadline(answer, SAVE_TIMEOUT_MS, NO_ANSWER));
  } catch (error) {
    if (isUnanswered(error) && globalThis.location?.hash !== page) return answer;
    throw error;
  }
};

/** Reads what a save has to know first. */
export const readToSave = (db: Pick<DbAdapter, 'get'>, path: string): Promise<unknown> =>
  whileHere(db.get(path, { patient: true }));
