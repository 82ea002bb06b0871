import { createReadStream } from 'node:fs';
import { mkdir, readdir, rename, rm } from 'node:fs/promises';
import { join } from 'node:path';
import { isRecord } from '../../src/domain/base/isRecord';
import { type BackupProofResult, proveBackup } from '../../src/domain/health/backupProof';
import { loadSigningKey } from '../accounts/signingKey';
import { breathe } from '../base/breathe';
import type { Database } from '../database/database';
import { smallPlaces } from '../database/smallPlaces';
import { type Line, readBackup, writeBackup } from './backupFile';

/** Everything that a server needs to go on from a certain night, in one file for each night. */
export interface Backups {
  /**
   * Makes and checks a backup, and keeps it only if it is good. Then the oldest ones go, but never `needed` or one that
   * is even older.
   */
  make(now: number, needed?: string): Promise<BackupProofResult>;
  /** Name of the last one; null when there is none. */
  newest(now: number): Promise<string | null>;
  /** Everything in a stored backup. Throws if the file is not what was written, or if the key is the wrong one. */
  read(name: string): AsyncIterable<Line>;
}

export const BACKUPS = 'backups';
/** What a database knows about its backups. */
export const BACKUP_NOTES = 'server_private/backup';
/** How many were begun. Whatever the clock did, a database with a lower count than its last backup is older. */
export const BACKUP_COUNT = `${BACKUP_NOTES}/count`;
export const BACKUP_KEY = 'backup.key';
const KEPT = 7;
export const ENDING = '.backup';
/** What is not whole yet. */
const HALF = `${ENDING}.new`;

/**
 * Files that lie beside the tree go in piece by piece, as lines with the file's name for a path. No place in the tree
 * has a dot in its name, so the two never mix. Without the push keys, no phone would get alerts any more.
 */
const PUSH_KEYS = 'push.keys';
export const UPLOADS = 'blobs';
const UPLOAD_LINK = /\/blob\/([0-9a-f-]{36}\.[a-z0-9]{3,4})/g;
const PIECE = 1024 * 1024;

/** The check only counts picks, so accounts with equally many can share one object. */
const createOutline = () => {
  const users = new Map<string, object>();
  const push = new Map<string, true>();
  const alike = new Map<number, object>();
  const withPicks = (count: number): object => {
    const picks = Array.from({ length: count }, (_, place) => [`pick${place}`, true]);
    const user = alike.get(count) ?? { predictions: Object.fromEntries(picks) };
    alike.set(count, user);
    return user;
  };
  return {
    add: ([path, value]: Line): void => {
      const [root, area, name = ''] = path.split('/');
      if (root !== 'app_data') return;
      if (area === 'push') push.set(name, true);
      if (area !== 'users' || !isRecord(value)) return;
      const picks = isRecord(value.predictions) ? value.predictions : {};
      users.set(name, withPicks(Object.keys(picks).length));
    },
    snapshot: () => ({
      app_data: { users: Object.fromEntries(users), push: Object.fromEntries(push) },
    }),
  };
};

/** The time is in the name, so that no backup takes another one's place. */
export const nameAt = (now: number): string =>
  new Date(now).toISOString().slice(0, 19).replaceAll(':', '-') + ENDING;

export const openBackups = async (
  dataDir: string,
  database: Pick<Database, 'keys' | 'read'>,
): Promise<Backups> => {
  const folder = join(dataDir, BACKUPS);
  const makeFolder = () => mkdir(folder, { recursive: true, mode: 0o700 });
  await makeFolder();
  for (const name of await readdir(folder)) {
    if (name.endsWith(HALF)) await rm(join(folder, name), { force: true });
  }
  const key = await loadSigningKey(dataDir, BACKUP_KEY);

  const piecesOf = async function* (file: string): AsyncGenerator<Line> {
    try {
      const pieces = createReadStream(join(dataDir, file), { highWaterMark: PIECE });
      for await (const piece of pieces) yield [file, (piece as Buffer).toString('base64')];
    } catch (error) {
      // Somebody has removed the file, but everything else has to go in all the same.
      if ((error as NodeJS.ErrnoException).code !== 'ENOENT') throw error;
    }
  };

  /** The whole tree, and the files that it links to. */
  const textOfAll = async function* (note: (line: Line) => void): AsyncGenerator<string> {
    const uploads = new Set<string>();
    for (const path of database.keys('').flatMap(root => smallPlaces(database, root))) {
      await breathe();
      const line: Line = [path, database.read(path)];
      note(line);
      const text = JSON.stringify(line);
      for (const [, name] of text.matchAll(UPLOAD_LINK)) uploads.add(`${UPLOADS}/${name}`);
      yield `${text}\n`;
    }
    for (const file of [PUSH_KEYS, ...uploads]) {
      for await (const piece of piecesOf(file)) yield `${JSON.stringify(piece)}\n`;
    }
  };

  /** The oldest first. One from the future was made while the clock was wrong: it counts as older than all others. */
  const names = async (now: number): Promise<string[]> => {
    // Somebody may have deleted the folder.
    const files = await readdir(folder).catch(() => []);
    const all = files.filter(name => name.endsWith(ENDING)).sort();
    const isAhead = (name: string): boolean => name > nameAt(now);
    return [...all.filter(isAhead), ...all.filter(name => !isAhead(name))];
  };

  const forgetOld = async (now: number, needed = ''): Promise<void> => {
    const all = await names(now);
    const free = all.slice(all.indexOf(needed) + 1);
    await Promise.all(free.slice(0, -KEPT).map(name => rm(join(folder, name))));
  };

  const read = (name: string): AsyncIterable<Line> => readBackup(join(folder, name), key);

  return {
    read,
    newest: async now => (await names(now)).at(-1) ?? null,
    make: async (now, needed) => {
      await makeFolder();
      const name = nameAt(now);
      if ((await names(now)).includes(name)) throw new Error(`There is a backup ${name} already`);
      const draft = name.replace(ENDING, HALF);
      const [taken, stored] = [createOutline(), createOutline()];
      try {
        await writeBackup(join(folder, draft), key, textOfAll(taken.add));
        for await (const line of read(draft)) {
          await breathe();
          stored.add(line);
        }
        const users = database.keys('app_data/users');
        const proof = proveBackup(taken.snapshot(), stored.snapshot(), users);
        if (proof.ok) {
          await rename(join(folder, draft), join(folder, name));
          await forgetOld(now, needed);
        }
        return proof;
      } finally {
        await rm(join(folder, draft), { force: true });
      }
    },
  };
};
