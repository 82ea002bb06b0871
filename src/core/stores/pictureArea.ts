import type { DbAdapter } from '../../domain/base/dbAdapter';
import { isRecord } from '../../domain/base/isRecord';
import type { BlobCache } from '../pictures/blobCache';
import { createPictureReads, type PicturePlace } from './pictureReads';

/**
 * Pictures that editors put over the automatic ones. Each write leaves the record pointing at a picture
 * that is there: a new picture comes before its record, an old one goes after it. Whoever hands over the record that
 * they `seen`, null for none, undoes nobody else's.
 */
export const createPictureArea = <R extends { ts?: number }>(
  db: DbAdapter,
  place: PicturePlace,
  cache?: BlobCache,
) => {
  const { index, pictures, checkKey } = place;
  const recordPath = (key: unknown): string => `${index}/${checkKey(key)}`;
  const picturePath = (key: unknown): string => `${pictures}/${checkKey(key)}`;

  type Seen = R | null | undefined;

  const check = (value: unknown, seen: Seen): R | null => {
    const stored = isRecord(value) ? (value as R) : null;
    if (seen === undefined || stored?.ts === seen?.ts) return stored;
    throw new Error('Somebody else has just decided about this one.');
  };

  /** Makes the new record from the one that is stored now. */
  const changeRecord = async (
    key: unknown,
    change: (stored: R | null) => R | null,
    seen?: Seen,
  ): Promise<void> => {
    await db.transact(recordPath(key), value => change(check(value, seen)));
  };

  const replaceByRecord = async (key: unknown, record: R | null, seen?: Seen): Promise<void> => {
    await changeRecord(key, () => record, seen);
    await db.set(picturePath(key), null);
  };

  return {
    ...createPictureReads<R>(db, place, cache),

    changeRecord,

    /** Leaves the record alone that somebody else has made; answers whether there was none. */
    saveNewRecord: (key: unknown, record: R): Promise<boolean> =>
      db.createIfAbsent(recordPath(key), record),

    savePicture: async (key: unknown, picture: string, record: R, seen?: Seen): Promise<void> => {
      if (seen !== undefined) check(await db.get(recordPath(key)), seen);
      await db.set(picturePath(key), picture);
      await changeRecord(key, () => record, seen);
    },

    /** For a record that carries a link, and needs no stored picture any more. */
    saveLink: replaceByRecord,

    clear: (key: unknown, seen?: Seen): Promise<void> => replaceByRecord(key, null, seen),
  };
};
