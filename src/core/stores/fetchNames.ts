import { childrenOf } from '../../domain/base/childrenOf';
import type { DbAdapter } from '../../domain/base/dbAdapter';

/** A list of people who may do something. Only the whole name counts; its key has no meaning. */
export const fetchNames = async (db: DbAdapter, path: string): Promise<string[]> => {
  const names = childrenOf(await db.get(path)).map(([, name]) => name);
  return [...new Set(names.filter(name => typeof name === 'string'))];
};
