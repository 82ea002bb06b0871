import { childrenOf } from '../../domain/base/childrenOf';
import type { DbAdapter } from '../../domain/base/dbAdapter';
import { isRecord } from '../../domain/base/isRecord';

export const PHOTO_FLAGS = 'app_data/photoflags';

/** Player id -> the picture that must not be shown. */
export const fetchPhotoFlags = async (db: DbAdapter): Promise<Record<string, string>> => {
  const flags: Record<string, string> = {};
  for (const [playerId, flag] of childrenOf(await db.get(PHOTO_FLAGS))) {
    if (isRecord(flag) && flag.bad && typeof flag.photo === 'string') {
      flags[playerId] = flag.photo;
    }
  }
  return flags;
};
