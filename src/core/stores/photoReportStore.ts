import { cleanControlText as cleanLabel } from '../../domain/app/appControls';
import { childrenOf } from '../../domain/base/childrenOf';
import type { DbAdapter } from '../../domain/base/dbAdapter';
import { requireId, requireName } from '../../domain/base/idRules';
import { isRecord } from '../../domain/base/isRecord';
import { isSecureLink } from '../../domain/base/links';
import { readToSave } from '../line/whileHere';
import { fetchPhotoFlags, PHOTO_FLAGS } from './photoFlags';
import { DECIDED } from './seenRecords';
import { stamp } from './stamp';

type Reason = 'wrong' | 'outdated';

/** A report that is waiting for a decision. */
export interface OpenPhotoReport {
  playerId: string;
  name: string;
  club: string;
  /** The picture that was reported. */
  photo: string;
  reason: Reason;
  /** How many people reported it. */
  count: number;
  ts: number;
}

const REPORTS = 'app_data/photoreports';
const MAX_NAME = 60;
const DECISIONS = { keep: 'kept', remove: 'removed' } as const;

const requirePlayer = (id: unknown): string => requireId(id, 'Invalid player id');

const readReason = (reason: unknown): Reason => (reason === 'outdated' ? 'outdated' : 'wrong');

const record = (value: unknown): Record<string, unknown> => (isRecord(value) ? value : {});

const openReport = ([playerId, value]: [string, unknown]): OpenPhotoReport[] => {
  const { status, name, club, photo, reason, by, ts } = record(value);
  if (status !== 'open') return [];
  return [
    {
      playerId,
      name: cleanLabel(name, MAX_NAME) || '?',
      club: cleanLabel(club, MAX_NAME),
      photo: String(photo ?? ''),
      reason: readReason(reason),
      count: childrenOf(by).length,
      ts: Number(ts) || 0,
    },
  ];
};

/** Players' pictures that people reported as wrong or out of date, and what was decided about them. */
export const createPhotoReportStore = (db: DbAdapter) => ({
  /** Joins the earlier reports of the same picture. A picture that was kept stays kept. */
  report: async (
    user: string,
    player: { id: number | string; name: string; photo?: string | null },
    club = '',
    reason: Reason = 'wrong',
  ): Promise<void> => {
    const reporter = requireName(user);
    const playerId = requirePlayer(player.id);
    const { photo } = player;
    if (!isSecureLink(photo)) throw new Error('This player has no picture to report');
    const now = Date.now();
    await db.transact(`${REPORTS}/${playerId}`, stored => {
      const before = record(stored);
      const isSame = before.photo === photo;
      return {
        name: cleanLabel(player.name, MAX_NAME),
        club: cleanLabel(club, MAX_NAME),
        photo,
        reason: readReason(reason),
        status: isSame && before.status === 'kept' ? 'kept' : 'open',
        by: { ...(isSame ? record(before.by) : {}), [reporter]: now },
        ts: now,
      };
    });
  },

  fetchFlags: () => fetchPhotoFlags(db),

  /** The most reported first, then the newest. */
  listOpen: async (): Promise<OpenPhotoReport[]> =>
    childrenOf(await db.get(REPORTS))
      .flatMap(openReport)
      .sort((a, b) => b.count - a.count || b.ts - a.ts),

  resolve: async (
    by: string,
    { playerId, photo }: Pick<OpenPhotoReport, 'playerId' | 'photo'>,
    action: keyof typeof DECISIONS,
  ): Promise<void> => {
    if (!Object.hasOwn(DECISIONS, action)) throw new Error('Unknown action');
    const id = requirePlayer(playerId);
    const { by: resolvedBy, ts } = stamp(by);
    const now = record(await readToSave(db, `${REPORTS}/${id}`));
    if (now.photo === photo && now.status !== 'open') throw new Error(DECIDED);
    if (action === 'remove') {
      await db.set(`${PHOTO_FLAGS}/${id}`, { bad: true, photo, by: resolvedBy, ts });
    }
    await db.transact(`${REPORTS}/${id}`, stored => {
      const report = record(stored);
      // There is a new report by now, of a picture that nobody has looked at yet.
      if (report.photo !== photo) return undefined;
      return { ...report, status: DECISIONS[action], resolvedBy, ts };
    });
  },
});
