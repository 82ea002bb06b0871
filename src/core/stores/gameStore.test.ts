import { expect, test } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { createGameStore, GAME_VALUE_MAX } from './gameStore';

/** In JSON, the two quotes count as well. */
const LARGEST = 'x'.repeat(GAME_VALUE_MAX - 2);

const setUp = () => {
  const db = createMemoryAdapter(null, 500);
  return { db, game: createGameStore(db).scope('demo') };
};

test('a game writes to its own place', async () => {
  const { db, game } = setUp();
  await game.set('tables/t1', LARGEST);
  const raise = () => game.transact('wins', wins => Number(wins) + 1);
  await Promise.all([raise(), raise()]);
  expect(db.dump()).toEqual({
    app_data: { games: { demo: { tables: { t1: LARGEST }, wins: 2 } } },
  });
  await game.remove('tables/t1');
  expect(await game.get('tables/t1')).toBeNull();
  expect(await game.transact('wins', () => undefined)).toEqual({ committed: false, value: 2 });
  expect(game.now() - Date.now()).toBeGreaterThan(400);
});

test('values that are too big, missing or not JSON are refused', async () => {
  const { db, game } = setUp();
  const tooBig = 'This value is too big to save';
  await expect(game.set('a', `${LARGEST}x`)).rejects.toThrow(tooBig);
  await expect(game.transact('a', () => `${LARGEST}x`)).rejects.toThrow(tooBig);
  await expect(game.set('', undefined)).rejects.toThrow('Nothing to save');
  await expect(game.set('a', 1n)).rejects.toThrow('This value cannot be saved');
  expect(db.writes).toEqual([]);
});

test.each(['', 'a//b', '../users', 'a:b', '1/2/3/4/5/6/7/8/9'])('no way out by %j', async path => {
  await expect(setUp().game.get(path)).rejects.toThrow('Invalid game path');
});

test.each(['Domino', 'd', 'a/b', ''])('%j isn’t a game', id => {
  expect(() => createGameStore(createMemoryAdapter()).scope(id)).toThrow('Invalid game');
});
