import type { DbAdapter } from '../../domain/base/dbAdapter';

/** The server's time as far as it is known; kick-offs and deadlines go by it. */
export const serverNow = (db: Partial<Pick<DbAdapter, 'clockOffset'>>): number =>
  Date.now() + (Number(db.clockOffset?.()) || 0);
