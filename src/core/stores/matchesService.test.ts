import { expect, test, vi } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { createMatchesService } from './matchesService';

test('an id from a broken link reads nothing and gets the empty answer', async () => {
  const db = createMemoryAdapter({ cache_v2: { teams: { 12: { 34: { name: 'Wrong' } } } } });
  const matches = createMatchesService(db);
  const id = '12/34';
  const empty = { ts: null };
  expect(await matches.fetchFixtures(id)).toEqual({ matches: [], ...empty });
  expect(await matches.fetchStandings(id)).toEqual({ rows: [], ...empty });
  expect(await matches.fetchNews(id)).toEqual({ items: [], ...empty });
  expect(await matches.fetchVideos(id)).toEqual({ items: [], ...empty });
  expect(await matches.fetchScorers(id)).toEqual([]);
  const { fetchTeam, fetchTeamArt, fetchH2H, fetchAI, fetchSDetail, fetchLiveFeed } = matches;
  for (const read of [fetchTeam, fetchTeamArt, fetchH2H, fetchAI, fetchSDetail, fetchLiveFeed]) {
    expect(await read(id)).toBeNull();
  }
  const [timeline, detail, left] = [vi.fn(), vi.fn(), vi.fn()];
  matches.subscribeTimeline('', timeline);
  matches.subscribeDetail(id, detail);
  matches.subscribeDetail(id, left)();
  await vi.waitFor(() => expect(detail).toHaveBeenCalledWith(null));
  expect(timeline).toHaveBeenCalledWith([]);
  expect(left).not.toHaveBeenCalled();
  expect(db.reads).toEqual([]);
});
