import { once } from 'node:events';
import { request as call } from 'node:http';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { WebSocket } from 'ws';
import { startTestBackend, type TestBackend } from '../testBackend';

let backend: TestBackend;
let idToken: string;

beforeAll(async () => {
  backend = await startTestBackend();
  const { auth } = await backend.client('Ostrand');
  idToken = await auth.currentUser!.getIdToken();
  await backend.database.write('app_data/games/demo', { kept: 1 });
});
afterAll(() => backend.end());

/** Sends raw frames as the signed-in owner; answers the status of request 2, or "closed". */
const send = async (frames: string[], cred = idToken): Promise<string> => {
  const socket = new WebSocket(`${backend.origin.replace('http', 'ws')}/.ws?v=5`);
  try {
    return await new Promise(done => {
      socket.on('open', () => {
        socket.send(JSON.stringify({ t: 'd', d: { r: 1, a: 'auth', b: { cred } } }));
        for (const frame of frames) socket.send(frame);
      });
      socket.on('close', () => done('closed'));
      socket.on('message', text => {
        const { r, b } = JSON.parse(String(text)).d;
        if (r === 2) done(b.s);
      });
    });
  } finally {
    socket.terminate();
  }
};

const request = (a: string, b: string): string => `{"t":"d","d":{"r":2,"a":"${a}","b":${b}}}`;
const put = (path: string, value: string): string =>
  request('p', `{"p":"/app_data/games/demo/${path}","d":${value}}`);
const nested = (depth: number): string => '{"a":'.repeat(depth) + 1 + '}'.repeat(depth);
const inFrames = (text: string): string[] => {
  const pieces = text.match(/.{1,16384}/gs) ?? [];
  return [String(pieces.length), ...pieces];
};

test.each<[string, string, string[]]>([
  ['a proper write', 'ok', [put('x', '1')]],
  ['a proper long write', 'ok', inFrames(put('x', `"${'a'.repeat(9_000_000)}"`))],
  ['half a message', 'closed', ['{"t":"d","d":{"r":2,"a":']],
  ['JSON that is no request', 'closed', ['[1,2]']],
  ['an unknown action', 'invalid', [request('constructor', '{}')]],
  ['a body that is no record', 'invalid', [request('p', '7')]],
  ['a missing path', 'invalid', [request('q', '{}')]],
  ['a forbidden character in the path', 'invalid', [put('a.b', '1')]],
  ['a prototype in the path', 'invalid', [put('__proto__/x', '1')]],
  ['a prototype among the keys', 'invalid', [put('x', '{"__proto__":{"x":1}}')]],
  ['a forbidden character in a key', 'invalid', [put('x', '{"a$":1}')]],
  ['an unknown server value', 'invalid', [put('x', '{".sv":"password"}')]],
  ['an unknown query', 'invalid', [request('q', '{"p":"/app_data/banned","q":{"l":0},"t":1}')]],
  [
    'too many at once',
    'invalid',
    [request('q', '{"p":"/cache_v2/a","q":{"l":999,"vf":"r"},"t":1}')],
  ],
  ['a tree too deep', 'invalid', [put('x', nested(40))]],
  ['a bottomless tree', 'invalid', inFrames(put('x', nested(200_000)))],
  ['a value over 10 MB', 'too_big', inFrames(put('x', `"${'a'.repeat(10_600_000)}"`))],
])('%s: %s', async (_, status, frames) => {
  expect(await send(frames)).toBe(status);
  await backend.database.write('app_data/games/demo/x', null);
  expect(backend.database.read('app_data/games/demo')).toEqual({ kept: 1 });
});

test('a message of a thousand short pieces is too long', async () => {
  const text = put('x', `"${'a'.repeat(1000)}"`);
  const pieces = [text.slice(0, 100), ...text.slice(100)];
  expect(await send([String(pieces.length), ...pieces], 'nobody')).toBe('too_big');
});

test('a frame in single letters ends the line', async () => {
  const socket = new WebSocket(`${backend.origin.replace('http', 'ws')}/.ws?v=5`);
  await once(socket, 'open');
  for (let count = 0; count < 1000; count++) socket.send('x', { fin: false });
  // Whoever still gets an answer was not cut off.
  socket.once('pong', () => socket.terminate()).ping();
  expect(await once(socket, 'close')).toContain(1008);
});

test('a forged token signs nobody in', async () => {
  const [header, payload, signature] = idToken.split('.') as [string, string, string];
  const claims = JSON.parse(Buffer.from(payload, 'base64url').toString());
  const changed = Buffer.from(JSON.stringify({ ...claims, exp: claims.exp + 1 }));
  const none = Buffer.from('{"alg":"none"}').toString('base64url');
  for (const forged of [
    `${header}.${changed.toString('base64url')}.${signature}`,
    `${none}.${payload}.`,
    'nonsense',
  ]) {
    expect(await send([put('x', '1')], forged)).toBe('permission_denied');
  }
});

test.each<[string, RequestInit, number]>([
  ['a body over 64 KB', { body: JSON.stringify({ username: 'x'.repeat(70_000) }) }, 413],
  ['a body that is not what it says', { body: 'username=Ostrand' }, 400],
  ['a form in place of JSON', { body: new URLSearchParams({ username: 'Ostrand' }) }, 400],
])('%s is refused', async (_, init, status) => {
  const headers =
    typeof init.body === 'string' ? { 'Content-Type': 'application/json' } : undefined;
  const answer = await fetch(`${backend.origin}/api/session`, { method: 'POST', headers, ...init });
  expect(answer.status).toBe(status);
  expect(await answer.json()).toHaveProperty('error');
});

test('a body in single letters ends the line', async () => {
  const headers = { 'Content-Type': 'application/json' };
  const sent = call(`${backend.origin}/api/session`, { method: 'POST', headers });
  for (let count = 0; count < 1000; count++) sent.write('x');
  sent.end();
  await expect(once(sent, 'response')).rejects.toThrow();
});
