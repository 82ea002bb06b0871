import { childrenOf } from '../../domain/base/childrenOf';
import type { DbAdapter } from '../../domain/base/dbAdapter';
import { encodeNameKey } from '../../domain/people/roleKey';
import { readToSave } from '../line/whileHere';

/** Lists of people who may do something. Only the whole name counts; its key has no meaning. */

export const requireListName = (name: string): string => {
  const trimmed = name.trim();
  if (!trimmed) throw new Error('No user name');
  return trimmed;
};

export const setListed = async (
  db: DbAdapter,
  path: string,
  typed: string,
  listed: boolean,
): Promise<void> => {
  const name = requireListName(typed);
  if (listed) return db.set(`${path}/${encodeNameKey(name)}`, name);
  // Older entries of long names have other keys, and if one were left, the person would keep the right.
  const held = childrenOf(await readToSave(db, path)).filter(([, entry]) => entry === name);
  await Promise.all(held.map(([key]) => db.set(`${path}/${key}`, null)));
};
