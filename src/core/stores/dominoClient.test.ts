import { expect, test, vi } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { createDominoClient } from './dominoClient';

const ROOM = 'abcdefghijklmnop';
const getToken = async () => 'token';
const answering = (body: string, status = 200) => vi.fn(async () => new Response(body, { status }));

test.each([
  [200, '{"ok":true}', { ok: true }],
  [403, '{"ok":false,"error":"not_allowed"}', { ok: false, error: 'not_allowed' }],
  [200, 'null', { ok: false, error: 'bad_answer' }],
  [500, '<h1>Oops</h1>', { ok: false, error: 'request_failed' }],
])('status %i with %s', async (status, body, json) => {
  const fetchFn = answering(body, status);
  const client = createDominoClient(createMemoryAdapter(), { getToken, fetchFn });
  expect(await client.call({ action: 'mine' })).toEqual({ status, json });
  expect(fetchFn).toHaveBeenCalledWith(
    '/api/domino',
    expect.objectContaining({
      method: 'POST',
      body: '{"action":"mine"}',
      headers: expect.objectContaining({
        'Content-Type': 'application/json',
        Authorization: 'Bearer token',
      }),
    }),
  );
});

test('nothing is sent without a sign-in', async () => {
  const fetchFn = answering('{}');
  const client = createDominoClient(createMemoryAdapter(), { getToken: async () => null, fetchFn });
  const json = { ok: false, error: 'sign_in_first' };
  expect(await client.call({})).toEqual({ status: 401, json });
  expect(fetchFn).not.toHaveBeenCalled();
});

test('a server that says nothing counts as no connection', async () => {
  const fetchFn = (_: string, { signal }: RequestInit) =>
    new Promise<Response>((_, reject) => signal?.addEventListener('abort', reject));
  const client = createDominoClient(createMemoryAdapter(), { getToken, fetchFn, timeoutMs: 5 });
  expect(await client.call({})).toEqual({ status: 0, json: { ok: false, error: 'network' } });
});

test('rooms and names are checked before they become a path', async () => {
  const db = createMemoryAdapter();
  const client = createDominoClient(db, { getToken });
  expect(() => client.subscribePub('short', () => {})).toThrow('bad_room');
  expect(() => client.subscribeHand(ROOM, 'a.b', () => {})).toThrow('name_not_supported');
  await expect(client.setPresence(ROOM, 'a/b', true)).rejects.toThrow('name_not_supported');
  await client.setPresence(ROOM, 'Omar', true);
  expect(db.dump()).toEqual({ game_domino: { presence: { [ROOM]: { Omar: true } } } });
});
