// @vitest-environment happy-dom
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { closeTopmost } from '../../../../core/ui/useBackCloses';
import { DominoHub } from '../../localTransport';
import { DominoMeta } from '../../stats';
import type { RoomSnapshot } from '../../types';
import { keepTutorialSeen } from '../settings/seenOnce';
import type { TableContext } from '../tableState';
import { friends } from './friends';
import { fetchTable, mount } from './mount';
import type { DominoMountOptions, MountedGame } from './mountOptions';

/** The table has its own tests: here it is only what it was given. */
const tables: TableContext[] = [];
let shown: RoomSnapshot;
vi.mock('../createTable', () => ({
  createTable: (_root: HTMLElement, ctx: TableContext) => {
    tables.push(ctx);
    const update = (snapshot: RoomSnapshot): void => {
      shown = snapshot;
    };
    return { update, repaint() {}, destroy: () => tables.pop() };
  },
}));

let game: MountedGame | undefined;

beforeAll(() => Promise.all([friends.fetch(), fetchTable()]));
beforeEach(() => {
  localStorage.clear();
  vi.useFakeTimers();
});
afterEach(() => {
  game?.destroy();
  vi.useRealTimers();
  document.body.replaceChildren();
});

const start = (options?: DominoMountOptions): void => {
  game = mount(document.body, options);
};
const find = (selector: string) => document.querySelector<HTMLElement>(`.dm-root ${selector}`);
/** Presses the buttons one after another, each as soon as what the last one did is done. */
const press = async (...acts: string[]): Promise<void> => {
  for (const act of acts) {
    const [name, seat] = act.split(':');
    find(`[data-act="${name}"]${seat ? `[data-seat="${seat}"]` : ''}`)!.click();
    await vi.advanceTimersByTimeAsync(0);
  }
};
const viewNow = () => document.querySelector<HTMLElement>('.dm-root')!.dataset.view;
const toasts = () => [...document.querySelectorAll('.dm-toast')].map(toast => toast.textContent);
const pressEscape = () => document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));

test('a newcomer sees how to play first, then chooses a table, and plays', async () => {
  start();
  expect([find('[data-act=online]'), find('[data-act=exit]')]).toEqual([null, null]);
  await press('bots', 'tutnext', 'tutback', 'tutnext');
  pressEscape();
  expect([viewNow(), find('.dm-panel')]).toEqual(['setup', null]);
  await press('go');
  expect([viewNow(), tables.length]).toEqual(['game', 1]);
  // Nobody else is there to mind.
  tables[0]!.leave();
  expect([viewNow(), tables.length]).toEqual(['menu', 0]);
});

test('keyboards and screen readers follow to the next screen', async () => {
  keepTutorialSeen();
  start();
  find('[data-act=bots]')!.focus();
  await press('bots');
  expect(document.activeElement?.textContent).toContain('Start game');
});

test('teams are always two against two', async () => {
  keepTutorialSeen();
  start();
  await press('bots');
  const chosen = () =>
    [...document.querySelectorAll('[aria-pressed=true]')].map(at => at.textContent);
  find('[data-v=solo]')!.click();
  find('[data-v="3"]')!.click();
  expect(chosen().slice(0, 2)).toEqual(['Solo', '3']);
  find('[data-v=teams]')!.click();
  find('[data-v=solo]')!.click();
  expect(chosen().slice(0, 2)).toEqual(['Solo', '4']);
});

test('a table knows whether it is today’s challenge', async () => {
  vi.setSystemTime(new Date(2027, 1, 6, 12));
  start();
  await press('daily', 'dailygo');
  expect(tables[0]).toMatchObject({ daily: 20270206, roomId: 'local', hints: true });
  tables[0]!.leave();
  keepTutorialSeen();
  await press('bots', 'go');
  expect(tables[0]!.daily).toBe(0);
});

test('a try at the daily challenge counts when the player leaves it, not when the phone ends it', async () => {
  const played = () => DominoMeta.get().daily.played;
  const before = played();
  vi.setSystemTime(new Date(2027, 1, 7, 12));
  start();
  await press('daily', 'dailygo');
  game!.destroy();
  start();
  expect(played()).toBe(before);
  await press('daily', 'dailygo');
  tables[0]!.leave();
  expect([played(), toasts()]).toEqual([before + 1, ['Daily challenge lost. Try again tomorrow.']]);
  await press('daily', 'dailygo');
  tables[0]!.leave();
  expect(played()).toBe(before + 1);
  game!.destroy();

  // The next one has been won already, though its result hasn't been shown yet.
  localStorage.setItem('domino.won', '20270209');
  start();
  expect(DominoMeta.get().daily).toMatchObject({ day: 20270209, res: 'win' });
});

test('"Back" takes no decided challenge for lost', async () => {
  vi.setSystemTime(new Date(2027, 1, 10, 12));
  start();
  await press('daily', 'dailygo');
  while (shown.pub.session!.winnerSide === null) {
    await tables[0]!.send({ type: 'continue' });
    // The player sleeps through the round, and the table waits for them.
    await vi.advanceTimersByTimeAsync(600_000);
  }
  closeTopmost();
  expect(viewNow()).toBe('menu');

  await press('daily', 'dailygo');
  closeTopmost();
  expect(find('[role=alertdialog]')!.textContent).toContain('This game ends here.');
});

test('friends meet in a lobby, and leaving a running game asks first', async () => {
  const hub = DominoHub();
  const farah = hub.transportFor({ uid: 'Farah', name: 'Farah' });
  const onEvent = vi.fn();
  const room = await farah.createRoom({ mode: 'teams' });
  await farah.send(room.roomId, { type: 'addBot', seat: 2 });

  const transport = hub.transportFor({ uid: 'Omar', name: 'Omar' });
  const user = { uid: 'Omar', name: 'Omar' };
  start({ transport, user, onEvent, initialRoom: room.code.toLowerCase() });
  await vi.advanceTimersByTimeAsync(0);
  const places = [...document.querySelectorAll('.dm-place')].map(place => place.textContent);
  expect(places[0]).toContain('Farah  ★Ready');
  expect(places[1]).toContain('Omar (You)');
  expect(onEvent).toHaveBeenLastCalledWith('room', {
    id: room.roomId,
    code: room.code,
    seat: 1,
    host: false,
  });

  await press('ready');
  await farah.send(room.roomId, { type: 'start' });
  tables[0]!.leave();
  game!.openSettings();
  pressEscape();
  expect([viewNow(), find('[role=alertdialog]'), find('.dm-overlay') !== null]).toEqual([
    'game',
    null,
    true,
  ]);
  pressEscape();
  tables[0]!.leave();
  await press('leave_yes');
  expect([viewNow(), find('.dm-overlay')]).toEqual(['menu', null]);
  expect(onEvent).toHaveBeenLastCalledWith('room_leave', { id: room.roomId });
});

test('whoever sits at another table is led back to it', async () => {
  const transport = DominoHub().transportFor({ uid: 'guest', name: 'Player' });
  const { roomId, code } = await transport.createRoom({});
  transport.joinRoom = async () => {
    throw Object.assign(new Error('already_in_room'), { code: 'already_in_room' });
  };
  transport.mine = async () => ({ roomId, code });
  start({ transport });
  await press('online', 'join');
  expect(toasts()).toEqual(['Enter code']);
  const field = find('[data-input=code]') as HTMLInputElement;
  field.value = 'ab-c 12é';
  field.dispatchEvent(new Event('input', { bubbles: true }));
  expect(field.value).toBe('ABC12');
  await press('join');
  expect(find('.dm-notice')!.textContent).toContain(code);
  await press('resume');
  expect([viewNow(), find('.dm-code')!.getAttribute('aria-label')]).toEqual(['lobby', code]);

  // Once they have left it, the other one lets them in.
  const other = await transport.createRoom({});
  transport.joinRoom = vi.fn(async () => other);
  await press('leave');
  expect(transport.joinRoom).toHaveBeenCalledWith('ABC12');
  expect([viewNow(), find('.dm-code')!.getAttribute('aria-label')]).toEqual(['lobby', other.code]);
});

test('a lost connection is shown until an answer comes', async () => {
  const transport = DominoHub().transportFor({ uid: 'guest', name: 'Player' });
  const room = await transport.createRoom({});
  transport.joinRoom = async () => room;
  const send = vi.spyOn(transport, 'send');
  start({ transport, initialRoom: room.code });
  expect(find('.dm-sub')!.textContent).toBe('Loading…');
  await vi.advanceTimersByTimeAsync(0);

  send.mockResolvedValueOnce({ ok: false, error: 'network' });
  await press('ready');
  expect(find('.dm-banner')!.textContent).toBe('Reconnecting…');
  await press('ready');
  expect(find('.dm-banner')).toBeNull();
});

test('whoever goes to another page keeps the seat, and the others see that they are gone', async () => {
  const transport = DominoHub().transportFor({ uid: 'guest', name: 'Player' });
  const { roomId, code } = await transport.createRoom({});
  const presence = vi.spyOn(transport, 'presence');
  const send = vi.spyOn(transport, 'send');
  start({ transport, initialRoom: code });
  await vi.advanceTimersByTimeAsync(0);
  game!.destroy();
  expect(presence.mock.calls).toEqual([
    [roomId, true],
    [roomId, false],
  ]);
  expect(send).not.toHaveBeenCalled();
});

test.each([
  ['turned back', () => press('leave')],
  ['left the page', async () => game!.destroy()],
])('whoever has %s is not taken to a table that was slow to answer', async (_, go) => {
  const transport = DominoHub().transportFor({ uid: 'guest', name: 'Player' });
  const room = await transport.createRoom({});
  const subscribe = vi.spyOn(transport, 'subscribe');
  const presence = vi.spyOn(transport, 'presence');
  transport.joinRoom = () => new Promise(resolve => setTimeout(resolve, 1000, room));
  start({ transport, initialRoom: room.code });
  await go();
  await vi.advanceTimersByTimeAsync(1000);
  expect(subscribe).not.toHaveBeenCalled();
  expect(presence).toHaveBeenCalledWith(room.roomId, false);
});

test('a command is done when the table says so, even if its answer got lost', async () => {
  const hub = DominoHub();
  const transport = hub.transportFor({ uid: 'guest', name: 'Player' });
  const room = await transport.createRoom({ mode: 'solo', seats: 2 });
  transport.joinRoom = async () => room;
  start({ transport, initialRoom: room.code });
  await vi.advanceTimersByTimeAsync(0);
  await press('start');

  const { send } = transport;
  const lost = { ok: false, error: 'network' } as const;
  transport.send = async (...sent) => (await send(...sent)) && lost;
  expect(await tables[0]!.send({ type: 'emote', id: 'gg' })).toEqual({ ok: true });
  transport.send = async () => lost;
  expect(await tables[0]!.send({ type: 'emote', id: 'gg' })).toEqual(lost);
});

test('whoever is sent away from a lobby is told, and has the code for another try', async () => {
  const hub = DominoHub();
  const farah = hub.transportFor({ uid: 'Farah', name: 'Farah' });
  const { roomId, code } = await farah.createRoom({});
  start({ transport: hub.transportFor({ uid: 'guest', name: 'Player' }), initialRoom: code });
  await vi.advanceTimersByTimeAsync(0);
  await farah.send(roomId, { type: 'kick', seat: 1 });
  expect([viewNow(), toasts()]).toEqual(['menu', ["You're not in this room any more"]]);
  await press('online');
  expect((find('[data-input=code]') as HTMLInputElement).value).toBe(code);
});

test('a game that is removed leaves nothing behind', () => {
  const listen = vi.spyOn(document, 'addEventListener');
  const unlisten = vi.spyOn(document, 'removeEventListener');
  start();
  game!.openSettings();
  game!.destroy();
  vi.advanceTimersByTime(100);
  expect(unlisten).toHaveBeenCalledTimes(listen.mock.calls.length);
  expect([document.querySelector('.dm-root'), vi.getTimerCount()]).toEqual([null, 0]);
});
