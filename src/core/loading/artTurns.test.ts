import { expect, test } from 'vitest';
import { inTurn } from './artTurns';

test('two pictures at a time, and one that fails doesn’t hold up the others', async () => {
  let loading = 0;
  let most = 0;
  const load = (place: number) => async () => {
    loading += 1;
    most = Math.max(most, loading);
    await new Promise(resolve => setTimeout(resolve, 5));
    loading -= 1;
    if (place === 1) throw new Error('gone');
    return place;
  };
  const all = await Promise.allSettled([0, 1, 2, 3, 4, 5].map(place => inTurn(load(place))));
  expect(most).toBe(2);
  expect(all.filter(({ status }) => status === 'fulfilled')).toHaveLength(5);
});
