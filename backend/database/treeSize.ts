import { breathe } from '../base/breathe';
import type { Database } from './database';
import { smallPlaces } from './smallPlaces';

/** Bytes of everything that is stored, as JSON. Others are served while it counts. */
export const treeSize = async (database: Pick<Database, 'keys' | 'read'>): Promise<number> => {
  let bytes = 0;
  for (const path of database.keys('').flatMap(root => smallPlaces(database, root))) {
    await breathe();
    bytes += Buffer.byteLength(JSON.stringify(database.read(path)));
  }
  return bytes;
};
