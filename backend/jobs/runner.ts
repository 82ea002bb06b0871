import { createQueue } from '../../src/domain/base/createQueue';
import { isRecord } from '../../src/domain/base/isRecord';
import { MINUTE_MS } from '../../src/domain/base/time';
import {
  type DecisionStep,
  decisionNote,
  JOB_EVERY,
  type JobName,
  type JobRecord,
  pickJob,
} from '../../src/domain/health/jobGate';
import { pastTime } from '../base/clock';
import type { Database } from '../database/database';
import type { Counts } from './counts';

export interface JobTools {
  /** Whatever is read through this counts as read by jobs. */
  database: Database;
  /** Game time in ms. */
  now: number;
  /** Matches are on, and people are waiting for what the job brings. */
  isHot: boolean;
}

export type Jobs<T = unknown> = Readonly<Record<JobName, (tools: JobTools) => Promise<T>>>;

interface JobRunner<J extends Jobs> {
  /** Makes as many calls as have fallen due since the last one: each picks one job at most. */
  follow(now: number): Promise<void>;
  /** Runs a job out of turn, once the one that is running is done. */
  run<N extends JobName>(
    name: N,
    options: { now: number; isHot?: boolean },
  ): Promise<Awaited<ReturnType<J[N]>>>;
}

export const JOB_RECORDS = 'cache_v2/meta/jobs';
const LAST_CALL = 'cache_v2/meta/jobsrun';
const CALL_EVERY_MS = 10 * MINUTE_MS;

/** A job that could reach none of its sources has failed, though nothing was thrown. */
const isOutage = (result: unknown): boolean => isRecord(result) && result.outage === true;

const callsUntil = (ms: number): number => Math.floor(ms / CALL_EVERY_MS);

export const createJobRunner = <J extends Jobs>(
  database: Database,
  counts: Counts,
  jobs: J,
): JobRunner<J> => {
  const counted = counts.counted(database, '_jobs');
  /** How long each job last took, in real ms. */
  const took: Partial<Record<JobName, number>> = {};
  let running: { name: JobName; since: number } | null = null;
  const inTurn = createQueue();

  const work = async (name: JobName, now: number, isHot: boolean): Promise<unknown> => {
    const record = `${JOB_RECORDS}/${name}`;
    const startedAt = performance.now();
    let isOk = false;
    running = { name, since: now };
    await database.write(`${record}/tried`, now);
    try {
      const result = await jobs[name]({ database: counted, now, isHot });
      await database.writeAll(
        isOutage(result)
          ? { [`${record}/fail`]: now }
          : { [`${record}/last`]: now, [`${record}/tried`]: null },
      );
      isOk = true;
      return result;
    } catch (error) {
      await database.write(`${record}/fail`, now);
      throw error;
    } finally {
      running = null;
      took[name] = Math.round(performance.now() - startedAt);
      counts.call(`job ${name}`, 'robot', isOk);
    }
  };

  const run = ((name: JobName, { now, isHot = false }: { now: number; isHot?: boolean }) =>
    inTurn(() => work(name, now, isHot))) as JobRunner<J>['run'];

  const recordsAt = (now: number): Record<string, JobRecord> =>
    Object.fromEntries(
      database.keys(JOB_RECORDS).map(name => {
        const times = Object.entries(database.read(`${JOB_RECORDS}/${name}`) ?? {});
        return [name, Object.fromEntries(times.map(([key, time]) => [key, pastTime(time, now)]))];
      }),
    );

  /** Answers whether the next call may find something to do as well. */
  const call = async (now: number): Promise<boolean> => {
    const records = recordsAt(now);
    const note = (step: DecisionStep, extra: object = {}): Promise<void> => {
      const ago = JOB_EVERY.flatMap(({ name }) => {
        const last = records[name]?.last;
        return last ? [[name, now - last]] : [];
      });
      const facts = { ago: Object.fromEntries(ago), took, ...extra };
      return database.write(LAST_CALL, decisionNote(step, now, facts));
    };
    if (running) {
      const { name, since } = running;
      await note('lease', { holder: name, ageSec: Math.round((now - since) / 1000) });
      return false;
    }
    const job = pickJob(JOB_EVERY, records, now);
    await note(job ? 'picked' : 'nothing_due', job ? { job: job.name } : {});
    if (!job) return false;
    await run(job.name, { now }).catch(error =>
      console.error(`The job ${job.name} failed:`, error),
    );
    return true;
  };

  return {
    run,
    follow: async now => {
      let calls = callsUntil(now) - callsUntil(pastTime(database.read(`${LAST_CALL}/ts`), now));
      // After a pause, everything that fell due in it runs now.
      while (calls > 0 && (await call(now))) calls -= 1;
    },
  };
};
