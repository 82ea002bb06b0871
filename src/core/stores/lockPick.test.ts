import { expect, test, vi } from 'vitest';
import { createLockClient, LOCK_TIMEOUT_MS } from './lockPick';

const PICK = { matchId: 501, leagueId: 2021, choice: 'W' } as const;
const getToken = async () => 'token';
const answer = (text: string) => async () => new Response(text);

test('a pick goes to the server under the person’s token', async () => {
  const request = vi.fn(answer('{"ok":true,"results":[{"ok":true}]}'));
  const lock = createLockClient({ getToken, request });
  expect(await lock([PICK])).toEqual({ ok: true, results: [{ ok: true }] });
  const [url, { headers, body }] = request.mock.calls[0] as unknown as [string, RequestInit];
  expect(url).toBe('/api/lock');
  expect(headers).toMatchObject({ Authorization: 'Bearer token' });
  expect(JSON.parse(String(body))).toEqual({ picks: [PICK] });
});

test('a lock that seems late but is answered in time is sent again without a time', async () => {
  const request = async (_: string, { headers }: RequestInit): Promise<Response> =>
    new Headers(headers).has('Good-Until')
      ? Response.json({ ok: false }, { status: 412 })
      : Response.json({ ok: true, results: [{ ok: true }] });
  expect(await createLockClient({ getToken, request })([PICK])).toMatchObject({ ok: true });
});

test.each<[string, () => Promise<Response>]>([
  ['a page instead of an answer', answer('<html>')],
  ['a refusal of the whole request', answer('{"ok":false,"error":"Sign in first."}')],
  ['an answer without results', answer('{"ok":true}')],
  ['no connection', () => Promise.reject(new TypeError('Failed to fetch'))],
])('%s isn’t a decision', async (_, request) => {
  expect(await createLockClient({ getToken, request })([PICK])).toBeNull();
});

test('without a token, no request is sent', async () => {
  const request = vi.fn();
  expect(await createLockClient({ getToken: async () => null, request })([PICK])).toBeNull();
  expect(request).not.toHaveBeenCalled();
});

test('a slow server is given up on', async () => {
  vi.useFakeTimers();
  const request = (_: string, { signal }: RequestInit) =>
    new Promise<Response>((_resolve, reject) => {
      signal?.addEventListener('abort', () => reject(signal.reason));
    });
  const reply = createLockClient({ getToken, request })([PICK]);
  await vi.advanceTimersByTimeAsync(LOCK_TIMEOUT_MS);
  expect(await reply).toBeNull();
  vi.useRealTimers();
});
