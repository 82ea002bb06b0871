import { once } from 'node:events';
import { signOut } from '@firebase/auth';
import {
  goOffline,
  limitToLast,
  onDisconnect,
  onValue,
  orderByKey,
  query,
  ref,
  runTransaction,
  update,
} from '@firebase/database';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { type ClientOptions, WebSocket } from 'ws';
import { loadSigningKey } from '../accounts/signingKey';
import { createTokens } from '../accounts/tokens';
import { startTestBackend, type TestBackend, type TestClient } from '../testBackend';

/** The real client against the backend. The owner's game node takes any JSON, so most tests write there. */
const PLACE = 'app_data/games/demo';

let backend: TestBackend;
let owner: TestClient;
let other: TestClient;

beforeAll(async () => {
  backend = await startTestBackend();
  owner = await backend.client('Ostrand');
  other = await backend.client('Ostrand');
});
afterAll(() => backend.end());

/** Everything that a listener hears, in order. */
const listen = (client: TestClient, path: string, last?: number) => {
  const heard: unknown[] = [];
  const node = ref(client.db, path);
  const stop = onValue(
    last ? query(node, orderByKey(), limitToLast(last)) : node,
    snapshot => heard.push(snapshot.val()),
    error => heard.push((error as { code?: string }).code),
  );
  return { heard, stop };
};

test('values come back as they were written, long ones too', async () => {
  const value = { a: [1, 'zwei', true], long: 'ü⚽'.repeat(20_000), deep: { b: { c: 0 } } };
  await owner.write(`${PLACE}/value`, { ...value, gone: null, none: [] });
  expect(await other.read(`${PLACE}/value`)).toEqual(value);
  expect(await other.read(`${PLACE}/missing`)).toBeNull();
});

test.each<[string, ClientOptions['perMessageDeflate']]>([
  ['packed', true],
  ['as it is', false],
  ['as it is to one that unpacks little at once', { serverMaxWindowBits: 9 }],
])('each change reaches a client %s, whole and in its turn', async (_, perMessageDeflate) => {
  const p = 'cache_v2/size';
  const socket = new WebSocket(`${backend.origin.replace('http', 'ws')}/.ws`, {
    perMessageDeflate,
  });
  await once(socket, 'open');
  const heard: unknown[] = [];
  socket.on('message', text => {
    const { a, b } = JSON.parse(String(text)).d;
    if (a === 'd') heard.push(b.d);
  });
  socket.send(JSON.stringify({ t: 'd', d: { r: 1, a: 'q', b: { p } } }));
  await vi.waitFor(() => expect(heard).toEqual([null]));

  const envelope = JSON.stringify({ t: 'd', d: { a: 'd', b: { p, d: '' } } }).length;
  // Where the head of a frame changes, where a message is packed, and where it is cut; then what is packed beside.
  const lengths = [125, 126, 1023, 1024, 32_768, 32_769, 65_535, 65_536, 131_072, 3_000_000];
  const values = lengths.flatMap(length => [
    'x'.repeat(length - envelope),
    `${length}${'⚽'.repeat(length / 3)}`,
    length,
  ]);
  for (const value of values) void backend.database.write(p, value);
  await vi.waitFor(() => expect(heard).toHaveLength(values.length + 1), 10_000);
  expect(heard.slice(1).findIndex((value, place) => value !== values[place])).toBe(-1);
  socket.terminate();
  await backend.database.write(p, null);
});

test('whoever asks for hundreds of pictures at once gets them all, and can save meanwhile', async () => {
  const player = await backend.client('Anna');
  const line = listen(player, '.info/connected');
  const names = Array.from({ length: 500 }, (_, n) => `p${n}`);
  const pictures = Object.fromEntries(names.map(name => [name, name.repeat(8000)]));
  await backend.database.write('app_data/playerblobs', pictures);
  const reads = names.map(name => player.read(`app_data/playerblobs/${name}`));
  await player.write('app_data/users/Anna/lastCheck', 1);
  expect(await Promise.all(reads)).toEqual(Object.values(pictures));
  // Nobody was taken for a stranger who reads nothing.
  expect(line.heard.slice(line.heard.indexOf(true))).toEqual([true]);
  await player.close();
});

test('a write in one client appears in the other, above and below the written place', async () => {
  await owner.write(`${PLACE}/live`, { ts: 1, rows: { x: 1 } });
  const whole = listen(other, `${PLACE}/live`);
  const part = listen(other, `${PLACE}/live/rows/x`);
  const stamp = listen(await backend.client('Ostrand'), `${PLACE}/live/ts`);
  await vi.waitFor(() => expect(stamp.heard).toEqual([1]));
  await owner.write(`${PLACE}/live/rows/x`, 2);
  await owner.write(`${PLACE}/live`, { ts: 1, rows: { x: 3 } });
  await owner.write(`${PLACE}/live`, null);
  await vi.waitFor(() => expect(stamp.heard).toEqual([1, null]));
  expect(part.heard).toEqual([1, 2, 3, null]);
  expect(whole.heard.at(-1)).toBeNull();
});

test('counters of two clients lose no step', async () => {
  for (const path of ['c1', 'c2', 'c3', 'c4', 'c5'].map(key => `${PLACE}/${key}`)) {
    const add = (client: TestClient) =>
      runTransaction(ref(client.db, path), (current: number | null) => (current ?? 0) + 0.5);
    await Promise.all([owner, other, owner, other, owner, other].map(add));
    expect(await owner.read(path)).toBe(3);
  }
});

test('a transaction on a record finds the value that the server has', async () => {
  const people = { '007': 'ä', '-5': 2, 12: 1.25, z: { on: true }, A: 'text' };
  await owner.write(`${PLACE}/people`, people);
  const { committed } = await runTransaction(ref(other.db, `${PLACE}/people`), current =>
    current === null ? undefined : { ...current, B: 1 },
  );
  expect(committed).toBe(false);
  const { snapshot } = await runTransaction(ref(other.db, `${PLACE}/people`), current => ({
    ...current,
    B: 1,
  }));
  expect(snapshot.val()).toEqual({ ...people, B: 1 });
});

test('the last children follow the highest keys', async () => {
  await owner.write(`${PLACE}/room`, { k1: 1, k2: 2, k3: 3 });
  const { heard } = listen(other, `${PLACE}/room`, 2);
  await vi.waitFor(() => expect(heard).toEqual([{ k2: 2, k3: 3 }]));
  const steps: [string, unknown, unknown][] = [
    ['k4', 4, { k3: 3, k4: 4 }],
    ['k3', 33, { k3: 33, k4: 4 }],
    ['k4', null, { k2: 2, k3: 33 }],
    ['k2', null, { k1: 1, k3: 33 }],
    ['', null, null],
    ['k9', 9, { k9: 9 }],
  ];
  for (const [key, value, seen] of steps) {
    await owner.write(`${PLACE}/room/${key}`, value);
    await vi.waitFor(() => expect(heard.at(-1)).toEqual(seen));
  }
  const before = heard.length;
  await owner.write(`${PLACE}/room/k8`, 8);
  await owner.write(`${PLACE}/room/k1`, 1);
  await owner.write(`${PLACE}/room/k8`, 88);
  await vi.waitFor(() => expect(heard.at(-1)).toEqual({ k8: 88, k9: 9 }));
  expect(heard).toHaveLength(before + 2);
});

/** A line of somebody who writes their own client. */
const openLine = async () => {
  const socket = new WebSocket(`${backend.origin.replace('http', 'ws')}/.ws?v=5`);
  const heard: string[] = [];
  socket.on('message', text => heard.push(String(text)));
  await once(socket, 'open');
  return { socket, heard };
};

test('the watches of a stranger take little memory', async () => {
  const { socket, heard } = await openLine();
  const watch = (r: number, p: string) =>
    socket.send(JSON.stringify({ t: 'd', d: { r, a: 'q', b: { p } } }));
  watch(0, `cache_v2${'/x'.repeat(30)}`);
  for (let count = 1; count <= 1000; count++) watch(count, `cache_v2/x/${count}`);
  await vi.waitFor(() => expect(heard.at(-1)).toContain('"r":1000,'));
  expect(heard.filter(text => text.includes('"s":"ok"')).length).toBeLessThan(300);
  expect(heard.find(text => text.includes('"r":0,'))).toContain('"s":"invalid"');
  socket.terminate();
});

test('a change goes out once, under however many tags somebody watches the last children', async () => {
  const { socket, heard } = await openLine();
  const ask = (a: string, p: string, t: number) =>
    socket.send(JSON.stringify({ t: 'd', d: { r: t, a, b: { p, q: { l: 3, vf: 'r' }, t } } }));
  const isAnswered = (request: number) => () =>
    expect(heard.some(text => text.includes(`"r":${request},`))).toBe(true);
  for (const tag of [1, 2, 3]) ask('q', 'app_data/branding', tag);
  ask('n', 'app_data/branding', 1);
  ask('q', 'cache_v2/fixtures', 4);
  await vi.waitFor(isAnswered(4));
  // Each match of a season that changes would go out with its whole league.
  expect(heard.at(-1)).toContain('"s":"invalid"');
  await backend.database.write('app_data/branding/name', 'Ours');
  ask('n', 'app_data/branding', 5);
  await vi.waitFor(isAnswered(5));
  expect(heard.filter(text => text.includes('"Ours"'))).toEqual([expect.stringMatching(/"t":3\}/)]);
  socket.terminate();
});

test('what a client left to be written happens when it is gone', async () => {
  const leaving = await backend.client('Ostrand');
  const place = ref(leaving.db, `${PLACE}/here`);
  await onDisconnect(place).set(false);
  await onDisconnect(ref(leaving.db, `${PLACE}/cancelled`)).set(1);
  await onDisconnect(ref(leaving.db, `${PLACE}/cancelled`)).cancel();
  await leaving.write(`${PLACE}/here`, true);
  const { heard } = listen(owner, `${PLACE}/here`);
  await vi.waitFor(() => expect(heard).toEqual([true]));
  goOffline(leaving.db);
  await vi.waitFor(() => expect(heard).toEqual([true, false]));
  expect(await owner.read(`${PLACE}/cancelled`)).toBeNull();
});

test('who tries another picture of his own and closes the page has the old one back', async () => {
  const point = 'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJ';
  const face = point + 'A'.repeat(30_000);
  const path = 'app_data/profileblobs/Farah';
  await backend.database.write(path, face);
  const farah = await backend.client('Farah');
  await farah.write(path, point);
  await onDisconnect(ref(farah.db, path)).set(face);
  goOffline(farah.db);
  await vi.waitFor(() => expect(backend.database.read(path)).toBe(face));
  await backend.database.write(path, null);
});

test('a left write is judged when it is left, and again when it happens', async () => {
  const farah = await backend.client('Farah');
  await backend.database.write('game_domino/rooms/r1/pub', '{}');
  await backend.database.write('game_domino/presence/r1/Farah', true);
  // What one may write now may be forbidden then, such as a pick.
  const own = ref(farah.db, 'app_data/users/Farah/lastCheck');
  await expect(onDisconnect(own).set(1)).rejects.toMatchObject({ code: 'PERMISSION_DENIED' });
  const presence = ref(farah.db, 'game_domino/presence/r1/Farah');
  await onDisconnect(presence).set(false);
  await backend.database.write('app_data/banned', ['Farah']);
  goOffline(farah.db);
  await vi.waitFor(() => expect(backend.database.keys('server_private/leftwrites')).toEqual([]));
  expect(backend.database.read('game_domino/presence/r1/Farah')).toBe(true);
  await backend.database.write('app_data/banned', null);
});

test('ten leagues are the most, however they are sent', async () => {
  const owner = await backend.client('Ostrand');
  const codes = [...'ABCDEFGHJKL'].map(letter => `AAAAA${letter}`);
  const mine = (list: string[]) => Object.fromEntries(list.map(code => [code, true]));
  const list = 'app_data/myleagues/Ostrand';
  await expect(update(ref(owner.db, list), mine(codes))).rejects.toThrow();
  expect(backend.database.read(list)).toBeNull();
  await update(ref(owner.db, list), mine(codes.slice(0, 10)));

  const league = { name: 'Crew', owner: 'Ostrand', created: 1, members: { Ostrand: 1 } };
  const made = await Promise.all(
    codes.map(code => owner.may(`app_data/friendleagues/${code}`, league)),
  );
  expect(made.filter(Boolean)).toHaveLength(10);
});

test('a watch ends with its token, and foreign pages open no sockets', async () => {
  // Three seconds are left: on a busy machine, one is over before the token arrives.
  const soon = createTokens(await loadSigningKey(backend.dataDir), () => Date.now() - 3_597_000);
  const cred = await soon.make('id', { name: 'Ostrand', rights: {}, round: 0, signedInAt: 0 });
  const address = `${backend.origin.replace('http', 'ws')}/.ws?v=5`;
  const socket = new WebSocket(address, { origin: backend.origin });
  const heard: string[] = [];
  socket.on('message', text => heard.push(String(text)));
  await once(socket, 'open');
  const ask = (a: string, b: object) => socket.send(JSON.stringify({ t: 'd', d: { r: 1, a, b } }));
  ask('auth', { cred });
  ask('q', { p: 'app_data/users/Ostrand/lastCheck' });
  await once(socket, 'close');
  expect(heard.at(-2)).toContain('"s":"ok"');
  expect(heard.at(-1)).toContain('expired_token');

  const foreign = new WebSocket(address, { origin: 'https://elsewhere.example' });
  const [error] = (await once(foreign, 'error')) as [Error];
  expect(error.message).toContain('403');
});

test('a refused write changes nothing, and the listener hears the old value again', async () => {
  const anna = await backend.client('Anna');
  await backend.database.write('app_data/roomcontrol/1', { slow: 10 });
  const { heard } = listen(anna, 'app_data/roomcontrol/1/slow');
  await vi.waitFor(() => expect(heard).toEqual([10]));
  await expect(anna.write('app_data/roomcontrol/1/slow', 60)).rejects.toMatchObject({
    code: 'PERMISSION_DENIED',
  });
  expect(heard).toEqual([10, 60, 10]);
});

test('a listener ends with the right to it', async () => {
  const bella = await backend.client('Bella');
  const own = listen(bella, 'app_data/users/Bella/username');
  const last = listen(bella, 'app_data/banned', 3);
  const foreign = listen(bella, 'app_data/users/Ostrand');
  await vi.waitFor(() => expect([own.heard, last.heard]).toEqual([['Bella'], [null]]));
  expect(foreign.heard).toEqual(['PERMISSION_DENIED']);
  await signOut(bella.auth);
  await vi.waitFor(() => {
    expect(own.heard).toEqual(['Bella', 'PERMISSION_DENIED']);
    expect(last.heard).toEqual([null, 'PERMISSION_DENIED']);
  });
});
