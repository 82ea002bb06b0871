import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { preloadWhenIdle } from './preloadWhenIdle';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const idleWindow = (saveData = false) =>
  ({
    navigator: { connection: { saveData } },
    setTimeout: (run: () => void, ms: number) => setTimeout(run, ms),
  }) as unknown as Window;

const pages = (log: string[]) =>
  ['a', 'b', 'c'].map(name => ({
    preload: async () => {
      log.push(`${name} starts`);
      await new Promise(resolve => setTimeout(resolve, 5000));
      log.push(`${name} ends`);
      if (name === 'a') throw new Error('No such file');
    },
  }));

test('loads one page after another, past a failure, until it is cancelled', async () => {
  const log: string[] = [];
  const cancel = preloadWhenIdle(pages(log), idleWindow());
  await vi.advanceTimersByTimeAsync(9000);
  cancel();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(log).toEqual(['a starts', 'a ends', 'b starts', 'b ends']);
});

test('loads nothing in data-saving mode', async () => {
  const log: string[] = [];
  preloadWhenIdle(pages(log), idleWindow(true));
  await vi.advanceTimersByTimeAsync(60_000);
  expect(log).toEqual([]);
});
