import type { DbAdapter } from '../../domain/base/dbAdapter';
import { isRecord } from '../../domain/base/isRecord';

const ERROR_LOG = 'errorlog';

/** The error reports that the server has accepted, by key. */
export const createErrorLogStore = (db: DbAdapter) => ({
  fetchAll: async (): Promise<Record<string, unknown>> => {
    const log = await db.get(ERROR_LOG);
    return isRecord(log) ? log : {};
  },
  clear: (): Promise<void> => db.set(ERROR_LOG, null),
});
