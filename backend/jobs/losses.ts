import { access, readdir } from 'node:fs/promises';
import { join } from 'node:path';
import { isRecord } from '../../src/domain/base/isRecord';
import { ROUNDS } from '../accounts/accounts';
import { breathe } from '../base/breathe';
import type { Database } from '../database/database';
import { DAMAGED } from '../database/journalLines';
import { BACKUP_NOTES, BACKUPS, type Backups } from './backups';

/** Something that people stored, and that the server no longer has. */
interface Loss {
  /** For the owner: what is missing, and what to do. */
  text: string;
  /** Lies in the data folder. Whoever deletes it misses nothing any more. */
  file: string;
  /** The last backup from before. */
  backup: string;
}

const LOSS = `${BACKUP_NOTES}/loss`;
/** Set until a restored database has a backup of its own: the last one may be of what it took the place of. */
export const RESTORED = `${BACKUP_NOTES}/restored`;
const USERS = 'app_data/users';

export const readLoss = (database: Database): Loss | null =>
  database.read(LOSS) as unknown as Loss | null;

interface Options {
  dataDir: string;
  database: Database;
  backups: Backups;
}

/** Whom a backup holds, and how many of them are gone without having left. */
interface Comparison {
  all: number;
  missing: number;
}

/**
 * Compares the database with the last backup, and remembers what is missing. Answers whether there is a backup that
 * can be read to its end.
 */
export const createLossWatch = ({ dataDir, database, backups }: Options) => {
  const exists = (file: string): Promise<boolean> =>
    access(join(dataDir, file)).then(
      () => true,
      () => false,
    );

  /** Another account of the same name has another first moment; whoever left has ended all sign-ins once more. */
  const compare = async (backup: string): Promise<Comparison> => {
    const joined = new Map<string, unknown>();
    const rounds = new Map<string, number>();
    for await (const [path, value] of backups.read(backup)) {
      await breathe();
      const name = path.slice(path.lastIndexOf('/') + 1);
      if (path === `${USERS}/${name}` && isRecord(value)) joined.set(name, value.joinedAt);
      if (path === `${ROUNDS}/${name}`) rounds.set(name, Number(value));
    }
    const missing = [...joined].filter(
      ([name, joinedAt]) =>
        database.read(`${USERS}/${name}/joinedAt`) !== joinedAt &&
        Number(database.read(`${ROUNDS}/${name}`)) <= (rounds.get(name) ?? 0),
    );
    return { all: joined.size, missing: missing.length };
  };

  const lossSince = async (backup: string, { all, missing }: Comparison): Promise<Loss | null> => {
    const kept = join(BACKUPS, backup);
    const damaged = (await readdir(dataDir)).filter(name => name.includes(DAMAGED)).at(-1);
    const file = missing ? kept : damaged;
    if (!file) return null;
    const what = missing
      ? `${missing} of ${all} accounts are missing since the last backup.`
      : 'Some records were damaged when the server started, and are missing.';
    const wayBack = `npm run restore -- ${join(dataDir, kept)}`;
    const goOn = missing
      ? 'or delete that file, if nobody misses them'
      : `or delete ${join(dataDir, file)}, if nothing is missed`;
    return {
      text: `${what} To go back to that backup, stop the server and run: ${wayBack} (${goOn}).`,
      file,
      backup,
    };
  };

  return async (now: number): Promise<boolean> => {
    if (database.read(RESTORED)) return false;
    const newest = await backups.newest(now);
    const found = newest
      ? await compare(newest).catch(error =>
          console.error(`The backup ${newest} can't be read:`, error),
        )
      : null;
    const known = readLoss(database);
    if (!known || !(await exists(known.file))) {
      await database.write(LOSS, newest && found ? await lossSince(newest, found) : null);
    }
    return Boolean(found);
  };
};
