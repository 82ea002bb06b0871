import { expect, test } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { createClubArtStore } from './clubArtStore';

const PICTURE = 'data:image/png;base64,AAAA';

test('a club has its banner until that is cleared', async () => {
  const db = createMemoryAdapter();
  const art = createClubArtStore(db);
  const club = { id: 57, name: 'Arsenal' };
  await expect(art.setBlob(club, 'x', 'L')).rejects.toThrow(
    'That picture is too big or not a PNG/WebP',
  );
  await expect(art.setBlob({ ...club, id: 'a.b' }, PICTURE, 'L')).rejects.toThrow(
    'Invalid club id',
  );
  expect(db.writes).toEqual([]);

  await art.setBlob(club, PICTURE, 'Lina');
  const index = await art.fetchIndex();
  expect(index[57]).toMatchObject({ status: 'replaced', blob: true, name: 'Arsenal', bytes: 26 });
  expect(await art.fetchBlobs(['57'], index)).toEqual({ 57: PICTURE });
  await art.clear(57);
  expect(db.dump()).toBeNull();
});
