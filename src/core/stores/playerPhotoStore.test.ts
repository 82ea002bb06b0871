import { expect, test } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { createPlayerPhotoStore } from './playerPhotoStore';

const PICTURE = 'data:image/png;base64,AAAA';
const LINK = 'https://pictures.example/p.png';
const player = { id: 9001, name: 'Omar <b>Said' };
const inNationalTeam = { ...player, national: true };

test('a player has one entry for the club and one for the country', async () => {
  const db = createMemoryAdapter();
  const photos = createPlayerPhotoStore(db);
  await photos.setBlob(player, PICTURE, 'Lina');
  await photos.hide(inNationalTeam, 'Lina');
  const index = await photos.fetchIndex();
  const common = { name: 'Omar bSaid', by: 'Lina', ts: expect.any(Number) };
  expect(index).toEqual({
    9001: { status: 'replaced', blob: true, bytes: PICTURE.length, ...common },
    n_9001: { status: 'hidden', national: true, ...common },
  });
  expect(await photos.fetchBlobs(['9001', 'n_9001'], index)).toEqual({ 9001: PICTURE });

  await photos.setUrl(player, LINK, 'Lina');
  expect(await photos.fetchBlobs(['9001'])).toEqual({});
  await photos.clear(player);
  await photos.clear('n_9001');
  expect(db.dump()).toBeNull();
});

test('refusals', async () => {
  const db = createMemoryAdapter();
  const photos = createPlayerPhotoStore(db);
  const nobody = { name: 'Omar' };
  await expect(photos.hide(nobody, 'L')).rejects.toThrow('Invalid player id');
  await expect(photos.setUrl(player, 'http://a.example', 'L')).rejects.toThrow(
    'The picture link must start with https://',
  );
  await expect(photos.setBlob(player, 'x', 'L')).rejects.toThrow(
    'That picture is too big or not a PNG/WebP',
  );
  expect(db.writes).toEqual([]);
});
