import { expect, test, vi } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { createRoomStore } from './roomStore';

const CONTROL = 'app_data/roomcontrol/502';
const AHEAD_MS = 90_000;

const setup = (app_data: unknown = {}) => {
  const db = createMemoryAdapter({ app_data }, AHEAD_MS);
  return { db, room: createRoomStore(db) };
};

test('a message carries the server’s time and reaches the room', async () => {
  const { room } = setup();
  const heard = vi.fn();
  room.subscribe(502, heard);
  const before = Date.now();
  const id = await room.send('Anna', 502, ' Come <on>  you! ');
  const message = heard.mock.lastCall?.[0][id];
  expect(message).toMatchObject({ user: 'Anna', text: 'Come on you!' });
  expect(message.ts - AHEAD_MS).toBeGreaterThanOrEqual(before);
});

test('a message that is refused for its age, as after a tunnel, is sent anew', async () => {
  const { db, room } = setup();
  db.refuse(vi.fn().mockReturnValueOnce(true));
  const id = await room.send('Anna', 502, 'Goal!');
  expect(await db.get(`app_data/matchchat/502/${id}/text`)).toBe('Goal!');
});

test('one moderator’s slow mode leaves another’s closing alone', async () => {
  const { db, room } = setup();
  await Promise.all([
    room.setControl(502, { closed: true }, 'Salma'),
    room.setControl(502, { slow: 30 }, 'Ostrand'),
  ]);
  expect(await db.get(CONTROL)).toMatchObject({ closed: true, slow: 30, by: 'Ostrand' });
  await room.setControl(502, { closed: false }, 'Salma');
  expect(await db.get(CONTROL)).toEqual({ slow: 30, by: 'Salma', ts: expect.any(Number) });
  await room.setControl(502, { slow: 0 }, 'Salma');
  expect(await db.get(CONTROL)).toBeNull();
});

test('a message is only marked once its report has been accepted', async () => {
  const { db, room } = setup({ matchchat: { 502: { m1: { user: 'Ben', text: 'Bad', ts: 1 } } } });
  const report = () => room.report('Anna', 502, 'm1', 'spam', 'Bad', 'Ben');
  db.refuse(path => path.startsWith('app_data/reports/'));
  await expect(report()).rejects.toThrow('PERMISSION_DENIED');
  expect(await db.get('app_data/matchchat/502/m1/rep')).toBeNull();
  db.refuse(() => false);
  await report();
  expect(await db.get('app_data/matchchat/502/m1/rep')).toEqual({ Anna: true });
  expect(await db.get('app_data/reports/comment:m502:m1/by/Anna/reason')).toBe('spam');
});

test('mutes, league switches and watches can be set and removed', async () => {
  const { db, room } = setup();
  const until = Date.now() + AHEAD_MS + 3_600_000;
  await room.mute('Yusuf', 3_600_000, 'Salma');
  expect(await db.get('app_data/roommutes/Yusuf/until')).toBeGreaterThanOrEqual(until);
  await room.setLeagueOff(2021, true, 'Ostrand');
  await room.setWatch(502, 'Anna', true);
  expect(await room.fetchWatch(502, 'Anna')).toBe(true);
  expect(db.dump()).toMatchObject({
    app_data: {
      roommutes: { Yusuf: { by: 'Salma' } },
      roomleagues: { 2021: { off: true, by: 'Ostrand' } },
    },
  });
  await room.unmute('Yusuf');
  await room.setLeagueOff(2021, false, 'Ostrand');
  await room.setWatch(502, 'Anna', false);
  expect(db.dump()).toBeNull();
});

test('refusals leave nothing behind', async () => {
  const { db, room } = setup();
  const refusals: [() => Promise<unknown>, string][] = [
    [() => room.send('a:b', 502, 'Hi'), 'Invalid username'],
    [() => room.send('Anna', 'a/b', ' '), 'Write something first'],
    [() => room.send('Anna', 502, 'see spam.com'), 'Links are not allowed in the match room'],
    [() => room.send('Anna', 'a/b', 'Hi'), 'Invalid match'],
    [() => room.setControl('', { closed: true }, 'Salma'), 'Invalid match'],
    [() => room.mute('a/b', 1, 'Salma'), 'Invalid username'],
    [() => room.setLeagueOff('2021/x', true, 'Ostrand'), 'Invalid league'],
    [() => room.setWatch('a/b', 'Anna', true), 'Invalid match'],
    [() => room.remove(502, ''), 'Invalid message'],
    [() => room.report('Anna', 502, 'a/b'), 'Invalid report'],
  ];
  for (const [attempt, text] of refusals) await expect(attempt()).rejects.toThrow(text);
  expect(await room.fetchWatch('a/b', 'Anna')).toBe(false);
  const heard = vi.fn();
  room.subscribeMute('a:b', heard)();
  expect([...db.reads, ...db.writes]).toEqual([]);
});
