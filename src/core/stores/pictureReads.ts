import { childrenOf } from '../../domain/base/childrenOf';
import type { DbAdapter } from '../../domain/base/dbAdapter';
import { isRecord } from '../../domain/base/isRecord';
import { type BlobCache, blobVersions, loadVersioned } from '../pictures/blobCache';
import { seenRecords } from './seenRecords';

/** Where the pictures are stored with which editors replace the automatic ones. */
export interface PicturePlace {
  /** Small records, read as one list. */
  index: string;
  /** The pictures, under the keys of their records. */
  pictures: string;
  /** Returns the key, or throws the sentence that the screen shows. */
  checkKey(key: unknown): string;
  isPicture(value: unknown): value is string;
  /** The name under which the device keeps the pictures. */
  prefix: string;
}

/** The records under a node, without anything else that may be there. */
export const recordsIn = <R>(node: unknown): Record<string, R> =>
  Object.fromEntries(childrenOf(node).filter(([, entry]) => isRecord(entry))) as Record<string, R>;

export const createPictureReads = <R extends { ts?: number }>(
  db: DbAdapter,
  { index, pictures, checkKey, isPicture, prefix }: PicturePlace,
  cache?: BlobCache,
) => ({
  fetchIndex: async (): Promise<Record<string, R>> => {
    const records = recordsIn<R>(await db.get(index));
    seenRecords(db, index).noteAll(records);
    return records;
  },

  /** Without the index, the device's copies aren't used. Pictures that can't be loaded are left out. */
  fetchPictures: (
    keys: readonly string[],
    records?: Readonly<Record<string, R>> | null,
  ): Promise<Record<string, string>> =>
    loadVersioned({
      ids: keys,
      versions: blobVersions(records ?? null),
      read: async key => db.get(`${pictures}/${checkKey(key)}`),
      valid: isPicture,
      cache,
      prefix,
    }),
});
