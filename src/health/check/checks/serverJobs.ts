/*
 * Judges the server's scheduled jobs in two ways. The first check reads the stored job records and
 * sorts the jobs into on time, late, stalled and never finished, measured against each job's own
 * interval. The other checks need no server: they run the same gate functions on records built
 * around a fixed noon, to prove the limits, the decision note and the turn-taking. A failure there
 * points at the rules, a failure of the first at the jobs themselves.
 */
import { pageNow } from '../../../core/page/pageClock';
import type { Services } from '../../../core/services';
import { HOUR_MS, MINUTE_MS } from '../../../domain/base/time';
import {
  DECISION_STEPS,
  decisionNote,
  isDue,
  JOB_EVERY,
  type JobAge,
  type JobRecords,
  jobsOnTime,
  pickJob,
} from '../../../domain/health/jobGate';
import { fail, feature, pass, warn } from '../answers';
import type { CheckAnswer, CheckContext, SystemCheckDef } from '../check';
import { asking } from '../early';
import { minutesAgo } from '../minutesAgo';

/* ---- What the server's jobs have done ---- */

const intervalText = (ms: number): string =>
  ms >= HOUR_MS ? `${Math.round(ms / HOUR_MS)} h` : `${Math.round(ms / MINUTE_MS)} min`;

/**
 * Only the age is known, not the finishing time. Passing -age with 0 as the present gives the same
 * distance: an age of 300,000 ms reads as 5 minutes ago.
 */
const agoText = ({ age }: JobAge): string => minutesAgo(-age, 0);

/**
 * One entry reads like "videos (13 h ago, normally every 8 h)".
 */
const listJobs = (jobs: readonly JobAge[]): string =>
  jobs
    .map(job => `${job.name} (${agoText(job)}, normally every ${intervalText(job.every)})`)
    .join('; ');

const judgeJobs = async ({ services }: CheckContext): Promise<CheckAnswer> => {
  // Partial makes the type admit that the method may be absent, so that case ends in a warning and
  // not in a thrown error. The method is called detached from its object and so can't rely on
  // "this".
  const { fetchJobStates }: Partial<Services['matches']> = services.matches;
  if (!fetchJobStates) return warn('This build cannot read the job records.');
  // Null means that the records could not be read. An empty object is a valid answer in which no
  // job has finished, and it is handled further down.
  const records = (await fetchJobStates()) as JobRecords | null;
  if (!records) return warn('Could not read the job records right now.');

  const { ok, late, stalled, never } = jobsOnTime(records, pageNow());
  // One stalled job decides the colour, but late ones are still listed, so that the fail hides
  // nothing.
  if (stalled.length) {
    return fail(`Stalled: ${listJobs(stalled)}${late.length ? `. Late: ${listJobs(late)}` : ''}`);
  }
  if (late.length) return warn(`Late: ${listJobs(late)}`);
  // Compares ages as shares of the interval, not in hours: 10 minutes into 15 (0.67) is further
  // behind than 4 hours into 8 (0.5). toSorted leaves the list itself unchanged.
  const [last] = ok.toSorted((a, b) => b.age / b.every - a.age / a.every);
  // Nothing is late, stalled or on time at this point, so no job has a finished run to show.
  if (!last) {
    return warn('No job has finished yet (the server runs them in turn, one every 10 minutes).');
  }
  // A job that never finished has no age and can't be late, so it is named here and keeps the
  // answer from being a pass.
  return never.length
    ? warn(
        `${ok.length} jobs on time; never finished yet: ${never.map(({ name }) => name).join(', ')}`,
      )
    : pass(`${ok.length} jobs on time; furthest behind: ${last.name}, finished ${agoText(last)}`);
};

/* ---- The rules that they follow ---- */

const NOON = Date.parse('2026-11-14T12:00:00Z');
/**
 * The names are in the same order as the constants: CHANNELS is the "videosources" job. The "!"
 * relies on both names being in JOB_EVERY; renaming one there leaves undefined here.
 */
const [VIDEOS, CHANNELS] = (['videos', 'videosources'] as const).map(
  wanted => JOB_EVERY.find(({ name }) => name === wanted)!,
) as [JobAge, JobAge];

const proveOnTimeRule = (): CheckAnswer => {
  // The baseline puts every job half an interval back, so each is on time and a case below can
  // disturb just one of them.
  const fresh = Object.fromEntries(
    JOB_EVERY.map(({ name, every }) => [name, { last: NOON - every / 2 }]),
  );
  const reportWith = (changed: JobRecords) => jobsOnTime({ ...fresh, ...changed }, NOON);
  const { ok } = reportWith({});
  // With the 8 hour interval of this job, 13 hours are 1.6 intervals, past the late limit of 1.5.
  // The 25 hours in the next case are 3.1, past the stalled limit of 3.
  const { late } = reportWith({ videos: { last: NOON - 13 * HOUR_MS } });
  const { stalled } = reportWith({ videos: { last: NOON - 25 * HOUR_MS } });
  // A recorded failure without a finished run must count as never finished, however recent it is.
  const { never } = reportWith({ videosources: { fail: NOON - 5 * MINUTE_MS } });
  // The list must hold this job and no other, which also shows that the change did not spill over
  // to the rest.
  const isOnly = (jobs: readonly { name: string }[], name: string): boolean =>
    jobs.length === 1 && jobs[0]?.name === name;

  const isRight =
    JOB_EVERY.every(({ every }) => Number.isFinite(every) && every > 0) &&
    ok.length === JOB_EVERY.length &&
    isOnly(late, 'videos') &&
    isOnly(stalled, 'videos') &&
    isOnly(never, 'videosources');
  return isRight
    ? pass('on time, late (past 1.5 intervals), stalled (past 3) and never-finished are told apart')
    : fail(
        `unexpected: ok=${ok.length} late=${late.length} stalled=${stalled.length} never=${never.length}`,
      );
};

const proveNote = (): CheckAnswer => {
  // The extra details must end up beside ts and step in one flat object, because the test below
  // reads them there.
  const note = decisionNote('lease', 1000, { holder: 'league 9017', ageSec: 90 });
  const isRight =
    DECISION_STEPS.every(step => /^[a-z_]+$/.test(step)) &&
    DECISION_STEPS.includes('picked') &&
    DECISION_STEPS.includes('nothing_due') &&
    note.ts === 1000 &&
    note.step === 'lease' &&
    note.holder === 'league 9017' &&
    note.ageSec === 90;
  return isRight
    ? pass(`${DECISION_STEPS.length} kinds of decision are recorded: ${DECISION_STEPS.join(', ')}`)
    : fail(`unexpected note ${JSON.stringify(note)} or step names ${DECISION_STEPS.join(',')}`);
};

/**
 * CHANNELS is listed first and is much further behind: 12 hours at a 15 minute interval are 48
 * intervals, against 1.1 for VIDEOS with 9 of 8 hours. Only its attempt 5 minutes ago can let
 * VIDEOS go first.
 */
const proveTurns = (): CheckAnswer => {
  const records = {
    videosources: { last: NOON - 12 * HOUR_MS, tried: NOON - 5 * MINUTE_MS },
    videos: { last: NOON - 9 * HOUR_MS },
  };
  const next = pickJob([CHANNELS, VIDEOS], records, NOON)?.name;
  // One millisecond more than 25 minutes since the attempt. The job must be due again by then, so
  // a longer wait in the gate would fail this proof.
  const waited = { last: NOON - 12 * HOUR_MS, tried: NOON - 25 * MINUTE_MS - 1 };
  const isRetried = isDue(CHANNELS, waited, NOON);
  // Finished 20 minutes ago with a 15 minute interval and no attempt noted, so it is due in the
  // ordinary way.
  const isNext = isDue(CHANNELS, { last: NOON - 20 * MINUTE_MS }, NOON);
  return next === 'videos' && isRetried && isNext
    ? pass(
        'a job tried 5 minutes ago and not finished is skipped; the next overdue job runs; after the wait it is tried again',
      )
    : fail(`unexpected: next=${next} retryAfterWait=${isRetried} finishedRun=${isNext}`);
};

export default [
  feature({
    id: 'jobsOnTime',
    label: 'Server jobs are on time (news, videos, match stats, AI previews, recap report ...)',
    fix: 'A job listed here has not finished for much longer than its normal interval. Open Control room > API health, then check the outside cron service (the /api/jobs entry must run every 10 minutes) and Vercel. The note at cache_v2/meta/jobsrun says what the server decided on its last call.',
    ...asking(judgeJobs),
  }),
  feature({
    id: 'jobsOnTimeRule',
    label: 'The on-time rule tells a late job from a stalled one, and every job has an interval',
    fix: 'Pure code check. If it fails, jobsOnTime/JOB_EVERY in src/domain/jobGate were changed.',
    run: proveOnTimeRule,
  }),
  feature({
    id: 'jobDecisionNote',
    label: "The server's backup job runner leaves a note of what it decided on every call",
    fix: "Pure code check. If it fails, src/domain/jobGate decisionNote/DECISION_STEPS were changed; the note is how 'why did no job run?' is answered (cache_v2/meta/jobsrun).",
    run: proveNote,
  }),
  feature({
    id: 'jobNoStarvation',
    label:
      'A scheduled job that was started and never finished waits before it is tried again, so the other jobs still run',
    fix: "Pure code check. If it fails, src/domain/jobGate was changed: restore the 'tried' rule.",
    run: proveTurns,
  }),
] satisfies SystemCheckDef[];
