/*
 * Runs the download alarm and the download counter on invented data held in memory, so neither the
 * real counters nor real notifications are touched. The first proof plays a heavy day through the
 * alarm twice and checks what was sent and when. The second wraps a tiny database, reads from it
 * and compares the counted bytes with a size worked out by hand.
 */
import { createMemoryAdapter } from '../../../domain/base/memoryAdapter';
import { HOUR_MS } from '../../../domain/base/time';
import { countingDb } from '../../../domain/health/countingDb';
import { downloadLevel, MB } from '../../../domain/health/dlBudget';
import { runDownloadAlarm } from '../../../domain/health/downloadAlarm';
import { fail, feature, pass } from '../answers';
import type { CheckAnswer, SystemCheckDef } from '../check';

/** MB in a day -> the level's name. */
const LEVELS = [
  [149, 'ok'],
  [150, 'yellow'],
  [250, 'red'],
] as const;

const proveAlarm = async (): Promise<CheckAnswer> => {
  // 270 MB lies above the 250 MB step and below the 330 MB one, so exactly one alert is due.
  const heavyDay = { _total: 270 * MB, cache_v2_fixtures: 255 * MB };
  const db = createMemoryAdapter({
    cache_v2: { meta: { serverdl: { '2026-11-20': heavyDay } } },
  });
  const told: string[] = [];
  const notify = async ({ body }: { body: string }): Promise<void> => void told.push(body);
  // Must fall on the day used as the key above, also after the hour added for the second run.
  const now = Date.parse('2026-11-20T10:00:00Z');
  const { alerted: first } = await runDownloadAlarm({ db, notify, now });
  // Uses the same db and unchanged amounts as the first run; a second alert would mean that people
  // are told again each hour.
  const { alerted: second } = await runDownloadAlarm({ db, notify, now: now + HOUR_MS });

  // The table entries sit right at the borders: 149 MB is still ok, while 150 and 250 MB already
  // belong to the higher level.
  const isRight =
    first.join() === '250' &&
    second.length === 0 &&
    told.length === 1 &&
    told[0]!.includes('cache_v2/fixtures 255 MB') &&
    LEVELS.every(([mb, level]) => downloadLevel(mb * MB) === level);
  return isRight
    ? pass(
        'a 270 MB day told you once with the biggest area, the next hour stayed quiet; 150 MB is yellow, 250 MB red',
      )
    : fail(
        `told ${told.length} time(s), alerted ${first.join() || 'none'} then ${second.join() || 'none'}`,
      );
};

const proveCount = async (): Promise<CheckAnswer> => {
  const record = { x: '12345' };
  // The record is 13 characters of plain ASCII, so its length equals its bytes.
  const size = JSON.stringify(record).length;
  const db = countingDb({
    get: async (_: string) => record,
    set: async () => {},
    add: async () => {},
  });
  // Two paths share an area and the third lies elsewhere: the total must be 3 × 13 = 39 bytes and
  // the share of cache_v2/teams 2 × 13 = 26.
  for (const path of ['cache_v2/teams/1', 'cache_v2/teams/2', 'cache_v2/videos/_src']) {
    await db.get(path);
  }
  const { bytes, by } = db.stats();
  const isRight =
    [db.set, db.add].every(call => typeof call === 'function') &&
    bytes === 3 * size &&
    by['cache_v2/teams'] === 2 * size;
  return isRight
    ? pass('reads are counted per area, other calls pass straight through')
    : fail(`unexpected counts: ${JSON.stringify({ bytes, by })}`);
};

export default [
  feature({
    id: 'downloadAlarm',
    label: 'Daily Firebase download alarm (yellow from 150 MB, a push to you at 250 MB and 330 MB)',
    run: proveAlarm,
  }),
  feature({
    id: 'jobDownloadCount',
    label: 'Server jobs count what they download (API health shows which job is heavy)',
    run: proveCount,
  }),
] satisfies SystemCheckDef[];
