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
  /** Folder with the files whose place was taken; null when there were none. */
  replaced: string | null;
}

const USER = /^app_data\/users\/[^/]+$/;
/** What may lie beside the tree. */
const FILE = /^(?:push\.keys|blobs\/[\w-]+\.\w+)$/;
const OWNER_ONLY = 0o600;

/** The key lies beside the backup, one folder further up as it was made, or where the backup goes. */
const findKey = async (file: string, dataDir: string): Promise<string> => {
  await access(file).catch(() => {
    throw new Error(`There is no file ${file}`);
  });
  for (const folder of [dirname(file), join(dirname(file), '..'), dataDir]) {
    const path = join(folder, BACKUP_KEY);
    try {
      // With another key, the first line is no text.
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
        await appendFile(join(folder, path), piece, { mode: OWNER_ONLY });
      } else {
        if (USER.test(path) && value !== null) accounts += 1;
        // A line of a backup is one of the journal, too.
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

/** Brings the data folder back to the night of a backup. Nothing is deleted, and a damaged backup changes nothing. */
export const restoreBackup = async (file: string, dataDir: string): Promise<Restored> => {
  const unlock = await lockFolder(dataDir);
  const fresh = join(dataDir, 'restored.new');
  try {
    const key = await findKey(file, dataDir);
    await rm(fresh, { recursive: true, force: true });
    const counts = await unpack(file, await readFile(key), fresh);
    if (key !== join(dataDir, BACKUP_KEY)) await copyFile(key, join(fresh, BACKUP_KEY));

    await mkdir(join(dataDir, UPLOADS), { recursive: true });
    for (const name of await readdir(join(fresh, UPLOADS))) {
      await rename(join(fresh, UPLOADS, name), join(dataDir, UPLOADS, name));
    }
    await rm(join(fresh, UPLOADS), { recursive: true });
    const made = await readdir(fresh);
    const old = (await readdir(dataDir)).filter(
      name => name.startsWith(JOURNAL) || made.includes(name),
    );
    const stamp = new Date().toISOString().slice(0, 19).replaceAll(':', '-');
    const replaced = old.length ? join(dataDir, `replaced-${stamp}`) : null;
    if (replaced) await mkdir(replaced, { mode: 0o700 });
    for (const name of old) await rename(join(dataDir, name), join(replaced!, name));
    for (const name of made) await rename(join(fresh, name), join(dataDir, name));
    return { ...counts, replaced };
  } finally {
    await rm(fresh, { recursive: true, force: true });
    await unlock();
  }
};
