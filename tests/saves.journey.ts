import { connect, createServer, type Socket } from 'node:net';
import { deleteApp, initializeApp } from '@firebase/app';
import {
  connectAuthEmulator,
  initializeAuth,
  inMemoryPersistence,
  signInWithCustomToken,
} from '@firebase/auth';
import { type Database, getDatabase, goOffline, goOnline } from '@firebase/database';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { PASSWORD, startTestBackend, type TestBackend } from '../backend/testBackend';
import { databaseClient } from '../src/core/database/databaseClient';
import { createDatabaseAdapter } from '../src/core/database/firebaseAdapter';
import { withSureWrites } from '../src/core/database/sureWrites';
import { followLine } from '../src/core/line/line';
import { failureOf, type Request } from '../src/core/line/serverCall';
import { askOnce } from '../src/core/session/askSurely';
import { createLockClient } from '../src/core/stores/lockPick';
import { createUsersRepository } from '../src/core/stores/usersRepository';
import type { Match } from '../src/domain/match/match';
import { OWNER_NAME } from '../src/domain/people/owner';
import { CHOSEN_ANEW } from '../src/domain/picks/chosenAnew';

/** The database's own client on a bad line: "saved" and "not saved" must both be true. */

const FOLLOW = 'app_data/users/Anna/follows/57';
const ALL = { goals: true, trovalo: true, fulltime: true };

let backend: TestBackend;
let database: Database;
let token: string;
let port: number;
const adapter = createDatabaseAdapter(async () => withSureWrites(databaseClient(database)));
const repo = createUsersRepository(adapter, {
  serverLock: createLockClient({
    getToken: async () => token,
    request: (path, init) => fetch(`http://127.0.0.1:${port}${path}`, init),
  }),
});

const sockets = new Set<Socket>();
let isCut = false;
/** What waits in a tunnel, where the line is open but carries nothing. */
let held: (() => void)[] | null = null;
let losesAnswers = false;

const carry = (from: Socket, to: Socket, isLost: () => boolean): void => {
  sockets.add(from);
  from.on('error', () => {});
  from.on('close', () => to.destroy());
  from.on('data', data => {
    const send = () => to.destroyed || to.write(data);
    if (isLost()) return;
    if (held) held.push(send);
    else send();
  });
};
const proxy = createServer(page => {
  if (isCut) return void page.destroy();
  const { port, hostname } = new URL(backend.origin);
  const server = connect(Number(port), hostname);
  carry(page, server, () => false);
  carry(server, page, () => losesAnswers);
});
const cut = (): void => {
  isCut = true;
  for (const socket of sockets) socket.destroy();
  sockets.clear();
};
const enterTunnel = (): void => {
  held = [];
};
const mend = (): void => {
  isCut = false;
  losesAnswers = false;
  for (const send of held ?? []) send();
  held = null;
  goOnline(database);
};

const stored = () => backend.database.read(FOLLOW);
const pass = (ms: number) => new Promise(done => setTimeout(done, ms));
const follow = (kinds: object = ALL): Promise<string> =>
  adapter.set(FOLLOW, kinds).then(
    () => 'saved',
    (error: Error) => error.message.slice(0, 27),
  );
const LOST = 'The database did not answer';

beforeAll(async () => {
  backend = await startTestBackend();
  await new Promise<void>(done => proxy.listen(0, '127.0.0.1', done));
  port = (proxy.address() as { port: number }).port;
  await backend.accounts.ensure('Anna', { password: PASSWORD });
  const settings = { apiKey: 'local', databaseURL: `http://127.0.0.1:${port}?ns=trovalo` };
  const app = initializeApp(settings, 'on a bad line');
  const auth = initializeAuth(app, { persistence: inMemoryPersistence });
  connectAuthEmulator(auth, backend.origin, { disableWarnings: true });
  const answer = await backend.post('/api/session', { username: 'Anna', password: PASSWORD });
  const session = (await answer.json()) as { token: string };
  const { user } = await signInWithCustomToken(auth, session.token);
  token = await user.getIdToken();
  database = getDatabase(app);
  Object.assign(globalThis, {
    navigator: { onLine: true },
    document: { hidden: false, addEventListener() {} },
    location: { hash: '#/clubs/57' },
  });
  followLine(adapter.watchConnection, adapter.connectAnew);
  // As the page does.
  adapter.subscribe('app_data/users/Anna', () => {});
});
beforeEach(async () => {
  await adapter.set(FOLLOW, null);
  expect(stored()).toBeNull();
});
afterAll(async () => {
  goOffline(database);
  await deleteApp(database.app);
  cut();
  proxy.close();
  await backend.end();
});

test.each([
  ['a tunnel', enterTunnel],
  ['no line', cut],
])(
  '%s: what was said to be lost stays lost, and whoever has gone on is not forgotten',
  async (_, begin) => {
    begin();
    await pass(200);
    const presses = [follow(), follow({ goals: true })];
    expect(await Promise.all(presses)).toEqual([LOST, LOST]);
    mend();
    await pass(4000);
    expect(stored()).toBeNull();

    begin();
    await pass(200);
    const answer = follow();
    await pass(50);
    location.hash += '/home';
    await pass(4000);
    mend();
    expect(await answer).toBe('saved');
    expect(stored()).toEqual(ALL);
  },
);

test('an answer that got lost is asked for again; a change that was called lost by then is taken back', async () => {
  losesAnswers = true;
  const isNew = adapter.createIfAbsent(FOLLOW, ALL);
  await expect.poll(stored).toEqual(ALL);
  cut();
  mend();
  expect(await isNew).toBe(true);
  await adapter.set(FOLLOW, null);

  losesAnswers = true;
  const answer = follow();
  await expect.poll(stored).toEqual(ALL);
  cut();
  expect(await answer).toBe(LOST);
  mend();
  await expect.poll(stored).toBeNull();
});

test('a message is not refused when only the answer to it got lost', async () => {
  const message = 'app_data/matchchat/__check/m1';
  losesAnswers = true;
  const sent = adapter.set(message, { user: 'Anna', text: 'Goal!', ts: Date.now() });
  await expect.poll(() => backend.database.read(message)).toMatchObject({ text: 'Goal!' });
  cut();
  mend();
  await sent;
});

test('two devices change one list, and neither undoes the other', async () => {
  const leagues = 'app_data/users/Anna/leagues';
  await backend.database.write(leagues, [2014, 2021]);
  await expect.poll(() => adapter.get(leagues)).toEqual([2014, 2021]);
  losesAnswers = true;
  const saved = repo.changeUser('Anna', { leagues: [2021, 2019] }, { leagues: [2014, 2021] });
  await expect.poll(() => backend.database.read(leagues)).toEqual([2021, 2019]);
  await backend.database.write(leagues, [2021, 2019, 2002]);
  cut();
  mend();
  await saved;
  expect(backend.database.read(leagues)).toEqual([2021, 2019, 2002]);
});

test('what the server has done is known, though the answer got lost, and isn’t done twice', async () => {
  const { auth } = await backend.client(OWNER_NAME);
  const send: Request = (path, init) => fetch(backend.origin + path, init);
  const lost = ({ signal }: RequestInit) =>
    new Promise<Response>((_, fail) => signal!.addEventListener('abort', fail));
  const askForLink = (request: Request) =>
    askOnce('/api/admin-password', {
      body: { action: 'reset-link', username: 'Anna' },
      getToken: () => auth.currentUser!.getIdToken(),
      request,
      timeoutMs: 1000,
    });
  const links = () => backend.database.keys('server_private/resetlinks').length;

  const isQuestion = (path: string) => path === '/api/answer';
  const losesIt: Request = async (path, init) => {
    const answer = await send(path, init);
    return isQuestion(path) ? answer : lost(init);
  };
  expect(await askForLink(losesIt)).toMatchObject({ ok: true, body: { ok: true } });
  expect(links()).toBe(1);

  const losesAll: Request = (path, init) => send(path, init).then(() => lost(init));
  expect(failureOf(await askForLink(losesAll))).toContain('may or may not have worked');
  expect(links()).toBe(2);
  expect(await askForLink(send)).toMatchObject({ ok: true, body: { ok: true } });
  expect(links()).toBe(2);

  let arrive: () => Promise<unknown> = async () => null;
  const holdsBack: Request = (path, init) => {
    if (isQuestion(path)) return send(path, init);
    arrive = () => send(path, { ...init, signal: null });
    return lost(init);
  };
  expect(failureOf(await askForLink(holdsBack))).toBe('Could not reach the server.');
  await arrive();
  expect(links()).toBe(2);
  expect(await askForLink(send)).toMatchObject({ ok: true });
  expect(links()).toBe(3);

  // Whatever came before the server's last start may have been done.
  expect((await backend.post('/api/answer', { key: 'earlier', since: 1 })).status).toBe(404);
});

test('a lock that waited for the line leaves alone what another device has chosen since', async () => {
  const match: Match = {
    id: 5001,
    leagueId: 2021,
    utcDate: new Date(Date.now() + 3_600_000).toISOString(),
    status: 'TIMED',
    homeTeam: { id: 57, name: 'Arsenal' },
    awayTeam: { id: 61, name: 'Chelsea' },
  };
  const pick = `app_data/users/Anna/predictions/${match.id}`;
  await backend.database.write('cache_v2/fixtures/2021/data/0', { ...match });
  await backend.database.write(pick, { choice: 'W', leagueId: 2021 });
  const lock = () => repo.lockPrediction('Anna', null, match, 'W', undefined, ['W']);
  cut();
  await expect(lock()).rejects.toThrow(LOST);
  await backend.database.write(`${pick}/choice`, 'L');
  mend();
  const open = { choice: 'L', leagueId: 2021 };
  expect(await lock()).toMatchObject({ ok: false, error: CHOSEN_ANEW, patch: open });
  expect(backend.database.read(pick)).toEqual(open);
});
