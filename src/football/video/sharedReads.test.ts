import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Services } from '../../core/services';
import { cachedLeagueFixtures } from './sharedReads';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('a list is shared for five minutes, a failure not at all', async () => {
  const fetchFixtures = vi.fn(async () => ({ matches: [{ id: 1 }] }));
  const football = { fetchFixtures } as unknown as Services['matches'];
  fetchFixtures.mockRejectedValueOnce(new Error('offline'));
  expect(await cachedLeagueFixtures(football, 2021)).toEqual([]);

  const both = [cachedLeagueFixtures(football, 2021), cachedLeagueFixtures(football, 2021)];
  expect(await Promise.all(both)).toEqual([[{ id: 1 }], [{ id: 1 }]]);
  expect(fetchFixtures).toHaveBeenCalledTimes(2);
  await cachedLeagueFixtures(football, 2014);
  vi.advanceTimersByTime(300_000);
  await cachedLeagueFixtures(football, 2021);
  expect(fetchFixtures).toHaveBeenCalledTimes(4);
});
