import { expect, test } from 'vitest';
import { createQueue } from './createQueue';

test('tasks run one after the other, also after one that fails', async () => {
  const inTurn = createQueue();
  const seen: string[] = [];
  const task = (name: string, end: () => string) => async () => {
    seen.push(`${name} begins`);
    await new Promise(resolve => setTimeout(resolve));
    seen.push(`${name} ends`);
    return end();
  };
  const fail = () => {
    throw new Error('broken');
  };
  const answers = [inTurn(task('first', fail)), inTurn(task('second', () => 'done'))];
  expect(await Promise.allSettled(answers)).toMatchObject([
    { status: 'rejected', reason: { message: 'broken' } },
    { status: 'fulfilled', value: 'done' },
  ]);
  expect(seen).toEqual(['first begins', 'first ends', 'second begins', 'second ends']);
});
