import { expect, test, vi } from 'vitest';
import type { Services } from '../core/services';
import { followedPlayerPhotos } from './followedPlayerPhotos';

const photo = (name: string): string => `https://pictures.example/${name}.png`;

test('followed players look as in their clubs now, as far as the photo desk allows', async () => {
  const squad = [
    { id: 1, name: 'Palmer', photo: photo('squad') },
    { id: 2, name: 'James', photo: photo('james') },
    { id: 3, name: 'Cucurella', photo: photo('old') },
  ];
  const fetchTeam = vi.fn(async (id: string) => {
    if (id === '99') throw new Error('offline');
    return { squad };
  });
  const services = {
    matches: { fetchTeam, fetchFplStats: async () => ({ 1: { photo: photo('fantasy') } }) },
    playerPhotos: {
      fetchIndex: async () => ({
        2: { status: 'hidden' },
        3: { status: 'replaced', url: photo('new') },
      }),
      fetchBlobs: async () => ({}),
    },
  } as unknown as Pick<Services, 'matches' | 'playerPhotos'>;
  const follows = [1, 2, 3, 4].map(id => ({ id, clubId: 61 }));
  const photos = await followedPlayerPhotos(services, [
    ...follows,
    { id: 5 },
    { id: 6, clubId: 99 },
  ]);
  expect([...photos]).toEqual([
    ['1', photo('fantasy')],
    ['2', null],
    ['3', photo('new')],
  ]);
  expect(fetchTeam).toHaveBeenCalledTimes(2);
});
