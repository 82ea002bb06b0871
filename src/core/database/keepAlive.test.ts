import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Stop } from '../../domain/base/dbAdapter';
import { KEEPALIVE_TRIES, keepAlive } from './keepAlive';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const watch = (onError: (error: unknown, stop: Stop) => void = () => {}) => {
  const calls = { attached: 0, detached: 0, errors: [] as unknown[] };
  let listener: { arrived(): void; cancelled(error: unknown): void } | undefined;
  const stop: Stop = keepAlive(
    (arrived, cancelled) => {
      calls.attached += 1;
      listener = { arrived, cancelled };
      return () => {
        calls.detached += 1;
      };
    },
    error => {
      calls.errors.push(error);
      onError(error, stop);
    },
  );
  return {
    calls,
    stop,
    arrive: () => listener?.arrived(),
    cancel: (error: unknown = 'refused') => listener?.cancelled(error),
  };
};

test('a listener that keeps failing is attached again with growing pauses, then left alone', () => {
  const { calls, cancel } = watch();
  for (const seconds of [2, 4, 8, 16, 32, 60]) {
    const before = calls.attached;
    cancel();
    vi.advanceTimersByTime(seconds * 1000 - 1);
    expect(calls.attached).toBe(before);
    vi.advanceTimersByTime(1);
    expect(calls.attached).toBe(before + 1);
  }
  cancel();
  vi.advanceTimersByTime(3_600_000);
  expect(calls).toEqual({
    attached: 1 + KEEPALIVE_TRIES,
    detached: 1 + KEEPALIVE_TRIES,
    errors: ['refused'],
  });
});

test('a value in between resets the pauses and the reports', () => {
  const { arrive, calls, cancel } = watch();
  cancel('first');
  vi.advanceTimersByTime(2000);
  cancel('same run');
  vi.advanceTimersByTime(4000);
  arrive();
  cancel('second');
  vi.advanceTimersByTime(2000);
  expect(calls.attached).toBe(4);
  expect(calls.errors).toEqual(['first', 'second']);
});

test.each<[string, (error: unknown, stop: Stop) => void, boolean]>([
  ['while the next try is waiting', () => {}, true],
  ['from within the error handler', (_, stop) => stop(), false],
])('nothing is attached after a stop %s', (_, onError, stopAfterwards) => {
  const { calls, cancel, stop } = watch(onError);
  cancel();
  if (stopAfterwards) stop();
  vi.advanceTimersByTime(120_000);
  expect(calls).toMatchObject({ attached: 1, detached: 1 });
});
