import { cleanControlText as cleanLabel } from '../../domain/app/appControls';
import { childrenOf } from '../../domain/base/childrenOf';
import type { DbAdapter } from '../../domain/base/dbAdapter';
import { isId, requireId } from '../../domain/base/idRules';
import { isRecord } from '../../domain/base/isRecord';
import { type StarLogEntry, starLogAction } from '../../domain/clubs/starLog';
import { QUIET_WRITE } from '../database/quietWrite';
import { randomText } from './randomText';
import { stamp } from './stamp';

/** A log that gets longer than the first number is cut back to the second. */
const FULL = 30;
const KEPT = 20;

const logPath = (clubId: unknown): string =>
  `app_data/starlog/${requireId(clubId, 'Invalid club id')}`;

/** Who did what about a club's star. Keys begin with the time, so they are in the order of events. */
export const createStarLog = (db: DbAdapter) => ({
  /** The log is a courtesy: even if writing it fails, the action itself has succeeded. */
  add: async (clubId: string, action: string, by: string, name = ''): Promise<void> => {
    try {
      const path = logPath(clubId);
      const signed = stamp(by || '?');
      const entry = { action: starLogAction(action), name: cleanLabel(name, 60), ...signed };
      await db.set(`${path}/${signed.ts}_${randomText(4)}`, entry, QUIET_WRITE);
      const keys = childrenOf(await db.get(path)).map(([key]) => key);
      const surplus = keys.length > FULL ? keys.sort().slice(0, -KEPT) : [];
      await Promise.all(surplus.map(key => db.set(`${path}/${key}`, null, QUIET_WRITE)));
    } catch {}
  },

  /** The newest first. */
  fetch: async (clubId: string, count = 8): Promise<StarLogEntry[]> => {
    if (!isId(clubId)) return [];
    const log = await db.get(logPath(clubId)).catch(() => null);
    return childrenOf(log)
      .flatMap(([, entry]): StarLogEntry[] =>
        isRecord(entry) && Number(entry.ts)
          ? [
              {
                action: starLogAction(entry.action),
                by: String(entry.by ?? '?'),
                name: String(entry.name ?? ''),
                ts: Number(entry.ts),
              },
            ]
          : [],
      )
      .sort((a, b) => b.ts - a.ts)
      .slice(0, count);
  },
});
