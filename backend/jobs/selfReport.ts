/*
 * Builds a report on the server's health from the database, the request counts and the room on the
 * disk, and stores it both as the latest one and in a history by day. The owner is then sent a
 * morning summary and the alerts that are due, and the download alarm runs last. What was told is
 * noted only once a notice has got through, so a failed one is not taken for told. A smaller check
 * builds a report from the backup facts alone and neither stores nor sends anything.
 */
import { isRecord } from '../../src/domain/base/isRecord';
import { DAY_MS, HOUR_MS } from '../../src/domain/base/time';
import { toList } from '../../src/domain/base/toList';
import { buildPulse, type PulseInputs } from '../../src/domain/health/buildPulse';
import { runDownloadAlarm } from '../../src/domain/health/downloadAlarm';
import { type JobRecords, jobsOnTime } from '../../src/domain/health/jobGate';
import type { PulseLevel, PulseLight, PulseReport } from '../../src/domain/health/pulse';
import { alertsDue, isMorningWindow, pulsePushText } from '../../src/domain/health/pulseAlerts';
import { ACTIVE_LEAGUES } from '../../src/domain/match/leagues';
import { OWNER_NAME } from '../../src/domain/people/owner';
import type { Notice } from '../../src/domain/people/passwordNotices';
import { hasRoom } from '../base/blobs';
import { pastTime } from '../base/clock';
import type { Database } from '../database/database';
import type { Push } from '../push/push';
import { BACKUP_NOTES } from './backups';
import { type Counts, dayOf } from './counts';
import { readLoss } from './losses';
import { JOB_RECORDS } from './runner';

const META = 'cache_v2/meta';
const ERRORS = 'errorlog';
/** What the owner has been told, and when. */
const TOLD = 'server_private/pulse';
export const LAST_BACKUP = `${BACKUP_NOTES}/ts`;
const TODAY_PAGE = '/#/admin-today';
const DOWNLOADS_PAGE = '/#/admin-api';

const DAYS_KEPT = 31;
/**
 * The order matters: `worseOf` compares levels by their position here, so they have to run from
 * best to worst.
 */
const LEVELS: readonly PulseLevel[] = ['ok', 'warn', 'bad'];

interface DayEntry {
  level: PulseLevel;
  issues: number;
}

const worseOf = (a: DayEntry, b: DayEntry): DayEntry => {
  // The number of issues decides only between equal levels: bad with 1 issue is worse than warn
  // with 5, and warn with 4 is worse than warn with 2. On a full tie, `b` is taken.
  const worse = LEVELS.indexOf(a.level) - LEVELS.indexOf(b.level) || a.issues - b.issues;
  return worse > 0 ? a : b;
};

/**
 * A light that is neither warn nor bad, such as an unknown one, is no issue.
 */
const entryOf = ({ level, lights }: PulseReport): DayEntry => ({
  level,
  issues: lights.filter(light => light.level === 'warn' || light.level === 'bad').length,
});

/** A phone shows only the beginning: that has to say it when everything may be lost. */
const backupFirst = (report: PulseReport): PulseReport => {
  // Only a backup light that is bad moves to the front; all others keep their order. The result is
  // a new report, so the one passed in stays as it was.
  const isUrgent = ({ id, level }: PulseLight): boolean => id === 'backup' && level === 'bad';
  const { lights } = report;
  return {
    ...report,
    lights: [...lights.filter(isUrgent), ...lights.filter(light => !isUrgent(light))],
  };
};

/** Said early, while it can still be stored: on a full disk, there are no new reports. */
const LITTLE_ROOM =
  "The server's disk is almost full: uploads are refused, and soon nothing can be saved. Make room there. Old backups lie in data/backups/, uploaded files in data/blobs/.";

/** Reports how the server is doing, and tells the owner what can't wait. */
interface SelfReport {
  write(now: number): Promise<void>;
  /** Whether the last report was alarmed about backups, and the next one won't be. */
  isBackupMended(now: number): Promise<boolean>;
}

/**
 * Undefined when there is no report yet or it has no light for backups.
 */
const backupLevel = (report: PulseReport | null): PulseLevel | 'unknown' | undefined =>
  report?.lights.find(({ id }) => id === 'backup')?.level;

export const createSelfReport = (
  dataDir: string,
  database: Database,
  push: Push,
  counts: Counts,
): SelfReport => {
  const timeAt = (path: string, now: number): number => pastTime(database.read(path), now);

  const errorsSince = (times: readonly number[], since: number): number =>
    times.filter(ts => ts >= since).length;

  // Kept apart from `gather` so that `isBackupMended` can do without the rest. A recorded loss
  // goes before the warning about the disk, whose room is looked at only when there is no such
  // loss.
  const gatherBackup = async (now: number): Promise<PulseInputs> => ({
    now,
    backupTs: timeAt(LAST_BACKUP, now),
    lost: readLoss(database)?.text ?? ((await hasRoom(dataDir)) ? null : LITTLE_ROOM),
  });

  const gather = async (now: number): Promise<PulseInputs> => {
    const tick = database.read(`${META}/tickrun`);
    // One time for each stored error. Those of the last hour are counted in the day's number as
    // well.
    const errors = database.keys(ERRORS).map(key => timeAt(`${ERRORS}/${key}/ts`, now));
    const refreshed = ACTIVE_LEAGUES.map(({ id }) => [
      id,
      timeAt(`cache_v2/fixtures/${id}/ts`, now),
    ]);
    return {
      ...(await gatherBackup(now)),
      reqs: counts.calls(),
      tickTs: timeAt(`${META}/tickrun/ts`, now),
      silent: isRecord(tick) ? toList<string>(tick.silent) : [],
      espn: database.read(`${META}/espnself`) as PulseInputs['espn'],
      jobs: jobsOnTime(database.read(JOB_RECORDS) as JobRecords | null, now),
      cursors: Object.fromEntries(refreshed),
      dlRec: database.read(`${META}/serverdl/${dayOf(now)}`),
      gh: database.read(`${META}/ghusage`) as PulseInputs['gh'],
      errors: {
        day: errorsSince(errors, now - DAY_MS),
        hour: errorsSince(errors, now - HOUR_MS),
      },
      players: database.keys('app_data/users').length,
    };
  };

  const store = async (report: PulseReport): Promise<void> => {
    const days = `${META}/pulsedays`;
    const entry = entryOf(report);
    // The day keeps its worst entry, so a problem in the morning still shows after a good report
    // in the evening.
    const before = database.read(`${days}/${report.day}`) as unknown as DayEntry | null;
    const known = database.keys(days);
    // Days in the future were written while the clock was wrong.
    const old = [...known.slice(0, -DAYS_KEPT), ...known.filter(day => day > report.day)];
    // Today's entry has to come last: should today be among the old days, because many future ones
    // are stored, its null is overwritten here.
    await database.writeAll({
      ...Object.fromEntries(old.map(day => [`${days}/${day}`, null])),
      [`${META}/pulse`]: report,
      [`${days}/${report.day}`]: before ? worseOf(before, entry) : entry,
    });
  };

  /** Throws when there are phones but none could be reached: it is then tried again an hour later. */
  const tellOwner = async (notice: Notice): Promise<void> => {
    // An owner without any phone is no failure: the notice then counts as told and is not tried
    // again.
    const { people, sent } = await push.notify([OWNER_NAME], notice);
    if (people && !sent) throw new Error('none of the phones could be reached');
  };

  /** Answers whether the notice got through. */
  const tried = (notice: Notice): Promise<boolean> =>
    tellOwner(notice).then(
      () => true,
      error => {
        console.error(`The owner was not told of ${notice.tag}:`, error);
        return false;
      },
    );

  const tell = async (report: PulseReport, now: number): Promise<void> => {
    const morning = database.read(`${TOLD}/morning`);
    if (isMorningWindow(now, morning === null ? null : String(morning))) {
      const text = pulsePushText(backupFirst(report));
      const notice = { ...text, tag: `msg:pulse:${report.day}`, url: TODAY_PAGE };
      // The day is noted only after success, so a later report can try again while the morning
      // window still allows it.
      if (await tried(notice)) await database.write(`${TOLD}/morning`, report.day);
    }
    const times = Object.entries(database.read(`${TOLD}/sent`) ?? {});
    const sent = Object.fromEntries(times.map(([key, time]) => [key, pastTime(time, now)]));
    for (const { key, label, text } of alertsDue(report, sent, now)) {
      const notice = { title: label, body: text, tag: `msg:${key}`, url: TODAY_PAGE };
      // Noted for each alert by itself: one that fails keeps its earlier time and doesn't hold up
      // those after it.
      if (await tried(notice)) await database.write(`${TOLD}/sent/${key}`, now);
    }
  };

  return {
    write: async now => {
      const report = buildPulse(await gather(now));
      // Stored before anyone is told, so the report is there even when the steps after it fail.
      await store(report);
      await tell(report, now);
      await runDownloadAlarm({
        db: database.adapter(),
        // Uses `tellOwner` and not `tried`, so that the alarm gets the error when no phone could
        // be reached.
        notify: notice => tellOwner({ ...notice, url: DOWNLOADS_PAGE }),
        now,
      });
    },
    isBackupMended: async now => {
      const last = database.read(`${META}/pulse`) as unknown as PulseReport | null;
      // The new report is built only when the last one was bad about backups. It knows nothing but
      // the backup facts, so no other light of it may be used. Any level except bad counts as
      // mended, even warn.
      return (
        backupLevel(last) === 'bad' && backupLevel(buildPulse(await gatherBackup(now))) !== 'bad'
      );
    },
  };
};
