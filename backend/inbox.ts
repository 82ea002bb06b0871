import { isRecord } from '../src/domain/isRecord';
import type { Notice } from '../src/domain/passwordNotices';
import type { Database } from './database/database';

const KEPT = 60;

const keyOf = (tag: string): string => tag.replace(/[.$#[\]/]/g, '_');

const timeOf = (entry: unknown): number => (isRecord(entry) ? Number(entry.ts) || 0 : 0);

/** Keeps an alert for somebody who may have no phone to get it on: the newest ones, one for each tag. */
export const keepInInbox = async (
  database: Database,
  name: string,
  notice: Notice,
  now: number,
): Promise<void> => {
  await database.transact(`app_data/users/${name}/inbox`, stored => {
    const entries = {
      ...(isRecord(stored) ? stored : {}),
      [keyOf(notice.tag)]: { ...notice, ts: now },
    };
    const newest = Object.entries(entries).sort(([, a], [, b]) => timeOf(b) - timeOf(a));
    return Object.fromEntries(newest.slice(0, KEPT));
  });
};
