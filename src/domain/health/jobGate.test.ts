/*
 * Checks the job gate at the edges of its time limits: when one job is due, which of several goes
 * first, and how the report sorts them by age. Times are set relative to a fixed `NOW`, often 1 ms
 * to either side of a limit.
 */
import { expect, test } from 'vitest';
import { isDue, JOB_EVERY, type JobRecord, type JobRecords, jobsOnTime, pickJob } from './jobGate';

const NOW = Date.parse('2026-11-14T12:00:00Z');
const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

test.each<[string, JobRecord, boolean]>([
  ['never ran', {}, true],
  ['at exactly 0.9 of its interval', { last: NOW - 0.9 * 8 * HOUR }, false],
  ['just past that', { last: NOW - 0.9 * 8 * HOUR - 1 }, true],
  ['held by a young lease', { last: 1, lease: NOW - 8 * MINUTE + 1 }, false],
  ['with a lease of eight minutes', { last: 1, lease: NOW - 8 * MINUTE }, true],
  ['failed less than an hour ago', { last: 1, fail: NOW - 59 * MINUTE }, false],
  ['cut off 25 minutes ago', { last: 1, tried: NOW - 25 * MINUTE }, true],
])('a job %s', (_, record, due) => {
  expect(isDue({ name: 'videos', every: 8 * HOUR }, record, NOW)).toBe(due);
});

test('the one furthest behind goes first, but a job that is cut off again and again holds up nobody', () => {
  // Without records all jobs have the same age, so the shortest interval is furthest behind.
  expect(pickJob(JOB_EVERY, null, NOW)?.name).toBe('videosources');
  const records: JobRecords = {
    ...Object.fromEntries(JOB_EVERY.map(({ name }) => [name, { last: NOW }])),
    videosources: { last: NOW - 12 * HOUR, tried: NOW - 5 * MINUTE },
    videos: { last: NOW - 9 * HOUR },
  };
  // `videosources` is 48 intervals behind and `videos` only 1.125, but a start 5 minutes ago still
  // holds the first one back.
  expect(pickJob(JOB_EVERY, records, NOW)?.name).toBe('videos');
  expect(pickJob(JOB_EVERY, records, NOW + 20 * MINUTE)?.name).toBe('videosources');
});

test('tells on time, late, stalled and never finished apart', () => {
  // The limit for an interval of 8 hours: 1.5 * 8 hours plus 20 minutes.
  const late = 12 * HOUR + 20 * MINUTE;
  const report = jobsOnTime(
    {
      news: { last: NOW + HOUR },
      videos: { last: NOW - late - 1 },
      ai: { last: NOW - 36 * HOUR - 30 * MINUTE - 1 },
      fpl: { fail: NOW - 5 * MINUTE },
    },
    NOW,
  );
  expect(report).toMatchObject({
    ok: [{ name: 'news', age: 0 }],
    late: [{ name: 'videos', age: late + 1 }],
    stalled: [{ name: 'ai' }],
  });
  // Nine jobs less the three that have finished; `fpl` is second because `videosources` comes
  // before it.
  expect(report.never).toHaveLength(6);
  expect(report.never[1]).toEqual({ name: 'fpl', failedAgo: 5 * MINUTE });
  // Exactly at the limit still counts as on time.
  expect(jobsOnTime({ videos: { last: NOW - late } }, NOW).ok).toHaveLength(1);
});
