import { expect, test, vi } from 'vitest';
import { createTurns } from './turns';

test('whoever comes with many lines gets no more time than with one', async () => {
  const served: string[] = [];
  const turns = createTurns();
  const wake = (name: string, whose: object): void =>
    turns.wake({
      whose: () => whose,
      step: () => {
        for (const start = performance.now(); performance.now() === start; );
        served.push(name);
        return false;
      },
    });
  const crowd = {};
  for (const name of ['first', 'second', 'third']) wake(name, crowd);
  wake('somebody else', {});
  await vi.waitFor(() => expect(served).toHaveLength(4));
  expect(served[1]).toBe('somebody else');
});
