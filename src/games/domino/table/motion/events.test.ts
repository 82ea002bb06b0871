// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import type { PublicRoom, RoomEvent } from '../../types';
import { newTableState, type TableDesk } from '../tableState';
import { followEvents } from './events';

/**
 * The server's clock stands still here, so the end of the lock can be compared exactly.
 */
const NOW = 1_000_000;

/** A table without elements, and a way to tell it events: "5 deal" is the event of the fifth command. */
const createSetup = () => {
  const state = newTableState();
  const nodes = { table: null, board: null, hand: null, seats: new Map() };
  // `later` never runs what it is given, so no flight is started and no element is needed.
  const desk = {
    ...{ state, nodes, serverNow: () => NOW, later: () => () => {}, toast() {} },
  } as unknown as TableDesk;
  return {
    state,
    // Replaces the whole room, as an update would. All events share seat 1 and tile 27; only
    // number and kind differ.
    tell(...news: string[]) {
      const events = news.map(text => {
        const [n, k] = text.split(' ');
        return { n: Number(n), k, seat: 1, tile: 27, id: 'gg' } as unknown as RoomEvent;
      });
      const round = { status: 'playing', handCounts: [7, 7], chain: [], result: null };
      state.room = { events, round, seats: [], cfg: { banter: 'off' } } as unknown as PublicRoom;
      followEvents(desk);
    },
  };
};

test.each([
  ['a deal', ['4 start', '5 deal'], true],
  ['a deal that a bot remarked on', ['5 deal', '5 emote'], true],
  ['the middle of a round', ['5 deal', '5 emote', '6 play'], false],
])('somebody who comes to %s', (_, events, isDealt) => {
  const { state, tell } = createSetup();
  tell(...events);
  // The lock shows whether a deal was started: it ends 2,400 ms from now, or stays at 0.
  expect(state.dealLockUntil).toBe(isDealt ? NOW + 2_400 : 0);
  expect(state.flySources.size).toBe(0);
});

// The first update only notes number 5, as for a newcomer. In the second, 5 is no longer new and a
// pass moves no tile; in the third, only 7 is new, and its tile is set to fly from seat 1.
test('each event is followed once', () => {
  const { state, tell } = createSetup();
  tell('5 play');
  tell('5 play', '6 pass');
  expect(state.flySources.size).toBe(0);
  tell('6 pass', '7 play');
  expect([...state.flySources]).toEqual([[27, 1]]);
});
