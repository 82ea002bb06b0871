import { expect, test } from 'vitest';
import { createMatchesService } from '../../core/stores/matchesService';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { loadPlayerView } from './loadPlayerView';

const photo = (name: string): string => `https://pictures.example/${name}.png`;
const scorer = (playerId: number, figures: object) => ({ playerId, name: 'Saad', ...figures });

const db = createMemoryAdapter({
  cache_v2: {
    teams: {
      57: { id: 57, name: 'Arsenal', leagueIds: [2021, 2001], squad: [{ id: 7, name: 'Saad' }] },
      // A record without its own id, and a squad whose player left for Arsenal long ago.
      61: { name: 'Chelsea', leagueIds: [2021], squad: [{ id: 9, name: 'Palmer' }] },
      600: {
        id: 600,
        name: 'Egypt',
        national: true,
        squad: [
          { id: 7, name: 'Saad' },
          { id: 8, name: 'Hassan' },
        ],
      },
    },
    scorers: {
      2021: { data: [scorer(7, { goals: 10, penalties: 2 })] },
      2001: { data: [scorer(7, { goals: 3, penalties: 1, played: 6 })] },
    },
    fplstats: { data: { 7: { goals: 10, photo: photo('fantasy') } } },
  },
});
const services = { matches: createMatchesService(db) };

test.each([
  ['57/7', 'Saad', 'Arsenal', 'Egypt', '57'],
  ['600/7', 'Saad', 'Arsenal', 'Egypt', '57'], // through the national side
  ['99/9', 'Palmer', 'Chelsea', undefined, '61'], // a club that nobody knows
  ['600/8', 'Hassan', 'Egypt', undefined, '600'],
  ['600/9', 'Palmer', 'Chelsea', undefined, '61'], // never called up by Egypt
  ['61/7', undefined, 'Chelsea', 'Egypt', undefined], // has left
])('players/%s shows %s of %s and %s', async (address, name, club, national, canonical) => {
  const [clubId, playerId] = address.split('/') as [string, string];
  const view = await loadPlayerView(services, clubId, playerId);
  expect([view.player?.name, view.club?.name, view.national?.name, view.canonical]).toEqual([
    name,
    club,
    national,
    canonical,
  ]);
});

test('a season is the sum over all leagues, and what none of them counts stays missing', async () => {
  const { stats, fpl, player } = await loadPlayerView(services, 57, 7);
  expect(stats).toMatchObject({ played: 6, goals: 13, assists: null, penalties: 3 });
  expect([fpl?.goals, player?.photo]).toEqual([10, photo('fantasy')]);
});
