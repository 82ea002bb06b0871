import type { DbAdapter } from '../../domain/base/dbAdapter';
import { isRecord } from '../../domain/base/isRecord';
import type { BlobCache } from '../pictures/blobCache';
import { createPictureReads, type PicturePlace } from './pictureReads';

/**
 * Pictures that editors put over the automatic ones. Each write leaves the record pointing at a picture
 * that is there: a new picture comes before its record, an old one goes after it.
 */
export const createPictureArea = <R extends { ts?: number }>(
  db: DbAdapter,
  place: PicturePlace,
  cache?: BlobCache,
) => {
  const { index, pictures, checkKey } = place;
  const recordPath = (key: unknown): string => `${index}/${checkKey(key)}`;
  const picturePath = (key: unknown): string => `${pictures}/${checkKey(key)}`;

  const replaceByRecord = async (key: unknown, record: R | null): Promise<void> => {
    await db.set(recordPath(key), record);
    await db.set(picturePath(key), null);
  };

  return {
    ...createPictureReads<R>(db, place, cache),

    saveRecord: (key: unknown, record: R): Promise<void> => db.set(recordPath(key), record),

    /** Makes the new record from the one that is stored now. */
    changeRecord: async (key: unknown, change: (stored: R | null) => R): Promise<void> => {
      await db.transact(recordPath(key), stored => change(isRecord(stored) ? (stored as R) : null));
    },

    /** Leaves the record alone that somebody else has made; answers whether there was none. */
    saveNewRecord: (key: unknown, record: R): Promise<boolean> =>
      db.createIfAbsent(recordPath(key), record),

    savePicture: async (key: unknown, picture: string, record: R): Promise<void> => {
      await db.set(picturePath(key), picture);
      await db.set(recordPath(key), record);
    },

    /** For a record that carries a link, and needs no stored picture any more. */
    saveLink: (key: unknown, record: R): Promise<void> => replaceByRecord(key, record),

    clear: (key: unknown): Promise<void> => replaceByRecord(key, null),
  };
};
