import { randomUUID } from 'node:crypto';
import { mkdir, readdir, rename, rm, statfs, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

/** Files that are too big for the database. */
export interface Blobs {
  folder: string;
  hasRoom(): Promise<boolean>;
  /** Answers the name that the file got. */
  store(bytes: Buffer, ending: string): Promise<string>;
}

const RESERVE_BYTES = 256 * 1024 * 1024;
/** Whether the disk below a folder can take more without keeping people from saving what they write. */
export const hasRoom = async (folder: string): Promise<boolean> => {
  const { bavail, bsize } = await statfs(folder);
  return bavail * bsize > RESERVE_BYTES;
};

/** What is not whole yet. */
const HALF = '.part';

export const openBlobs = async (folder: string): Promise<Blobs> => {
  await mkdir(folder, { recursive: true });
  for (const name of await readdir(folder)) {
    if (name.endsWith(HALF)) await rm(join(folder, name), { force: true });
  }
  return {
    folder,
    hasRoom: () => hasRoom(folder),
    store: async (bytes, ending) => {
      const name = `${randomUUID()}.${ending}`;
      const half = join(folder, name + HALF);
      try {
        await writeFile(half, bytes, { flush: true });
        await rename(half, join(folder, name));
      } catch (error) {
        await rm(half, { force: true });
        throw error;
      }
      return name;
    },
  };
};
