import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { beforeSignOut, runSignOutTasks } from './signOutTasks';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

test('every task is told whose sign-in ends, and none can stop it', async () => {
  const remove = vi.fn(async (_: string) => {});
  const ends = [
    beforeSignOut(async () => {
      throw new Error('offline');
    }),
    beforeSignOut(() => new Promise(() => {})),
    beforeSignOut(remove),
  ];
  const done = vi.fn();
  runSignOutTasks('mo').then(done);
  expect(remove).toHaveBeenCalledWith('mo');
  await vi.advanceTimersByTimeAsync(3000);
  expect(done).toHaveBeenCalled();
  for (const end of ends) end();
});
