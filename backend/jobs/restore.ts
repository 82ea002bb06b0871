import {
  access,
  appendFile,
  copyFile,
  mkdir,
  open,
  readdir,
  readFile,
  rename,
  rm,
} from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { lockFolder } from '../base/folderLock';
import { JOURNAL } from '../database/journal';
import { readBackup } from './backupFile';
import { BACKUP_KEY, BACKUP_NOTES, UPLOADS } from './backups';
import { RESTORED } from './losses';

interface Restored {
  accounts: number;
  uploads: number;
  /** Folder with the files that were replaced; null when there were none. */
  replaced: string | null;
}

const USER = /^app_data\/users\/[^/]+$/;
/** Files that may lie beside the tree. */
const FILE = /^(?:push\.keys|blobs\/[\w-]+\.\w+)$/;
const OWNER_ONLY = 0o600;

/** The key is beside the backup, or one folder up, where it was made, or in the folder that the backup goes to. */
const findKey = async (file: string, dataDir: string): Promise<string> => {
  await access(file).catch(() => {
    throw new Error(`There is no file ${file}`);
  });
  for (const folder of [dirname(file), join(dirname(file), '..'), dataDir]) {
    const path = join(folder, BACKUP_KEY);
    try {
      // With the wrong key, not even the first line can be read.
      for await (const _ of readBackup(file, await readFile(path))) return path;
    } catch {}
  }
  throw new Error(
    `${file} can't be opened. Its key, ${BACKUP_KEY}, has to lie beside it; if it does, the file is damaged.`,
  );
};

/** Makes the files of a data folder from a backup. */
const unpack = async (file: string, key: Uint8Array, folder: string) => {
  await mkdir(join(folder, UPLOADS), { recursive: true, mode: 0o700 });
  const journal = await open(join(folder, JOURNAL), 'w', OWNER_ONLY);
  let accounts = 0;
  try {
    for await (const line of readBackup(file, key)) {
      const [path, value] = line;
      if (path.includes('.')) {
        if (!FILE.test(path)) throw new Error(path);
        const piece = Buffer.from(String(value), 'base64');
        await appendFile(join(folder, path), piece, { mode: OWNER_ONLY, flush: true });
      } else {
        if (USER.test(path) && value !== null) accounts += 1;
        // Backups and the journal have the same kind of lines.
        await journal.appendFile(`${JSON.stringify(line)}\n`);
      }
    }
    await journal.appendFile(`${JSON.stringify([BACKUP_NOTES, null, RESTORED, true])}\n`);
    await journal.sync();
  } catch (error) {
    const isRefused = (error as NodeJS.ErrnoException).syscall !== undefined;
    throw isRefused ? error : new Error(`${file} is damaged. Take an older one.`);
  } finally {
    await journal.close();
  }
  return { accounts, uploads: (await readdir(join(folder, UPLOADS))).length };
};

/** What is not whole yet. */
const HALF = 'restored.new';
/** Followed by a time: a restore that is whole, and on its way to its place. */
const WHOLE = 'restored.';

/** Puts the files of a whole restore in their places; after a crash, it goes on from where it was. */
const putInPlace = async (dataDir: string, stamp: string): Promise<string | null> => {
  const whole = join(dataDir, WHOLE + stamp);
  const replaced = join(dataDir, `replaced-${stamp}`);
  const uploads = await readdir(join(whole, UPLOADS)).catch(() => []);
  await mkdir(join(dataDir, UPLOADS), { recursive: true });
  for (const name of uploads) {
    await rename(join(whole, UPLOADS, name), join(dataDir, UPLOADS, name));
  }
  await rm(join(whole, UPLOADS), { recursive: true, force: true });

  // The journal moves last: as long as it is here, any other journal is old.
  const made = (await readdir(whole)).sort(name => (name === JOURNAL ? 1 : -1));
  const isOld = (name: string): boolean =>
    made.includes(name) || (made.includes(JOURNAL) && name.startsWith(JOURNAL));
  for (const name of (await readdir(dataDir)).filter(isOld)) {
    await mkdir(replaced, { recursive: true, mode: 0o700 });
    await rename(join(dataDir, name), join(replaced, name));
  }
  for (const name of made) await rename(join(whole, name), join(dataDir, name));
  await rm(whole, { recursive: true });
  return access(replaced).then(
    () => replaced,
    () => null,
  );
};

/** After a restore that was cut short: one that was whole is finished, and nothing is left of any other. */
export const endTornRestore = async (dataDir: string): Promise<void> => {
  await rm(join(dataDir, HALF), { recursive: true, force: true });
  const whole = (await readdir(dataDir)).find(name => name.startsWith(WHOLE));
  if (!whole) return;
  const replaced = await putInPlace(dataDir, whole.slice(WHOLE.length));
  console.log(
    `The restore that was broken off is complete.${replaced ? ` What was there before lies in ${replaced}.` : ''}`,
  );
};

/** Brings the data folder back to the night of a backup. Nothing is deleted, and a damaged backup changes nothing. */
export const restoreBackup = async (file: string, dataDir: string): Promise<Restored> => {
  const unlock = await lockFolder(dataDir);
  const half = join(dataDir, HALF);
  try {
    await endTornRestore(dataDir);
    const key = await findKey(file, dataDir);
    const counts = await unpack(file, await readFile(key), half);
    if (key !== join(dataDir, BACKUP_KEY)) await copyFile(key, join(half, BACKUP_KEY));
    const stamp = new Date().toISOString().slice(0, 19).replaceAll(':', '-');
    await rename(half, join(dataDir, WHOLE + stamp));
    return { ...counts, replaced: await putInPlace(dataDir, stamp) };
  } finally {
    await rm(half, { recursive: true, force: true });
    await unlock();
  }
};
