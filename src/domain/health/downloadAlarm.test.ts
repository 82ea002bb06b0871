/*
 * Drives the alarm through two UTC days on one in-memory database, then checks the counting and
 * summing helpers on small values. The calls in the first test build on each other: each writes
 * the day's record and runs the alarm, whose memory of sent steps stays in the same database, so
 * their order and times matter.
 */
import { expect, test } from 'vitest';
import { createMemoryAdapter } from '../base/memoryAdapter';
import { countingDb } from './countingDb';
import { downloadLevel, MB, monthDownloads, topAreas } from './dlBudget';
import { runDownloadAlarm } from './downloadAlarm';

const NOW = Date.parse('2026-11-20T10:00:00Z');
const HOUR = 3_600_000;

test('the owner hears of each step once a day, and again when the message got lost', async () => {
  const db = createMemoryAdapter();
  const notices: { title: string; body: string; tag: string }[] = [];
  // While this is true the message fails, so the run at 250 MB stores nothing and the run at 260
  // MB still has step 250 to tell.
  let isDown = true;
  const run = async (mb: number, now: number) => {
    const day = new Date(now).toISOString().slice(0, 10);
    // The two totals add up to exactly `mb`, so 249 stays 1 MB below the first step.
    await db.set(`cache_v2/meta/serverdl/${day}`, {
      _total: (mb - 20) * MB,
      _jobs: 20 * MB,
      cache_v2_fixtures: 150 * MB,
    });
    const notify = async (notice: (typeof notices)[number]) => {
      if (isDown) throw new Error('no phone');
      notices.push(notice);
    };
    return runDownloadAlarm({ db, notify, now });
  };

  expect(await run(249, NOW)).toMatchObject({ level: 'yellow', alerted: [] });
  expect(await run(250, NOW)).toMatchObject({ level: 'red', alerted: [], error: 'no phone' });
  isDown = false;
  expect(await run(260, NOW + HOUR)).toMatchObject({ alerted: [250] });
  expect(await run(261, NOW + 2 * HOUR)).toMatchObject({ alerted: [] });
  expect(await run(331, NOW + 3 * HOUR)).toMatchObject({ alerted: [330] });
  // A new UTC day makes both steps new again, but one message covers them: four steps told, three
  // notices.
  expect(await run(340, NOW + 24 * HOUR)).toMatchObject({ alerted: [250, 330] });
  expect(notices.map(({ title, tag }) => [title, tag])).toEqual([
    ['Firebase download today: 260 MB', 'dl:2026-11-20:250'],
    ['⚠️ Firebase download today: 331 MB (over the daily average)', 'dl:2026-11-20:330'],
    ['⚠️ Firebase download today: 340 MB (over the daily average)', 'dl:2026-11-21:330'],
  ]);
  expect(notices[0]!.body).toContain('Biggest today: cache_v2/fixtures 150 MB.');
});

test('counts what is read by area; a month is the sum of its days', async () => {
  const db = countingDb(createMemoryAdapter({ a: { b: { c: 'xy', d: 1 } } }));
  await db.get('a/b/c');
  await db.get('a/b');
  await db.get('a/nothing');
  // "xy" costs 4 with its quotes and the object around it 16, which makes 20; a missing value
  // costs 0 but still names its area.
  expect(db.stats()).toEqual({ bytes: 20, by: { 'a/b': 20, 'a/nothing': 0 } });

  expect(downloadLevel(150 * MB)).toBe('yellow');
  expect(topAreas({ _total: 9, x: 1, cache_v2_live: 5, y: -1, z: 'many' })).toEqual([
    { key: 'cache_v2/live', bytes: 5 },
    { key: 'x', bytes: 1 },
  ]);
  const days = { '2026-11-30': { _total: 5 }, '2026-12-01': { _total: 1, _jobs: 2 } };
  const month = monthDownloads(days, Date.parse('2026-12-01T00:00:00Z'));
  expect(month).toMatchObject({ bytes: 3, days: 1, first: '2026-12-01' });
});
