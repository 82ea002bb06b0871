import { childrenOf } from '../../domain/childrenOf';
import type { DbAdapter } from '../../domain/dbAdapter';
import { isRecord } from '../../domain/isRecord';
import { type BlobCache, blobVersions, loadVersioned } from '../blobCache';

interface Place {
  /** Small records, read as one list. */
  index: string;
  /** The pictures, under the keys of their records. */
  pictures: string;
  /** Answers the key, or throws the sentence that the screen shows. */
  checkKey(key: unknown): string;
  isPicture(value: unknown): value is string;
  /** Under which name the device keeps pictures. */
  prefix: string;
  cache?: BlobCache;
}

/** The records under a node, without anything else that stands there. */
export const recordsIn = <R>(node: unknown): Record<string, R> =>
  Object.fromEntries(childrenOf(node).filter(([, entry]) => isRecord(entry))) as Record<string, R>;

/**
 * Pictures that editors put over the automatic ones. Each write leaves the record pointing at a picture
 * that is there: a new picture comes before its record, an old one goes after it.
 */
export const createPictureArea = <R extends { ts?: number }>(
  db: DbAdapter,
  { index, pictures, checkKey, isPicture, prefix, cache }: Place,
) => {
  const recordPath = (key: unknown): string => `${index}/${checkKey(key)}`;
  const picturePath = (key: unknown): string => `${pictures}/${checkKey(key)}`;

  const replaceByRecord = async (key: unknown, record: R | null): Promise<void> => {
    await db.set(recordPath(key), record);
    await db.set(picturePath(key), null);
  };

  return {
    fetchIndex: async (): Promise<Record<string, R>> => recordsIn<R>(await db.get(index)),

    /** Without the index, nothing is taken from the device. What can't be had is left out. */
    fetchPictures: (
      keys: readonly string[],
      records?: Readonly<Record<string, R>> | null,
    ): Promise<Record<string, string>> =>
      loadVersioned({
        ids: keys,
        versions: blobVersions(records ?? null),
        read: async key => db.get(picturePath(key)),
        valid: isPicture,
        cache,
        prefix,
      }),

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
