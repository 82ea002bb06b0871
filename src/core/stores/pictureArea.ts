import type { DbAdapter } from '../../domain/base/dbAdapter';
import { isRecord } from '../../domain/base/isRecord';
import { whenConnected } from '../line/line';
import { readToSave } from '../line/whileHere';
import type { BlobCache } from '../pictures/blobCache';
import { createPictureReads, type PicturePlace } from './pictureReads';
import { seenRecords } from './seenRecords';

/**
 * Pictures with which editors replace the automatic ones. A record always points at a picture that exists: a new
 * picture is stored before its record, and an old one is removed after it. If somebody else has decided something
 * since this page read the records, that decision stays, and so does its picture.
 */
export const createPictureArea = <R extends { ts?: number }>(
  db: DbAdapter,
  place: PicturePlace,
  cache?: BlobCache,
) => {
  const { index, pictures, checkKey } = place;
  const seen = seenRecords(db, index);
  const recordPath = (key: unknown): string => `${index}/${checkKey(key)}`;
  const picturePath = (key: unknown): string => `${pictures}/${checkKey(key)}`;

  const check = (key: unknown, value: unknown): R | null => {
    const stored = isRecord(value) ? (value as R) : null;
    seen.check(String(key), stored);
    return stored;
  };

  /** Makes the new record from the one that is stored now. */
  const changeRecord = async (
    key: unknown,
    change: (stored: R | null) => R | null,
  ): Promise<void> => {
    let next: R | null = null;
    await db.transact(recordPath(key), value => {
      next = change(check(key, value));
      return next;
    });
    seen.note(String(key), next);
  };

  const replaceByRecord = async (key: unknown, record: R | null): Promise<void> => {
    await changeRecord(key, () => record);
    await db.set(picturePath(key), null);
  };

  return {
    ...createPictureReads<R>(db, place, cache),

    changeRecord,

    /** Leaves somebody else's record alone; returns whether there was none. */
    saveNewRecord: async (key: unknown, record: R): Promise<boolean> => {
      const isNew = await db.createIfAbsent(recordPath(key), record);
      if (isNew) seen.note(String(key), record);
      return isNew;
    },

    savePicture: async (key: unknown, picture: string, record: R): Promise<void> => {
      check(key, await readToSave(db, recordPath(key)));
      const path = picturePath(key);
      let before: unknown;
      await db.transact(path, stored => {
        before = stored;
        return picture;
      });
      try {
        await changeRecord(key, () => record);
      } catch (error) {
        // The stored record belongs to the previous picture, or to that of somebody who was quicker.
        whenConnected()
          .then(() => db.transact(path, stored => (stored === picture ? before : undefined)))
          .catch(() => {});
        throw error;
      }
    },

    /** For a record that has a link, and no longer needs a stored picture. */
    saveLink: replaceByRecord,

    clear: (key: unknown): Promise<void> => replaceByRecord(key, null),
  };
};
