import { expect, test, vi } from 'vitest';
import type { TeamRecord } from '../../domain/clubs/footballRecords';
import { type ClubMatchesRepo, gatherClub } from './useClubData';

const TEAM = { id: 57, name: 'Arsenal FC' };
const clubIn = (...leagueIds: number[]) => ({ ...TEAM, leagueIds }) as TeamRecord;
const video = (id: string, title: string, ts: number) => ({ id, title, ts, thumb: '', url: '' });

const repoWith = (changes: object = {}) =>
  ({
    fetchFixtures: vi.fn(async () => ({ matches: [] })),
    fetchStandings: vi.fn(async () => ({ rows: [] })),
    fetchScorers: vi.fn(async () => []),
    fetchFplStats: vi.fn(async () => ({ 7: { goals: 3 } })),
    fetchTeamArt: vi.fn(async () => null),
    fetchNews: vi.fn(async () => ({ items: [{ title: 'Saka signs', link: 'https://n' }] })),
    fetchVideos: vi.fn(async () => ({ items: [video('own', 'Training', 1)] })),
    fetchSourceFeeds: vi.fn(async () => ({
      items: [video('goal', 'Arsenal 2-0 Everton', 2), video('other', 'Leeds 1-1 Fulham', 3)],
    })),
    ...changes,
  }) as unknown as ClubMatchesRepo;

test('a club’s table is the first that lists it; a scorer’s goals in all leagues count', async () => {
  const tables: Record<number, object[]> = { 2021: [], 2001: [{ team: { id: 57 }, position: 3 }] };
  const repo = repoWith({
    fetchStandings: async (id: number) => ({ rows: tables[id] }),
    fetchScorers: async (id: number) => [{ playerId: 7, goals: id === 2001 ? 2 : 9 }],
  });
  const { rows, stats, fpl } = await gatherClub(repo, TEAM, clubIn(2021, 2001));
  expect([rows?.leagueId, stats?.get(7)?.goals, fpl?.[7]?.goals]).toEqual([2001, 11, 3]);
});

test('a rival whose name stands in the club’s own one keeps his videos', async () => {
  const espanyol = { id: 5, name: 'RCD Espanyol de Barcelona', leagueIds: [2014] };
  const barcelona = { id: 6, name: 'FC Barcelona', leagueIds: [2014] };
  const repo = repoWith({
    fetchFixtures: async () => ({ matches: [{ id: 1, homeTeam: espanyol, awayTeam: barcelona }] }),
    fetchVideos: async () => null,
    fetchSourceFeeds: async () => ({
      items: [
        video('his', 'Barcelona 1-1 Girona', 3),
        video('both', 'HIGHLIGHTS | Barcelona 6-0 Espanyol', 2),
        video('own', 'Getafe 0-2 Espanyol', 1),
      ],
    }),
  });
  const videosOf = async (club: object) => {
    const { videos } = await gatherClub(repo, club as TeamRecord, club as TeamRecord);
    return videos.map(({ id }) => id);
  };
  expect(await videosOf(espanyol)).toEqual(['both', 'own']);
  expect(await videosOf(barcelona)).toEqual(['his', 'both']);
});

test('what can’t be read is left out, and what no league is needed for still comes', async () => {
  const fails = async () => {
    throw new Error('offline');
  };
  const repo = repoWith({ fetchFixtures: fails, fetchStandings: fails, fetchVideos: fails });
  const found = await gatherClub(repo, TEAM, clubIn(2001));
  expect(found).toMatchObject({ matches: [], rows: null, fpl: null, news: [{}] });
  expect(found.videos.map(({ id }) => id)).toEqual(['goal']);
  expect(repo.fetchFplStats).not.toHaveBeenCalled();
  expect((await gatherClub(repoWith(), TEAM, null)).videos.map(({ id }) => id)).toEqual([
    'goal',
    'own',
  ]);
});
