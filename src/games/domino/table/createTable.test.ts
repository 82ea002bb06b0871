// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { makeRng } from '../random';
import { create, nextDue, reduce, settle, toPublic } from '../room';
import { DominoMeta } from '../stats';
import type { CommandResult, PublicRoom } from '../types';
import { createTable } from './createTable';
import type { TableContext, TableHandle } from './tableState';

const ME = { uid: 'ann', name: 'Ann' };

/** A table against bots at the end of its first round, which its player slept through. */
const sleptThrough = (): PublicRoom => {
  // A fixed seed deals and plays the same round in each run.
  const ctx = { rng: makeRng(1) };
  let now = Date.now();
  const start = reduce(
    create({ host: ME, cfg: { fillBots: true } }, now),
    { type: 'start', uid: ME.uid },
    now,
    ctx,
  );
  // Also narrows the type, so that the room can be read below.
  if (!start.ok) throw new Error(start.error);
  let { room } = start;
  while (room.phase === 'playing') {
    // Jumps to the next moment when something is due instead of waiting. Nobody sends a command
    // for Ann, so settling alone carries the round to its end and leaves her marked as away.
    now = nextDue(room, now)!;
    room = settle(room, now, ctx);
  }
  return toPublic(room);
};

/**
 * The same room with nobody away, so that its results count for the player.
 */
const awake = (room: PublicRoom): PublicRoom => ({
  ...room,
  seats: room.seats.map(seat => ({ ...seat, away: false })),
});

let table: TableHandle;
const send = vi.fn(async (): Promise<CommandResult> => ({ ok: true }));
beforeEach(() => {
  // Must come before createTable, which already schedules work of its own.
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
  // Stops the table's timers while the fake clock is still in place.
  table.destroy();
  document.body.replaceChildren();
  vi.useRealTimers();
});

const show = (pub: PublicRoom): void => {
  table.update({ pub, hand: [], now: Date.now() });
  // Long enough for the result to open and its timers to run out.
  vi.advanceTimersByTime(5_000);
};
const titles = () => [...document.querySelectorAll('h2')].map(title => title.textContent);

test('a round counts once, whatever lay over its result, and never for a sleeper', () => {
  const room = sleptThrough();
  // The stats are kept outside the table, so the test compares with what was there before.
  const before = DominoMeta.get().stats.rounds;
  const counted = () => DominoMeta.get().stats.rounds - before;
  show(room);
  // The result is shown, but the player was away, so it isn't recorded.
  expect([titles().length, counted()]).toEqual([1, 0]);

  // Another round number makes this a new ending, and this time the player is awake.
  const next = { ...awake(room), round: { ...room.round!, round: 2 } };
  const vote = { seat: 1, at: 0, deadline: Date.now() + 25_000, votes: {} };
  // The vote covers the result and then goes away again. The result returning to view must not add
  // a second round.
  for (const dropVote of [null, vote, null]) show({ ...next, dropVote });
  table.repaint();
  expect(counted()).toBe(1);
});

test('whoever was asleep is back at the first touch or key', () => {
  show(sleptThrough());
  document.querySelector('.dm-table')!.dispatchEvent(new Event('pointerdown'));
  document.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowRight' }));
  const back = [{ type: 'ready', ready: true }];
  // The table gets no new snapshot in between, so the player still counts as away and the key
  // sends the command again.
  expect(send.mock.calls).toEqual([back, back]);
});

const press = (act: string) => document.querySelector<HTMLElement>(`[data-act=${act}]`)!.click();
const toasts = () => [...document.querySelectorAll('.dm-toast')].map(toast => toast.textContent);

test('whoever finds a bot in their seat is told once, keeps their side, and holds nobody up', () => {
  const { seats, ...room } = sleptThrough();
  const replaced = {
    name: 'Ann (bot)',
    uid: 'bot:1',
    bot: true,
    level: 'hard',
    replacedUid: 'ann',
  } as const;
  // Ann and her neighbour trade places: Ben takes seat 0, and the bot that replaced Ann sits in
  // seat 1. That makes side 1 hers, and a mix-up with side 0 would show.
  const [first, second, ...others] = awake({ ...room, seats }).seats;
  const pub = {
    ...room,
    seats: [{ ...second!, name: 'Ben' }, { ...first!, ...replaced }, ...others],
  };
  // The same snapshot arrives twice, but the toast may come only once.
  for (const _ of [1, 2]) {
    table.update({ pub, hand: [], now: Date.now() });
    vi.advanceTimersByTime(100);
  }
  expect(toasts()).toEqual(['Ann was replaced by a bot']);
  vi.advanceTimersByTime(5_000);
  const { scores } = room.session!;
  const own = document.querySelector('.dm-side')!;
  expect(own.textContent).toContain(`Your team${scores[1]}`);
  // With a bot in the seat there is nothing for this user to confirm.
  expect(document.querySelector('[data-act=continue]')).toBeNull();
});

test('a friend’s reaction is no reason to refuse the player’s, but one of their own is', async () => {
  const room = sleptThrough();
  table.update({ pub: room, hand: [], now: Date.now() });
  const tooFast: CommandResult = { ok: false, error: 'too_fast' };
  const react = async (ms: number) => {
    press('emotes');
    document.querySelector<HTMLElement>('.dm-emotes [aria-label=fire]')!.click();
    await vi.advanceTimersByTimeAsync(ms);
  };
  // Starts the count of calls at zero, whatever earlier tests have sent.
  send.mockClear();
  send.mockResolvedValueOnce(tooFast);
  await react(2_200);
  // Two calls for one press: the refused reaction was sent again by itself, and the player was
  // told nothing.
  expect([send.mock.calls.length, toasts()]).toEqual([2, []]);
  const said = { n: room.seq + 1, k: 'emote', seat: 0, id: 'fire' } as const;
  table.update({ pub: { ...room, events: [...room.events, said] }, hand: [], now: Date.now() });
  expect(document.querySelectorAll('.dm-bubble.big')).toHaveLength(1);

  await react(100);
  // This refusal comes 100 ms after a reaction of the player's own that went through. It is shown
  // and not retried, so the calls go from 2 to 4, one for each press.
  send.mockResolvedValueOnce(tooFast);
  await react(100);
  expect([send.mock.calls.length, toasts()]).toEqual([4, ['Slow down a little']]);
});
