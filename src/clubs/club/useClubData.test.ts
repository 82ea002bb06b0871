import { expect, test, vi } from 'vitest';
import type { Match } from '../../domain/match/match';
import {
  type ClubMatchesRepo,
  type OpenTeam,
  readLeagues,
  readOwn,
  readScorers,
  videosOf,
} from './useClubData';

const TEAM = { id: 57, name: 'Arsenal FC' };
const video = (id: string, title: string, ts: number) => ({ id, title, ts, thumb: '', url: '' });

const repoWith = (changes: object = {}) =>
  ({
    fetchFixtures: vi.fn(async () => ({ matches: [] })),
    fetchStandings: vi.fn(async () => ({ rows: [] })),
    fetchScorers: vi.fn(async () => []),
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
  const { rows } = await readLeagues(repo, TEAM, [2021, 2001]);
  const stats = await readScorers(repo, [2021, 2001]);
  expect([rows?.leagueId, stats.get(7)?.goals]).toEqual([2001, 11]);
});

test('a rival whose name is part of the club’s own keeps its videos', async () => {
  const espanyol = { id: 5, name: 'RCD Espanyol de Barcelona' };
  const barcelona = { id: 6, name: 'FC Barcelona' };
  const matches = [{ id: 1, homeTeam: espanyol, awayTeam: barcelona }] as Match[];
  const channels = [
    video('his', 'Barcelona 1-1 Girona', 3),
    video('both', 'HIGHLIGHTS | Barcelona 6-0 Espanyol', 2),
    video('own', 'Getafe 0-2 Espanyol', 1),
  ];
  const named = (club: OpenTeam) => videosOf([[], channels], club, matches).map(({ id }) => id);
  expect(named(espanyol)).toEqual(['both', 'own']);
  expect(named(barcelona)).toEqual(['his', 'both']);
});

test('what can’t be read is left out, and the rest still comes', async () => {
  const fails = async () => {
    throw new Error('offline');
  };
  const repo = repoWith({ fetchFixtures: fails, fetchStandings: fails, fetchVideos: fails });
  expect(await readLeagues(repo, TEAM, [2001])).toMatchObject({ matches: [], rows: null });
  const { news, videos } = await readOwn(repo, TEAM);
  expect(news).toHaveLength(1);
  expect(videosOf(videos, TEAM, []).map(({ id }) => id)).toEqual(['goal']);
  const own = await readOwn(repoWith(), TEAM);
  expect(videosOf(own.videos, TEAM, []).map(({ id }) => id)).toEqual(['goal', 'own']);
});
