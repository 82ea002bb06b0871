import { createQueue } from '../../src/domain/base/createQueue';
import { unlessFull } from '../../src/domain/base/fullDisk';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../src/domain/base/time';
import { toList } from '../../src/domain/base/toList';
import { decisionNote, type JobName } from '../../src/domain/health/jobGate';
import { pastTime } from '../base/clock';
import type { Database } from '../database/database';
import type { Fixture } from '../football/fixture';
import type { Football } from '../football/football';
import { isOn } from '../football/state';
import type { Push } from '../push/push';
import { BACKUP_COUNT, BACKUP_NOTES, openBackups } from './backups';
import type { Counts } from './counts';
import { writeDataHealth } from './dataHealth';
import type { DataJobs } from './dataJobs';
import { checkClock, createLossWatch, dropSettledLoss, RESTORED, readLoss } from './losses';
import { apiUsage, espnSelf, type GithubUsage, githubUsage } from './outside/figures';
import { earlierAlerts, earlierRuns, healthAtOpening } from './outside/opening';
import { notePeople } from './peaks';
import { createJobRunner, JOB_RECORDS } from './runner';
import { createSelfReport, LAST_BACKUP } from './selfReport';
import { writeTickRun } from './tickRun';

/** What the server does besides football: jobs, backups, and an hourly word on how it is doing. */
export interface Upkeep {
  /** Moves the football on, and does everything else that is due alongside. */
  tick(step: () => Promise<void>): Promise<void>;
  /** Something besides the football went wrong; the football goes on. */
  noteFailure(what: string): void;
  /** Puts one more video online, and reads what all channels show. */
  fetchVideos(): Promise<VideosRead>;
  /** Resolves when nothing is running any more. */
  settled(): Promise<void>;
}

/** What a reading of all channels brought, as the page tells its owner. */
export interface VideosRead {
  sources: { videos: number; errors: string[] };
  clubs: { videos: number };
}

/** What the jobs need to know of the season. */
export interface PlayedSeason {
  football: Football;
  fixtures: readonly Fixture[];
  /** Whether a match is being played. */
  isPlaying(): boolean;
  /** Puts one more goal online. */
  addClip(): Promise<void>;
  /** The scheduled jobs, at work on this season's records. */
  jobs: DataJobs;
}

interface Options {
  dataDir: string;
  database: Database;
  clock(): number;
  push: Push;
  counts: Counts;
  connections(): number;
  season: PlayedSeason;
}

/** UTC hour of the nightly backup. */
const BACKUP_HOUR = 3;
const BACKUP_TRIED = `${BACKUP_NOTES}/tried`;
/** Channels take their time with a match: how many minutes after the final whistle the server looks for videos. */
const VIDEO_MINUTES = [2, 6, 12] as const;
/** For this long after kick-off: more than any match takes. */
const VIDEOS_SOUGHT_MS = 3 * HOUR_MS;

/** Jobs whose only work is a report. */
const REPORTS: readonly JobName[] = ['identity', 'recapdiag', 'egyptprobe'];

const lastNight = (now: number): number =>
  Math.floor((now - BACKUP_HOUR * HOUR_MS) / DAY_MS) * DAY_MS + BACKUP_HOUR * HOUR_MS;

export const openUpkeep = async ({
  dataDir,
  database,
  clock,
  push,
  counts,
  connections,
  season,
}: Options): Promise<Upkeep> => {
  const backups = await openBackups(dataDir, counts.counted(database, '_jobs'));
  const runner = createJobRunner(database, counts, season.jobs);
  const report = createSelfReport(dataDir, database, push, counts);
  const kept = { dataDir, database, backups };
  const checkBackup = createLossWatch(kept);
  const timeAt = (path: string, now: number): number => pastTime(database.read(path), now);
  let failures = 0;
  /** The season has just been brought up to date. */
  let updatedAt = clock();
  let minute = 0;

  const isNew = (unit: number, last: string, now: number): boolean =>
    Math.floor(now / unit) !== Math.floor(timeAt(last, now) / unit);

  const followMinute = async (now: number): Promise<void> => {
    if (Math.floor(now / MINUTE_MS) === minute) return;
    minute = Math.floor(now / MINUTE_MS);
    await writeTickRun(database, { failures, updatedAt });
    failures = 0;
    await notePeople(database, connections(), now);
    await counts.save();
  };

  /** People who saw a match end want to see its goals. */
  const followWhistles = async (now: number): Promise<void> => {
    const readAt = timeAt('cache_v2/meta/videosrc/ts', now);
    const isDue = season.fixtures.some(fixture => {
      if (fixture.kickOff < now - VIDEOS_SOUGHT_MS || fixture.kickOff > now) return false;
      const { length } = season.football.result(fixture);
      return VIDEO_MINUTES.some(minutes => {
        const at = fixture.kickOff + length + minutes * MINUTE_MS;
        return isOn(fixture, now) && at > readAt && at <= now;
      });
    });
    if (isDue) await runner.run('videosources', { now, isHot: true });
  };

  const followNight = async (now: number): Promise<void> => {
    await dropSettledLoss(kept);
    const isMade = !database.read(RESTORED) && timeAt(LAST_BACKUP, now) >= lastNight(now);
    if (isMade || now - timeAt(BACKUP_TRIED, now) < HOUR_MS) return;
    const count = Number(database.read(BACKUP_COUNT)) + 1;
    await database.writeAll({ [BACKUP_TRIED]: now, [BACKUP_COUNT]: count });
    const { ok, problems } = await backups
      .make(now, readLoss(database)?.backup)
      .catch(error => ({ ok: false, problems: [String(error)] }));
    counts.call('nightly backup', 'robot', ok);
    if (!ok) throw new Error(`The backup failed its check: ${problems.join('; ')}`);
    await database.writeAll({ [LAST_BACKUP]: now, [RESTORED]: null });
  };

  /** A backup that was deleted, or that can't be read, doesn't count. */
  const missBackup = async (now: number): Promise<void> => {
    if ((await checkBackup(now)) || !timeAt(LAST_BACKUP, now)) return;
    await database.writeAll({ [LAST_BACKUP]: null, [BACKUP_TRIED]: null });
    await followNight(now);
  };

  const followHour = async (now: number): Promise<void> => {
    if (!isNew(HOUR_MS, 'cache_v2/meta/pulse/ts', now)) return;
    await missBackup(now).catch(error => console.error('There is no backup:', error));
    const github = database.read('cache_v2/meta/ghusage') as unknown as GithubUsage | null;
    await database.writeAll({
      'cache_v2/meta/ghusage': githubUsage(github, now),
      'cache_v2/meta/apiusage': apiUsage(now),
      'cache_v2/meta/espnself': espnSelf(now),
    });
    await writeDataHealth(counts.counted(database, '_jobs'), now);
    await counts.save();
    await report.write(now);
  };

  /** When somebody has repaired the backups, or made room, the report says so at once. */
  const followMending = async (now: number): Promise<void> => {
    if (await report.isBackupMended(now)) await report.write(now);
  };

  /** In this order, so that the report knows of everything else. A failure doesn't hold up the others. */
  const duties = [
    followMinute,
    followWhistles,
    runner.follow,
    followNight,
    followHour,
    followMending,
  ];
  const follow = async (now: number): Promise<void> => {
    for (const duty of duties) {
      await duty(now).catch(error =>
        console.error('Something was left undone:', unlessFull(error, error)),
      );
    }
  };

  const inTurn = createQueue();
  const followInTurn = (): Promise<void> => inTurn(() => follow(clock()));

  /** The days before the season's first moment, as if the server had run then, too. */
  const open = async (now: number): Promise<void> => {
    await database.writeAll(healthAtOpening(season.football, now));
    const lines = 'cache_v2/meta/pushlog/lines';
    await database.write(lines, [...toList(database.read(lines)), ...earlierAlerts(now)]);
    const runs = earlierRuns(now);
    for (const [name, at] of runs) if (REPORTS.includes(name)) await runner.run(name, { now: at });
    await database.writeAll({
      ...Object.fromEntries(runs.map(([name, last]) => [`${JOB_RECORDS}/${name}`, { last }])),
      'cache_v2/meta/jobsrun': decisionNote('nothing_due', now),
    });
  };
  const isFirstStart = database.read('cache_v2/meta/jobsrun') === null;
  if (isFirstStart) await open(clock());
  await dropSettledLoss(kept);
  // Before the next backup: records only ever get lost between two starts.
  await checkBackup(clock());
  await checkClock(kept, clock());
  const loss = readLoss(database);
  if (loss) {
    console.warn(loss.text);
    // The last report knows nothing about the loss, and would stay for up to an hour.
    await database.write('cache_v2/meta/pulse', null);
  }
  // Nobody has to wait for the app while the server does what fell due in its absence, such as a nightly backup.
  const due = followInTurn();
  if (isFirstStart || loss) await due;

  return {
    tick: async step => {
      let isOk = false;
      try {
        await step();
        isOk = true;
        updatedAt = clock();
      } finally {
        if (!isOk) failures += 1;
        counts.tick();
        counts.call('live tick', 'robot', isOk);
        void followInTurn();
      }
    },
    noteFailure: what => {
      failures += 1;
      counts.call(what, 'robot', false);
    },
    fetchVideos: async () => {
      await season.addClip();
      const ofClubs = await runner.run('videos', { now: clock() });
      const isHot = season.isPlaying();
      const { videos, errors } = await runner.run('videosources', { now: clock(), isHot });
      return { sources: { videos, errors }, clubs: { videos: ofClubs } };
    },
    settled: () => inTurn(() => counts.save()),
  };
};
