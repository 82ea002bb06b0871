import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import {
  appendFile,
  chmod,
  type FileHandle,
  mkdtemp,
  open as openFile,
  readdir,
  rm,
  stat,
} from 'node:fs/promises';
import { createRequire } from 'node:module';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { createBackend } from '../server';
import { createDatabase, type Database } from './database';
import { openTreeStore, type TreeStore } from './treeStore';

let folder: string;
let program: ChildProcess | undefined;

beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'trovalo-disk-'));
});
afterEach(async () => {
  program?.kill('SIGKILL');
  program = undefined;
  await rm(folder, { recursive: true, force: true });
});

const open = async (): Promise<{ tree: TreeStore; database: Database }> => {
  const tree = await openTreeStore(folder);
  return { tree, database: createDatabase(tree, Date.now) };
};

/** Runs the real program in the folder; answers what it prints for its user. */
const startProgram = async (): Promise<{ origin: string; password: string }> => {
  const tsx = pathToFileURL(createRequire(import.meta.url).resolve('tsx')).href;
  const main = fileURLToPath(new URL('../main.ts', import.meta.url));
  program = spawn(process.execPath, ['--import', tsx, main], {
    cwd: folder,
    env: { ...process.env, PORT: '0' },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  let printed = '';
  for await (const chunk of program.stdout!) {
    printed += chunk;
    const [, password] = /Ostrand +(\S+) .*\n/.exec(printed) ?? [];
    if (password) return { origin: /http\S+/.exec(printed)![0], password };
  }
  throw new Error(`The program ended early: ${printed}`);
};

test('nothing that was acknowledged is missing after kill -9, and what a client left happens', async () => {
  const { origin, password } = await startProgram();
  const post = async (path: string, body: object) =>
    (await fetch(origin + path, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
    }).then(answer => answer.json())) as Record<string, string>;
  const { token } = await post('/api/session', { username: 'Ostrand', password });
  const signIn = '/identitytoolkit.googleapis.com/v1/accounts:signInWithCustomToken';
  const { idToken } = await post(signIn, { token });

  const socket = new WebSocket(`${origin.replace('http', 'ws')}/.ws?v=5`);
  const acknowledged = new Set<number>();
  let request = 0;
  const ask = (a: string, b: object): void => {
    socket.send(JSON.stringify({ t: 'd', d: { r: ++request, a, b } }));
  };
  await new Promise(done => socket.once('open', done));
  ask('auth', { cred: idToken });
  ask('o', { p: '/app_data/games/demo/here', d: false });
  ask('p', { p: '/app_data/games/demo/here', d: true });
  const enough = new Promise<void>(done =>
    socket.on('message', text => {
      const { r, b } = JSON.parse(String(text)).d;
      if (b?.s !== 'ok') return;
      acknowledged.add(r);
      if (acknowledged.size > 500) done();
      // Always some writes on their way, so that the end comes in the middle of one.
      for (let more = 0; more < 2 && request < 5000; more++) {
        const id = request + 1;
        ask('p', { p: `/app_data/games/demo/writes/w${id}`, d: { id, filler: 'x'.repeat(500) } });
      }
    }),
  );
  await enough;
  // Its lines close one after another: the folder is free when it has ended.
  const ended = once(program!, 'exit');
  program!.kill('SIGKILL');
  await ended;

  const backend = await createBackend({ dataDir: join(folder, 'data') });
  const kept = backend.database.read('app_data/games/demo/writes') as Record<string, unknown>;
  const lost = [...acknowledged].filter(id => id > 3 && !kept[`w${id}`]);
  expect(lost).toEqual([]);
  expect(backend.database.read('app_data/games/demo/here')).toBe(false);
  await backend.stop();
});

test('a torn last record is cut off, and later writes are safe', async () => {
  const first = await open();
  await first.database.write('a/b', 1);
  await first.tree.close();
  await appendFile(join(folder, 'tree.journal'), '["a/b",2,"a/c",{"x"');

  const second = await open();
  expect(second.database.read('')).toEqual({ a: { b: 1 } });
  await second.database.write('a/c', 3);
  await second.tree.close();

  const third = await open();
  expect(third.database.read('')).toEqual({ a: { b: 1, c: 3 } });
  await third.tree.close();
});

test('what a full disk refuses is taken back, and the same write again counts', async () => {
  const { tree, database } = await open();
  await database.write('a', { b: 1, leaf: 'x' });
  const heard: unknown[] = [];
  database.subscribe('a', value => heard.push(value));

  const handle = await openFile(join(folder, 'tree.journal'));
  const writing = vi.spyOn(Object.getPrototypeOf(handle) as FileHandle, 'appendFile');
  await handle.close();
  writing.mockImplementationOnce(async function (this: FileHandle, line) {
    await this.write(String(line).slice(0, 8));
    throw new Error('No space left on device');
  });
  const writes = [database.write('a/b', 2), database.write('a/leaf/below', 3)];
  // This one changes nothing, but stands on what is not stored.
  writes.push(database.write('a/b', 2));
  expect((await Promise.allSettled(writes)).map(({ status }) => status)).toEqual(
    Array(3).fill('rejected'),
  );
  expect(database.read('a')).toEqual({ b: 1, leaf: 'x' });
  expect(heard.at(-1)).toEqual({ b: 1, leaf: 'x' });

  await database.write('a/b', 2);
  await tree.close();
  const again = await open();
  expect(again.database.read('a')).toEqual({ b: 2, leaf: 'x' });
  await again.tree.close();
});

test('a damaged line costs one copy, and the file is for its owner alone', async () => {
  const journal = join(folder, 'tree.journal');
  await appendFile(journal, '["a",1]\n["b",{"x":\n["c",3]\n');
  await chmod(journal, 0o644);
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
  for (let start = 0; start < 3; start++) {
    const { tree, database } = await open();
    expect(database.read('')).toEqual({ a: 1, c: 3 });
    await tree.close();
  }
  expect(warned).toHaveBeenCalledOnce();
  const files = await readdir(folder);
  expect(files).toHaveLength(2);
  for (const name of files) expect((await stat(join(folder, name))).mode & 0o777).toBe(0o600);
});

test('a key that stops the pages goes, and what stands around it stays', async () => {
  const lines = '["a",{"b":2,"c":{"hasOwnProperty":1}}]\n["a/hasOwnProperty/x",1]\n';
  await appendFile(join(folder, 'tree.journal'), lines);
  const { tree, database } = await open();
  expect(database.read('')).toEqual({ a: { b: 2 } });
  await tree.close();
});

test('the file is written anew when it has grown, while writes go on', async () => {
  const { tree, database } = await open();
  const big = 'x'.repeat(1024 * 1024);
  for (let round = 0; round < 24; round++) {
    const small = Array.from({ length: 20 }, (_, place) =>
      database.write(`area/part/n${place}/${round}`, round),
    );
    await Promise.all([database.write('area/big', big + round), ...small]);
    await database.write(`area/part/n0/${round}`, null);
  }
  const before = database.read('');
  await tree.close();
  expect((await stat(join(folder, 'tree.journal'))).size).toBeLessThan(20 * big.length);
  expect(await readdir(folder)).toEqual(['tree.journal']);

  const again = await open();
  expect(again.database.read('')).toEqual(before);
  await again.tree.close();
});

test('two backends never share a data folder', async () => {
  const backend = await createBackend({ dataDir: folder });
  await expect(createBackend({ dataDir: folder })).rejects.toThrow('already uses the data');
  await backend.stop();
  await (await createBackend({ dataDir: folder })).stop();
});
