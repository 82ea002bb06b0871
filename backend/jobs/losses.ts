import { access, readdir } from 'node:fs/promises';
import { join } from 'node:path';
import { isRecord } from '../../src/domain/base/isRecord';
import { HOUR_MS, WEEK_MS } from '../../src/domain/base/time';
import { ROUNDS } from '../accounts/accounts';
import { breathe } from '../base/breathe';
import type { Database } from '../database/database';
import { DAMAGED } from '../database/journalLines';
import { BACKUP_COUNT, BACKUP_NOTES, BACKUPS, type Backups, nameAt } from './backups';

/** Something that people stored, and that the server no longer has as they left it. */
interface Loss {
  /** For the owner: what is missing, and what to do. */
  text: string;
  /** A file in the data folder. Deleting it means that nothing is missed any more. */
  file: string;
  /** The last backup from before the loss. */
  backup: string;
}

const LOSS = `${BACKUP_NOTES}/loss`;
const LAST_RUN = 'cache_v2/meta/tickrun/ts';
/** Set until a restored database has a backup of its own: the last one may hold what was there before. */
export const RESTORED = `${BACKUP_NOTES}/restored`;
const USERS = 'app_data/users';

export const readLoss = (database: Database): Loss | null =>
  database.read(LOSS) as unknown as Loss | null;

interface Options {
  dataDir: string;
  database: Database;
  backups: Backups;
}

/** When nothing is missed any more, what is there now counts, and gets a backup of its own. */
export const dropSettledLoss = async ({ dataDir, database }: Options): Promise<void> => {
  const loss = readLoss(database);
  const isOpen =
    loss &&
    (await access(join(dataDir, loss.file)).then(
      () => true,
      () => false,
    ));
  if (loss && !isOpen) await database.writeAll({ [LOSS]: null, [RESTORED]: true });
};

const wayBack = (dataDir: string, backup: string): string =>
  `To bring back the backup from before, stop the server and run: npm run restore -- ${join(dataDir, BACKUPS, backup)}`;

const dateOf = (ms: number): string =>
  new Date(ms).toLocaleDateString('en-GB', { dateStyle: 'long', timeZone: 'UTC' });

/**
 * To be called at a start, before anything notes the time. A clock that is wrong settles picks on matches that nobody
 * has played. Once it has gone back, that is certain enough to tell the owner in the morning; a long leap ahead may
 * be a holiday, and is only worth a line in the terminal.
 */
export const checkClock = async (
  { dataDir, database, backups }: Options,
  now: number,
): Promise<void> => {
  const lastRun = Number(database.read(LAST_RUN)) || now;
  const hasGoneBack = lastRun > now + HOUR_MS;
  const backup = await backups.newest(now);
  if (!backup || backup > nameAt(now) || (!hasGoneBack && now < lastRun + WEEK_MS)) return;
  const back = wayBack(dataDir, backup);
  const [then, today] = [lastRun, now].map(dateOf);
  if (!hasGoneBack) {
    console.warn(
      `By this machine's clock it is ${today}, and the last run was on ${then}. If that is wrong, set the clock: matches were settled too early. ${back}`,
    );
  } else if (!readLoss(database)) {
    const text = `The server's clock went back from ${then} to ${today}. If it was wrong before, matches were settled too early. ${back} (or delete that file, if all picks are right).`;
    await database.write(LOSS, { text, file: join(BACKUPS, backup), backup });
  }
};

interface Comparison {
  /** How many people a backup holds, and how many of them are gone without having left. */
  all: number;
  missing: number;
  /** The database doesn't know this backup: its end is gone, or somebody has put an older database in its place. */
  isOlder: boolean;
}

/**
 * Compares the database with the last backup, and remembers what is missing. Answers whether there is a backup that
 * can be read to its end.
 */
export const createLossWatch = ({ dataDir, database, backups }: Options) => {
  /** A new account with the same name began at another time; people who left have one more ending of all sign-ins. */
  const compare = async (backup: string): Promise<Comparison> => {
    const joined = new Map<string, unknown>();
    const rounds = new Map<string, number>();
    let count = 0;
    for await (const [path, value] of backups.read(backup)) {
      await breathe();
      const name = path.slice(path.lastIndexOf('/') + 1);
      if (path === `${USERS}/${name}` && isRecord(value)) joined.set(name, value.joinedAt);
      if (path === `${ROUNDS}/${name}`) rounds.set(name, Number(value));
      if (path === BACKUP_COUNT) count = Number(value);
    }
    const missing = [...joined].filter(
      ([name, joinedAt]) =>
        database.read(`${USERS}/${name}/joinedAt`) !== joinedAt &&
        Number(database.read(`${ROUNDS}/${name}`)) <= (rounds.get(name) ?? 0),
    );
    const isOlder = Number(database.read(BACKUP_COUNT)) < count;
    return { all: joined.size, missing: missing.length, isOlder };
  };

  const lossSince = async (
    backup: string,
    { all, missing, isOlder }: Comparison,
  ): Promise<Loss | null> => {
    const loss = (what: string, goOn: string, file = join(BACKUPS, backup)): Loss => ({
      text: `${what} ${wayBack(dataDir, backup)} (or delete ${goOn}).`,
      file,
      backup,
    });
    if (missing) {
      const what = `${missing} of ${all} accounts are missing since the last backup.`;
      return loss(what, 'that file, if nobody misses them');
    }
    if (isOlder) {
      const what = 'The database is older than the last backup: its end is missing.';
      return loss(what, 'that file, if nothing is missed');
    }
    const damaged = (await readdir(dataDir)).filter(name => name.includes(DAMAGED)).at(-1);
    if (!damaged) return null;
    const what = 'Some records were damaged when the server started, and are missing.';
    return loss(what, `${join(dataDir, damaged)}, if nothing is missed`, damaged);
  };

  return async (now: number): Promise<boolean> => {
    if (database.read(RESTORED)) return false;
    const newest = await backups.newest(now);
    const found = newest
      ? await compare(newest).catch(error =>
          console.error(`The backup ${newest} can't be read:`, error),
        )
      : null;
    if (!readLoss(database)) {
      await database.write(LOSS, newest && found ? await lossSince(newest, found) : null);
    }
    return Boolean(found);
  };
};
