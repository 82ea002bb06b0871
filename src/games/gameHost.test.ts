// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { createGameStore } from '../core/stores/gameStore';
import { createMemoryAdapter } from '../domain/base/memoryAdapter';
import { type HostOptions, makeGameHost, tableRoomId } from './gameHost';
import { GAMES } from './registry';

/**
 * Builds a real host for a registered game on in-memory storage and mocked calls. The `!` relies
 * on the id being listed in `GAMES`.
 */
const hostOf = (id: string, go = vi.fn()) => {
  // The cast lets this object hold just the parts the tests touch. `domino` is empty but truthy,
  // which is enough for `online` to be non-null when the game has `rules`.
  const services = {
    games: createGameStore(createMemoryAdapter()),
    room: { send: vi.fn(async () => 'key') },
    domino: {},
  } as unknown as HostOptions['services'];
  const game = GAMES.find(entry => entry.id === id)!;
  return { host: makeGameHost({ game, name: 'Farah', services, go }), go, services };
};

test('a game gets its own place, its own routes, and the server only where it has tables there', () => {
  const { host, go } = hostOf('domino');
  expect([host.db.base, host.link('/ABC12')]).toEqual([
    'app_data/games/domino',
    `${location.origin}/#/games/domino/ABC12`,
  ]);
  // Leading slashes are stripped and a trailing one stays, so '//t2/' becomes 'games/domino/t2/'.
  host.navigate('//t2/');
  host.navigate();
  host.leave();
  expect(go.mock.calls.flat()).toEqual(['games/domino/t2/', 'games/domino', 'games']);
  expect([host.online !== null, hostOf('demo').host.online]).toEqual([true, null]);
  expect(Object.isFrozen(host.user.roles)).toBe(true);
});

test('a chat message goes to the table’s room, in the player’s name', async () => {
  const { host, services } = hostOf('demo');
  await host.chat.send('t1', 'Hello');
  expect(services.room.send).toHaveBeenCalledWith('Farah', 'g-demo-t1', 'Hello');
  // `send` is async, so a bad id surfaces as a rejection, while `tableRoomId` throws at once and
  // must be wrapped in a function. The 25 characters are one over the limit.
  await expect(host.chat.send('t.1', 'Hello')).rejects.toThrow('Invalid table');
  expect(() => tableRoomId('demo', 'x'.repeat(25))).toThrow('Invalid table');
});
