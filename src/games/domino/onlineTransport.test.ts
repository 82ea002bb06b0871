/*
 * Checks how the online transport joins two streams, hands and public records, into snapshots, and
 * how it ends a table or passes on the server's answers. setUp subscribes to one table over a fake
 * server and returns handles that push a record, a hand or a refusal into it. Timers are faked
 * because a hand that is ahead of its record waits on setTimeout.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { OnError, OnValue } from '../../domain/base/dbAdapter';
import { CLOSED_ROOM, createOnlineTransport } from './onlineTransport';
import { create, privateHands, reduce, toPublic } from './room';
import type { PlayerHand, RoomSnapshot, RoomState } from './types';

const ROOM = 'abcdefghijklmnop';
const NOW = 5000;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** A transport over a server that answers what it is told to. */
const setUp = (json: object = { ok: true }) => {
  const heard: RoomSnapshot[] = [];
  const problems: string[] = [];
  // Placeholders until the transport subscribes, which setUp does before it returns; the handles
  // below read these variables at each call.
  let tellPub: OnValue = () => {};
  let refusePub: OnError = () => {};
  let tellHand: OnValue = () => {};
  const transport = createOnlineTransport({
    name: 'Omar',
    onProblem: id => problems.push(id),
    online: {
      call: async () => ({ json }),
      subscribePub(_room, onValue, onError) {
        tellPub = onValue;
        refusePub = onError!;
        return () => {};
      },
      subscribeHand(_room, _name, onValue) {
        tellHand = onValue;
        return () => {};
      },
      setPresence: async () => {
        throw new Error('refused');
      },
      now: () => NOW,
    },
  });
  transport.subscribe(ROOM, snapshot => heard.push(snapshot));
  return {
    transport,
    heard,
    problems,
    pub: (value: unknown) => tellPub(value),
    hand: (value: unknown) => tellHand(value),
    refuse: () => refusePub(new Error('denied')),
  };
};

const dealt = (): RoomState => {
  const room = create({ host: { uid: 'Omar', name: 'Omar' }, cfg: { mode: 'solo', seats: 2 } }, 0);
  const answer = reduce(room, { type: 'start', uid: 'Omar' }, 0);
  return answer.ok ? answer.room : room;
};

test('a tile leaves the hand together with the record that shows it played', () => {
  const { heard, pub, hand } = setUp();
  const room = dealt();
  const tiles = privateHands(room).Omar!;
  hand(JSON.stringify(tiles));
  // Without a public record there is nothing to show the hand with, so it is only kept.
  expect(heard).toEqual([]);
  const first = toPublic(room);
  pub(JSON.stringify(first));
  expect(heard).toEqual([{ pub: first, hand: tiles, now: NOW }]);

  const rest: PlayerHand = tiles.slice(1);
  hand(rest);
  // Six tiles against a count of seven: the hand is held back. The next record counts six for this
  // seat, so both arrive in one snapshot.
  expect(heard).toHaveLength(1);
  const second = { ...first, round: { ...first.round!, handCounts: [6, 7] } };
  pub(second);
  expect(heard.slice(1)).toEqual([{ pub: second, hand: rest, now: NOW }]);

  // A record that never comes doesn't keep the hand back for long.
  hand(rest.slice(1));
  vi.advanceTimersByTime(300);
  expect(heard.at(-1)!.hand).toHaveLength(5);
  // Broken text is skipped and doesn't count as a vanished table, while a null hand is read as an
  // empty one and delivered after the hold, as the fourth snapshot.
  pub('{broken');
  hand(null);
  vi.advanceTimersByTime(300);
  expect([heard.length, heard.at(-1)!.hand]).toEqual([4, []]);
});

test('a table that disappears closes once, and silently for whoever left it', async () => {
  const stayed = setUp();
  stayed.pub(null);
  stayed.pub(toPublic(dealt()));
  stayed.refuse();
  expect(stayed.heard.at(-1)).toMatchObject({ offline: true, pub: { phase: 'playing' } });
  stayed.pub(null);
  stayed.pub(null);
  // The first null came before any record and was ignored. The record and the refusal made two
  // snapshots, the next null the closing one, and the last null found the watch already over.
  expect(stayed.heard.slice(2)).toEqual([{ pub: CLOSED_ROOM, hand: [], now: NOW }]);

  const gone = setUp();
  gone.pub(toPublic(dealt()));
  // Leaving is noted before the server is asked, so the null that follows ends the watch without a
  // closing snapshot.
  await gone.transport.send(ROOM, { type: 'leave' });
  gone.pub(null);
  expect(gone.heard).toHaveLength(1);
  expect([stayed.problems, gone.problems]).toEqual([[], []]);
});

test('a database that refuses to show tables is reported once', () => {
  const { heard, problems, refuse } = setUp();
  refuse();
  refuse();
  expect([problems, heard.length]).toEqual([['no_access'], 1]);
});

test('what the server answers decides where the player goes', async () => {
  const busy = { ok: false, error: 'already_in_room', roomId: ROOM, code: 'ABC12' };
  expect(await setUp(busy).transport.createRoom({})).toEqual({
    roomId: ROOM,
    code: 'ABC12',
    resumed: true,
  });
  const { transport } = setUp({ ok: false, error: 'network' });
  await expect(transport.joinRoom('ABC12')).rejects.toMatchObject({ code: 'network' });
  // The same failure takes three forms: joinRoom rejects, mine gives null and send returns it.
  expect(await transport.mine!()).toBeNull();
  expect(await transport.send(ROOM, { type: 'draw' })).toEqual({ ok: false, error: 'network' });
});
