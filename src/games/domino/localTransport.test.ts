/*
 * Plays whole games through the transports, on one device and through a hub with several players,
 * with the room's timers on a fake clock. Commands go in through send, and each listener gets
 * snapshots with the public state and its own hand. Time passes only when a test advances it, so
 * turns, votes and pauses that would last minutes are over at once. Some tests also look straight
 * into the hub's rooms.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { legalFor } from './bots';
import { dailyTable } from './daily';
import { DominoHub, LocalTransport } from './localTransport';
import { clientView } from './room';
import { tiles } from './testTable';
import type { PlayerCommand, RoomSnapshot } from './types';

const ann = { uid: 'ann', name: 'Ann' };
const ben = { uid: 'ben', name: 'Ben' };

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('a game on this device goes on by itself, and what its player is shown is enough to play it', async () => {
  const table = LocalTransport(ann);
  expect(await table.send('local', { type: 'start' })).toEqual({ ok: false, error: 'no_room' });
  let last: RoomSnapshot | undefined;
  // Listening before there is a room is allowed; the first snapshot comes with the start, not with
  // createRoom.
  table.subscribe('local', snapshot => {
    last = snapshot;
    // The move is picked from the player's own view alone, so a view that lacks something needed
    // for playing would show up here.
    const { round, mySeat } = clientView(snapshot.pub, snapshot.hand, ann.uid);
    if (snapshot.pub.deadline?.kind !== 'turn' || round?.turn !== mySeat) return;
    void table.send('local', { type: 'play', ...legalFor(round)[0]! });
  });
  await table.createRoom({ targets: { game: 50 }, seed: 1 });
  expect(last).toBeUndefined();
  await table.send('local', { type: 'start' });
  expect(last?.hand).toHaveLength(7);
  // The limit turns a game that hangs into a failed test instead of an endless loop.
  for (let ticks = 0; last?.pub.phase !== 'gameEnd' && ticks < 5_000; ticks++) {
    vi.advanceTimersToNextTimer();
  }
  expect(last?.pub.phase).toBe('gameEnd');
  // No timeouts means that every turn of this seat was answered by the listener and none ran out.
  expect(last?.pub.seats[0]).toMatchObject({ away: false, timeouts: 0 });

  table.destroy?.();
  expect(vi.getTimerCount()).toBe(0);
  expect(await table.send('local', { type: 'continue' })).toMatchObject({ error: 'no_room' });
});

test('everybody gets the same first deal on the same day', async () => {
  const deals: number[][] = [];
  for (const player of [ann, ben]) {
    const table = LocalTransport(player);
    await table.createRoom(dailyTable(20261219));
    await table.send('local', { type: 'start' });
    // A listener that joins late is told the present state at once; no timer runs between here and
    // destroy.
    table.subscribe('local', ({ hand }) => deals.push(hand));
    table.destroy?.();
  }
  expect(deals[0]).toEqual(deals[1]);
  // Fixes the deal itself, so a change to the shuffling or dealing that alters the daily hands is
  // noticed.
  expect(deals[0]).toEqual(tiles('00 24 05 13 33 46 11'));
});

// The first listener throws at every call. The second must still be told, and when it destroys the
// table in the middle of the start, send must still answer and no timer may be left behind.
test('a listener may leave the table while it hears of a change, or fail', async () => {
  const complaint = vi.spyOn(console, 'error').mockImplementation(() => {});
  const table = LocalTransport(ann);
  await table.createRoom({});
  table.subscribe('local', () => {
    throw new Error('broken screen');
  });
  table.subscribe('local', ({ pub }) => {
    if (pub.phase === 'playing') table.destroy?.();
  });
  expect(await table.send('local', { type: 'start' })).toEqual({ ok: true });
  expect(vi.getTimerCount()).toBe(0);
  expect(complaint).toHaveBeenCalled();
  complaint.mockRestore();
});

test('a hub seats several players, each with their own hand', async () => {
  const hub = DominoHub();
  const host = hub.transportFor(ann);
  const guest = hub.transportFor(ben);
  const { roomId, code } = await host.createRoom({ mode: 'solo', seats: 2 });
  await expect(guest.joinRoom('nope')).rejects.toThrow('room_not_found');
  // Codes are accepted in lower case as well.
  expect(await guest.joinRoom(code.toLowerCase())).toEqual({ roomId });
  await guest.send(roomId, { type: 'ready', ready: true });
  await host.send(roomId, { type: 'start' });
  const hands: number[][] = [];
  for (const player of [host, guest]) player.subscribe(roomId, ({ hand }) => hands.push(hand));
  // Two hands of seven without a shared tile make 14 different ones.
  expect(new Set(hands.flat()).size).toBe(14);

  // A vote on a dropped player lasts 25 s. It once made the timer fire 200 times a second.
  const told = vi.fn();
  host.subscribe(roomId, told);
  guest.presence?.(roomId, false);
  vi.advanceTimersByTime(60_010);
  expect(hub.rooms.get(roomId)!.room.dropVote).not.toBeNull();
  // Counts from here, with the vote already open. Fewer than 30 calls in 20 seconds allows for a
  // steady tick but not for a timer that keeps firing at once.
  told.mockClear();
  vi.advanceTimersByTime(20_000);
  expect(told.mock.calls.length).toBeLessThan(30);
  // That makes 26 seconds since the count began, past the end of the vote, and a bot has taken
  // over the guest's seat.
  vi.advanceTimersByTime(6_000);
  expect(hub.rooms.get(roomId)!.room.seats[1]!.name).toBe('Ben (bot)');
});

test('four friends win tickets, play a standoff for them, and end the game when one leaves', async () => {
  const hub = DominoHub();
  const names = ['ann', 'ben', 'cat', 'dan'];
  const players = names.map(name => hub.transportFor({ uid: name, name }));
  const [ann, ...guests] = players;
  // Ten points to a game and one game to a match bring the tickets quickly.
  const { roomId, code } = await ann!.createRoom({ targets: { game: 10 }, matchWins: 1 });
  for (const guest of guests) {
    await guest.joinRoom(code);
    await guest.send(roomId, { type: 'ready', ready: true });
  }
  await ann!.send(roomId, { type: 'start' });
  const room = () => hub.rooms.get(roomId)!.room;
  const sendAll = (command: PlayerCommand) =>
    Promise.all(players.map(player => player.send(roomId, command)));

  // Nobody sends a move here: the timers carry the rounds on, and the players just agree to
  // continue.
  for (let steps = 0; room().phase !== 'gigaVote'; steps++) {
    if (steps > 5_000) throw new Error('nobody ever votes');
    await sendAll({ type: 'continue' });
    vi.advanceTimersToNextTimer();
  }
  const { tickets } = room().session!;
  expect(Math.min(...tickets)).toBeGreaterThan(0);
  await sendAll({ type: 'gigaVote', choice: 'play', target: 500 });
  // Each side pays one ticket for the standoff, measured against the numbers held before the vote.
  expect(room().session).toMatchObject({
    isGiga: true,
    target: 500,
    tickets: tickets.map(held => held - 1),
  });

  await players[3]!.send(roomId, { type: 'leave' });
  vi.advanceTimersByTime(10);
  // The vote needs the short wait before it, so that the room has dealt with the player's leaving.
  await sendAll({ type: 'dropVote', choice: 'end' });
  expect(room()).toMatchObject({ phase: 'closed', closedReason: 'player_left' });
});
