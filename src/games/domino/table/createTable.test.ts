// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { makeRng } from '../random';
import { create, nextDue, reduce, settle, toPublic } from '../room';
import { DominoMeta } from '../stats';
import type { PublicRoom } from '../types';
import { createTable } from './createTable';
import type { TableContext, TableHandle } from './tableState';

const ME = { uid: 'ann', name: 'Ann' };

/** A table against bots at the end of its first round, which its player slept through. */
const sleptThrough = (): PublicRoom => {
  const ctx = { rng: makeRng(1) };
  let now = Date.now();
  const start = reduce(
    create({ host: ME, cfg: { fillBots: true } }, now),
    { type: 'start', uid: ME.uid },
    now,
    ctx,
  );
  if (!start.ok) throw new Error(start.error);
  let { room } = start;
  while (room.phase === 'playing') {
    now = nextDue(room, now)!;
    room = settle(room, now, ctx);
  }
  return toPublic(room);
};

const awake = (room: PublicRoom): PublicRoom => ({
  ...room,
  seats: room.seats.map(seat => ({ ...seat, away: false })),
});

let table: TableHandle;
const send = vi.fn(async () => ({ ok: true as const }));
beforeEach(() => {
  vi.useFakeTimers();
  const ctx: TableContext = {
    user: ME,
    mode: 'local',
    hints: true,
    skew: () => 0,
    send,
    leave() {},
    openSettings() {},
    roomId: 'local',
    daily: 0,
  };
  table = createTable(document.body, ctx);
});
afterEach(() => {
  table.destroy();
  vi.useRealTimers();
});

const show = (pub: PublicRoom): void => {
  table.update({ pub, hand: [], now: Date.now() });
  vi.advanceTimersByTime(5_000);
};
const titles = () => [...document.querySelectorAll('h2')].map(title => title.textContent);

test('a round counts once, whatever lay over its result, and never for a sleeper', () => {
  const room = sleptThrough();
  const before = DominoMeta.get().stats.rounds;
  const counted = () => DominoMeta.get().stats.rounds - before;
  show(room);
  expect([titles().length, counted()]).toEqual([1, 0]);

  const next = { ...awake(room), round: { ...room.round!, round: 2 } };
  const vote = { seat: 1, at: 0, deadline: Date.now() + 25_000, votes: {} };
  for (const dropVote of [null, vote, null]) show({ ...next, dropVote });
  table.repaint();
  expect(counted()).toBe(1);
});

test('whoever slept is back with the first touch or key', () => {
  show(sleptThrough());
  document.querySelector('.dm-table')!.dispatchEvent(new Event('pointerdown'));
  document.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowRight' }));
  const back = [{ type: 'ready', ready: true }];
  expect(send.mock.calls).toEqual([back, back]);
});
