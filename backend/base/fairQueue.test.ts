import { expect, test } from 'vitest';
import { createFairQueue } from './fairQueue';

test('whoever asks in a hundred names keeps nobody elsewhere waiting, and a neighbour hardly', async () => {
  const queue = createFairQueue(1);
  const served: string[] = [];
  const ask = (address: string, name: string, what = name): Promise<void> =>
    queue.take([address, name], async () => {
      served.push(what);
    });
  const all = [ask('home', 'Anna'), ask('school', 'Ben')];
  for (let count = 0; count < 100; count++) all.push(ask('school', `guess ${count % 10}`));
  all.push(ask('home', 'Anna', 'Anna again'), ask('school', 'Cleo'));
  await Promise.all(all);
  expect(served.indexOf('Anna again')).toBeLessThan(4);
  expect(served.indexOf('Cleo')).toBeLessThan(14);
  expect(served).toHaveLength(104);
});
