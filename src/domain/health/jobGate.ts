import { HOUR_MS, MINUTE_MS } from '../base/time';

/** Which of the server's scheduled jobs runs next, and whether they all keep pace. */

/** Every job with its interval in ms. Of two that are equally overdue, the first here goes first. */
export const JOB_EVERY = [
  { name: 'news', every: 24 * HOUR_MS },
  { name: 'videos', every: 8 * HOUR_MS },
  { name: 'videosources', every: 15 * MINUTE_MS },
  { name: 'fpl', every: 60 * HOUR_MS },
  { name: 'ai', every: 12 * HOUR_MS },
  { name: 'sdetail', every: 6 * HOUR_MS },
  { name: 'identity', every: 24 * HOUR_MS },
  { name: 'recapdiag', every: 12 * HOUR_MS },
  { name: 'egyptprobe', every: 12 * HOUR_MS },
] as const;
export type JobName = (typeof JOB_EVERY)[number]['name'];

interface ScheduledJob {
  name: string;
  /** Interval in ms. */
  every: number;
}

/** Times in ms; each is missing when that has never happened. */
export interface JobRecord {
  /** When it last finished. */
  last?: number;
  /** When it last failed. */
  fail?: number;
  /** When it was started without finishing since: a run that was cut off leaves this behind. */
  tried?: number;
  /** When a run last took hold of it. */
  lease?: number;
}
export type JobRecords = Readonly<Record<string, JobRecord | null | undefined>>;

/** For how long a lease, a failure or a start keeps the job from being started again. */
export const LEASE_HOLD_MS = 8 * MINUTE_MS;
const FAIL_WAIT_MS = HOUR_MS;
const TRY_WAIT_MS = 25 * MINUTE_MS;
/** A job is due when this share of its interval has passed. */
const DUE_SHARE = 0.9;
/** Late and stalled: this many intervals, plus some extra time. */
const LATE_FACTOR = 1.5;
const LATE_GRACE_MS = 20 * MINUTE_MS;
const STALLED_FACTOR = 3;
const STALLED_GRACE_MS = 30 * MINUTE_MS;

const timeOf = (value: unknown): number =>
  typeof value === 'number' && Number.isFinite(value) ? value : 0;

const isWithin = (time: unknown, wait: number, now: number): boolean =>
  timeOf(time) !== 0 && now - timeOf(time) < wait;

const ageOf = (record: JobRecord | null | undefined, now: number): number =>
  now - timeOf(record?.last);

export const isDue = (
  { every }: ScheduledJob,
  record: JobRecord | null | undefined,
  now: number,
): boolean =>
  !isWithin(record?.lease, LEASE_HOLD_MS, now) &&
  !isWithin(record?.fail, FAIL_WAIT_MS, now) &&
  !isWithin(record?.tried, TRY_WAIT_MS, now) &&
  ageOf(record, now) > every * DUE_SHARE;

/** The due job that is furthest behind, measured by its own interval. */
export const pickJob = <T extends ScheduledJob>(
  jobs: readonly T[],
  records: JobRecords | null | undefined,
  now: number,
): T | null => {
  const behind = ({ name, every }: T): number => ageOf(records?.[name], now) / every;
  return (
    jobs
      .filter(job => isDue(job, records?.[job.name], now))
      .sort((a, b) => behind(b) - behind(a))[0] ?? null
  );
};

/** What a call of the job runner can end in. */
export const DECISION_STEPS = ['lease', 'nothing_due', 'lost_race', 'picked', 'error'] as const;
export type DecisionStep = (typeof DECISION_STEPS)[number];

/** Tells why the last call did or did not run a job. */
export const decisionNote = <T extends object>(
  step: DecisionStep,
  ts: number,
  extra: T = {} as T,
): { ts: number; step: DecisionStep } & T => ({ ts, step, ...extra });

export interface JobAge extends ScheduledJob {
  /** Since it last finished, in ms. */
  age: number;
}

export interface JobsReport {
  ok: JobAge[];
  late: JobAge[];
  stalled: JobAge[];
  /** Jobs that never finished, and how long ago they failed. */
  never: { name: string; failedAgo: number | null }[];
}

export const jobsOnTime = (
  records: JobRecords | null | undefined,
  now: number,
  every: readonly ScheduledJob[] = JOB_EVERY,
): JobsReport => {
  const report: JobsReport = { ok: [], late: [], stalled: [], never: [] };
  for (const { name, every: interval } of every) {
    const record = records?.[name];
    if (!timeOf(record?.last)) {
      const failed = timeOf(record?.fail);
      report.never.push({ name, failedAgo: failed ? now - failed : null });
      continue;
    }
    const age = Math.max(0, ageOf(record, now));
    const state =
      age > interval * STALLED_FACTOR + STALLED_GRACE_MS
        ? 'stalled'
        : age > interval * LATE_FACTOR + LATE_GRACE_MS
          ? 'late'
          : 'ok';
    report[state].push({ name, age, every: interval });
  }
  return report;
};
