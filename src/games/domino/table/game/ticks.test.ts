/*
 * Runs the tick timer on a fake clock that starts at 0, with a sender that notes the time and
 * fails each time, to check when ticks are repeated, replanned and stopped.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { create, reduce, toPublic } from '../../room';
import type { PublicRoom } from '../../types';
import { createTicks } from './ticks';

beforeEach(() => void vi.useFakeTimers({ now: 0 }));
afterEach(() => void vi.useRealTimers());

test('a tick is sent again until it brings news, but never after the end', async () => {
  const room = create({ host: { uid: 'ann', name: 'Ann' } }, 0);
  const started = reduce(room, { type: 'start', uid: 'ann' }, 0);
  const pub = toPublic(started.ok ? started.room : room);
  const at = 10_000;
  const due = (seq: number, deadline: number): PublicRoom => ({
    ...pub,
    seq,
    deadline: { kind: 'next', at: deadline },
  });
  const sentAt: number[] = [];
  const ticks = createTicks({
    uid: 'ann',
    now: Date.now,
    sendTick: async () => {
      sentAt.push(Date.now());
      return { ok: false, error: 'network' };
    },
  });
  ticks.follow(due(1, at));
  await vi.advanceTimersByTimeAsync(17_000);
  // The first tick comes 250 ms after the deadline, the others 3,000 ms apart; the next would be
  // at 19,250, after the clock halts at 17,000.
  expect(sentAt).toEqual([10_250, 13_250, 16_250]);
  ticks.follow(due(2, 20_000));
  await vi.advanceTimersByTimeAsync(4_000);
  // News replaced the tick waiting for 19,250, or it would appear here too.
  expect(sentAt.slice(3)).toEqual([20_250]);
  ticks.stop();
  expect(vi.getTimerCount()).toBe(0);
});
