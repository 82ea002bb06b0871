import { cleanControlText as cleanLabel } from '../../domain/app/appControls';
import { childrenOf } from '../../domain/base/childrenOf';
import type { DbAdapter } from '../../domain/base/dbAdapter';
import { requireId } from '../../domain/base/idRules';
import { isRecord } from '../../domain/base/isRecord';
import {
  type CelebrationIndex,
  celebrationKey,
  isCelebrationPicture,
  MAX_CELEBRATION_PICS,
  normalizeCelebrationIndex,
} from '../../domain/rooms/celebrations';
import { readToSave } from '../line/whileHere';
import { type BlobCache, blobCache, loadVersioned } from '../pictures/blobCache';
import { randomText } from './randomText';
import { stamp } from './stamp';

const INDEX = 'app_data/celebrations';
const FULL = `A player can have ${MAX_CELEBRATION_PICS} celebration pictures. Remove one first.`;

const entryPath = (key: string): string => `${INDEX}/${requireId(key, 'Invalid player id')}`;

const picturePath = (key: string, id: string): string =>
  `app_data/celebblobs/${requireId(key, 'Invalid player id')}/${requireId(id, 'Invalid picture')}`;

export const celebrationPicId = (now = Date.now(), random = Math.random): string =>
  `c${now.toString(36)}${randomText(3, random)}`;

const isFull = (entry: unknown): boolean =>
  normalizeCelebrationIndex({ entry }).entry?.pics.length === MAX_CELEBRATION_PICS;

/** How famous players celebrate their goals. */
export const createCelebrationStore = (db: DbAdapter, cache: BlobCache = blobCache) => ({
  fetchIndex: async (): Promise<CelebrationIndex> => normalizeCelebrationIndex(await db.get(INDEX)),

  /** Returns the new picture's id. */
  add: async (player: string, picture: string, by: string): Promise<string> => {
    const key = celebrationKey(player);
    if (!key) throw new Error('Choose a player first');
    if (!isCelebrationPicture(picture)) {
      throw new Error('That picture is too big or not a picture');
    }
    if (isFull(await readToSave(db, entryPath(key)))) throw new Error(FULL);

    const { by: author, ts } = stamp(by);
    const id = celebrationPicId(ts);
    await db.set(picturePath(key, id), picture);
    const { committed } = await db.transact(entryPath(key), stored => {
      if (isFull(stored)) return undefined;
      const pics = Object.fromEntries(childrenOf(isRecord(stored) ? stored.pics : null));
      return { name: cleanLabel(player, 60), pics: { ...pics, [id]: { v: ts, by: author } } };
    });
    if (committed) return id;
    // Another editor has taken the last place in the meantime.
    await db.set(picturePath(key, id), null);
    throw new Error(FULL);
  },

  remove: async (key: string, id: string): Promise<void> => {
    const picture = picturePath(key, id);
    await db.transact(entryPath(key), stored => {
      if (!isRecord(stored)) return undefined;
      const pics = childrenOf(stored.pics).filter(([picId]) => picId !== id);
      return pics.length ? { ...stored, pics: Object.fromEntries(pics) } : null;
    });
    await db.set(picture, null);
  },

  fetchPicture: async ({
    key,
    id,
    v,
  }: {
    key: string;
    id: string;
    v: number;
  }): Promise<string | null> => {
    const loaded = await loadVersioned({
      ids: [id],
      versions: { [id]: v },
      read: async () => db.get(picturePath(key, id)),
      valid: isCelebrationPicture,
      cache,
      prefix: `cb/${key}`,
    });
    return loaded[id] ?? null;
  },
});
