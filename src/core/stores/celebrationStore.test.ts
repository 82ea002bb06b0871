import { expect, test } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { createCelebrationStore } from './celebrationStore';

const PICTURE = 'data:image/jpeg;base64,AAAA';
const FULL = 'A player can have 6 celebration pictures. Remove one first.';

const setUp = (pictures = 0) => {
  const ids = Array.from({ length: pictures }, (_, n) => `c${n}`);
  const pics = Object.fromEntries(ids.map(id => [id, { v: 1, by: 'Lina' }]));
  const db = createMemoryAdapter({ app_data: { celebrations: { omar: { name: 'Omar', pics } } } });
  return { db, store: createCelebrationStore(db) };
};

test('pictures are added and removed, and the player disappears with the last one', async () => {
  const { db, store } = setUp();
  const id = await store.add('Ómar', PICTURE, 'Lina');
  const index = await store.fetchIndex();
  expect(index).toEqual({ omar: { name: 'Ómar', pics: [{ id, v: expect.any(Number) }] } });
  expect(await store.fetchPicture({ key: 'omar', ...index.omar!.pics[0]! })).toBe(PICTURE);
  await store.remove('omar', id);
  expect(db.dump()).toBeNull();
});

test('if two editors want the last place, one is told that it is taken', async () => {
  const { db, store } = setUp(5);
  const tries = await Promise.allSettled([
    store.add('Omar', PICTURE, 'Lina'),
    store.add('Omar', PICTURE, 'Karim'),
  ]);
  expect(tries.map(({ status }) => status).sort()).toEqual(['fulfilled', 'rejected']);
  expect(tries.find(({ status }) => status === 'rejected')).toMatchObject({
    reason: { message: FULL },
  });
  expect((await store.fetchIndex()).omar?.pics).toHaveLength(6);
  expect(Object.keys((await db.get('app_data/celebblobs/omar')) as object)).toHaveLength(1);
});

test('refusals', async () => {
  const { db, store } = setUp(6);
  await expect(store.add('محمد', 'x', 'L')).rejects.toThrow('Choose a player first');
  await expect(store.add('Omar', 'x', 'L')).rejects.toThrow(
    'That picture is too big or not a picture',
  );
  await expect(store.add('Omar', PICTURE, 'L')).rejects.toThrow(FULL);
  await expect(store.remove('omar', '')).rejects.toThrow('Invalid picture');
  expect(db.writes).toEqual([]);
});
