/*
 * Measures how fast the backend takes in writes and passes changes on, with a real server on a
 * temporary data folder. Clients speak straight to its port: first signed-in ones write in
 * parallel, then others watch one node while the backend's own database changes it. The
 * measurements run one after another on the same backend, so that none of them loads the next.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Backend, createBackend } from '../../backend/server';
import { type Figures, median } from '../figures';
import { type Client, connect } from './strangers/client';

const WRITES = 20_000;
const WRITERS = 20;
const WATCHERS = 200;
const ROUNDS = 40;

/** A refusal takes no time, and proves nothing. */
const ask = async (client: Client, action: string, body: object): Promise<void> => {
  // Without this check, refused writes would count as done and make the figure look better than it
  // is.
  const state = await client.ask(action, body);
  if (state !== 'ok') throw new Error(`A request was refused: ${state}`);
};

const signIn = async (backend: Backend): Promise<string> => {
  const post = async (path: string, body: object): Promise<Record<string, string>> => {
    const answer = await fetch(backend.origin + path, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
    });
    return (await answer.json()) as Record<string, string>;
  };
  // The account has to exist before the session is asked for. The session's token is then
  // exchanged for the ID token that the clients sign in with.
  await backend.accounts.ensure('Ostrand', { password: 'bench' });
  const { token } = await post('/api/session', { username: 'Ostrand', password: 'bench' });
  const call = '/identitytoolkit.googleapis.com/v1/accounts:signInWithCustomToken';
  return (await post(call, { token })).idToken ?? '';
};

/** Writes that are on the disk and answered, per second: 20 clients, each with 50 on their way. */
const writesPerSecond = async (backend: Backend): Promise<number> => {
  const cred = await signIn(backend);
  const clients = await Promise.all(
    Array.from({ length: WRITERS }, () => connect(backend.port, '127.0.0.1')),
  );
  await Promise.all(clients.map(client => ask(client, 'auth', { cred })));
  // Shared by all 1,000 lanes. Nothing is awaited between the check and the subtraction, so no
  // number is handed out twice and exactly 20,000 writes go out, to n19999 down to n0.
  let left = WRITES;
  const writeOn = async (client: Client, lane: number): Promise<void> => {
    while (left > 0) {
      left -= 1;
      await ask(client, 'p', { p: `/app_data/games/demo/bench/n${left}`, d: { lane, left } });
    }
  };
  const start = performance.now();
  await Promise.all(
    clients.flatMap(client => Array.from({ length: 50 }, (_, lane) => writeOn(client, lane))),
  );
  const seconds = (performance.now() - start) / 1000;
  for (const client of clients) client.close();
  return WRITES / seconds;
};

/** Milliseconds until 200 clients, each watching the whole node, have one changed child of it. */
const timeToTellAll = async (backend: Backend, siblings: number): Promise<number> => {
  // The size is part of the name, so that runs with 20, 200 and 2,000 siblings don't touch each
  // other's rows.
  const node = `cache_v2/bench${siblings}`;
  const rows = Array.from({ length: siblings }, (_, place) => [
    `row${place}`,
    { n: place, t: 'x' },
  ]);
  await backend.database.write(node, Object.fromEntries(rows));
  const clients = await Promise.all(
    Array.from({ length: WATCHERS }, () => connect(backend.port, '127.0.0.1')),
  );
  await Promise.all(clients.map(client => ask(client, 'q', { p: `/${node}`, h: '' })));
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    // The listeners are in place before the write starts; news that came earlier than its listener
    // would leave the round waiting forever.
    const heard = clients.map(
      client =>
        new Promise<void>(done => {
          client.onNews = done;
        }),
    );
    const start = performance.now();
    // Row 7 starts with n = 7 and then goes from -1 in the first round to -40 in the last, so each
    // write is a real change. The round ends when the slowest client has heard and the write
    // itself is done.
    await Promise.all([...heard, backend.database.write(`${node}/row7/n`, -round - 1)]);
    times.push(performance.now() - start);
  }
  for (const client of clients) client.close();
  // The median keeps a single slow round from shifting the figure.
  return median(times);
};

export default async function database(): Promise<Figures> {
  const dataDir = await mkdtemp(join(tmpdir(), 'trovalo-bench-'));
  const backend = await createBackend({ dataDir });
  backend.start();
  try {
    const writes = await writesPerSecond(backend);
    await timeToTellAll(backend, 20); // warms up
    const few = await timeToTellAll(backend, 200);
    const many = await timeToTellAll(backend, 2000);
    return {
      'acknowledged writes per second': writes,
      'a change reaches 200 watchers, 200 siblings, ms': few,
      'a change reaches 200 watchers, 2,000 siblings, ms': many,
    };
  } finally {
    await backend.stop();
    await rm(dataDir, { recursive: true, force: true });
  }
}
