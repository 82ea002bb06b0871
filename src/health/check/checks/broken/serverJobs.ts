/*
 * Lists deliberately wrong replacements for the rules that choose a server job, judge whether jobs
 * are on time and describe a decision. Those that call a real function change only its input or
 * its answer, through the references taken below.
 */
import * as jobGate from '../../../../domain/health/jobGate';
import { broken } from '../../broken';

const { decisionNote, isDue, JOB_EVERY, jobsOnTime, pickJob } = jobGate;

/**
 * Copies the records with `tried` emptied in each, so a job that was cut off looks like one never
 * tried. The given records stay as they are, and null gives an empty object.
 */
const withoutTries = (records: jobGate.JobRecords | null | undefined): jobGate.JobRecords =>
  Object.fromEntries(
    Object.entries(records ?? {}).map(([name, record]) => [name, { ...record, tried: undefined }]),
  );

export default [
  broken('jobsOnTimeRule', 'a stalled job is only late', jobGate, 'jobsOnTime', (...given) => {
    // Stalled jobs move to the late list, so no job is lost from the report.
    const { stalled, late, ...others } = jobsOnTime(...given);
    return { ...others, late: [...late, ...stalled], stalled: [] };
  }),
  broken(
    'jobsOnTimeRule',
    'a job has no interval',
    jobGate,
    'JOB_EVERY',
    JOB_EVERY.map(job => (job.name === 'ai' ? { ...job, every: 0 } : job)) as never,
  ),
  broken(
    'jobDecisionNote',
    'the note says no more than its step',
    jobGate,
    'decisionNote',
    (step, ts, extra) => ({ ...extra!, ...decisionNote(step, ts), holder: undefined }),
  ),
  broken('jobDecisionNote', 'a step that nobody can search for', jobGate, 'DECISION_STEPS', [
    'nothing due',
    'picked',
  ] as never),
  broken(
    'jobNoStarvation',
    'a job that was cut off goes first again',
    jobGate,
    'pickJob',
    (jobs, records, now) => pickJob(jobs, withoutTries(records), now),
  ),
  broken(
    'jobNoStarvation',
    'a job that was cut off never runs again',
    jobGate,
    'isDue',
    (job, record, now) => !record?.tried && isDue(job, record, now),
  ),
];
