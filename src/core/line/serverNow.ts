import type { DbAdapter } from '../../domain/base/dbAdapter';

/** The server's time, by which kick-offs and deadlines count, as far as it is known. */
export const serverNow = (db: Partial<Pick<DbAdapter, 'clockOffset'>>): number =>
  Date.now() + (Number(db.clockOffset?.()) || 0);
