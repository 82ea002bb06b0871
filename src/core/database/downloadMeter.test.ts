import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { createTestStorage } from '../device/testStorage';
import { createDownloadMeter, DL_METER_KEY, meteredAdapter } from './downloadMeter';

beforeEach(() => void vi.useFakeTimers({ now: Date.parse('2026-03-01T12:00:00Z') }));
afterEach(() => void vi.useRealTimers());

test('counts what arrives, by area, and nothing that is sent', async () => {
  const storage = createTestStorage();
  const meter = createDownloadMeter({ storage });
  const db = meteredAdapter(
    createMemoryAdapter({ app_data: { banned: ['Bruno'], room: { a: 1, b: 2 } } }),
    meter,
  );
  await db.get('app_data/banned');
  await db.get('app_data/banned/7');
  await db.get('cache_v2/fixtures/2021');
  db.subscribe('app_data/room/a', () => {});
  db.subscribeLast('app_data/room', 1, () => {});
  await vi.advanceTimersByTimeAsync(0);
  expect(meter.report()).toEqual({
    day: '2026-03-01',
    total: 17,
    rows: [
      { area: 'app_data/banned', n: 2, bytes: 9 },
      { area: 'app_data/room', n: 2, bytes: 8 },
      { area: 'cache_v2/fixtures', n: 1, bytes: 0 },
    ],
  });
  await db.set('cache_v2/fixtures/2021', 'a long text that costs nothing');
  expect(meter.report().total).toBe(17);
});

test('a burst is stored once, and the next page opened that day goes on counting', async () => {
  const storage = createTestStorage();
  const save = vi.spyOn(storage, 'setItem');
  const meter = createDownloadMeter({ storage });
  for (let value = 0; value < 10; value += 1) {
    meter.record('a/b/c', value);
    vi.advanceTimersByTime(100);
  }
  vi.advanceTimersByTime(1399);
  expect(save).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(save).toHaveBeenCalledTimes(1);
  const nextPage = createDownloadMeter({ storage });
  nextPage.record('a/b', 'x');
  expect(nextPage.report().rows).toEqual([{ area: 'a/b', n: 11, bytes: 13 }]);
});

test('midnight UTC starts a new day, and so does an unreadable record', () => {
  const storage = createTestStorage({ [DL_METER_KEY]: '{"day":' });
  const meter = createDownloadMeter({ storage });
  expect(meter.report()).toEqual({ day: '2026-03-01', total: 0, rows: [] });
  vi.setSystemTime(Date.parse('2026-03-01T23:59:59Z'));
  meter.record('a/b', 'late');
  vi.setSystemTime(Date.parse('2026-03-02T00:00:00Z'));
  meter.record('a/b', 'x');
  expect(meter.report()).toMatchObject({ day: '2026-03-02', total: 3 });
});
