import { expect, test, vi } from 'vitest';
import { createSessionClient, type SessionResult } from './sessionClient';

const answer = (status: number, body?: unknown) => async () =>
  new Response(body === undefined ? '<html>' : JSON.stringify(body), { status });

const WRONG = 'Wrong username or password.';

test.each<[string, () => Promise<Response>, SessionResult]>([
  ['no reply', () => Promise.reject(new TypeError('Failed to fetch')), { kind: 'unavailable' }],
  ['a crash', answer(503), { kind: 'unavailable', why: 'http-503' }],
  ['a crash with words', answer(500, { error: 'x' }), { kind: 'unavailable', why: 'http-500' }],
  ['no such endpoint', answer(404, { error: 'x' }), { kind: 'unavailable', why: 'http-404' }],
  ['a page instead of an answer', answer(200), { kind: 'unavailable', why: 'http-200' }],
  [
    'a wrong password',
    answer(401, { error: WRONG }),
    { kind: 'denied', status: 401, error: WRONG, code: null },
  ],
  [
    'a ban',
    answer(403, { error: 'No.', code: 'BANNED' }),
    { kind: 'denied', status: 403, error: 'No.', code: 'BANNED' },
  ],
  [
    'an answer that says nothing',
    answer(200, {}),
    { kind: 'denied', status: 200, error: 'Could not sign in.', code: null },
  ],
  ['a token', answer(200, { token: 'good' }), { kind: 'ok' }],
  [
    'a token that is refused',
    answer(200, { token: 'bad' }),
    { kind: 'unavailable', why: 'firebase' },
  ],
  [
    'a token without its client',
    answer(200, { token: 'no client' }),
    { kind: 'unavailable', why: 'firebase' },
  ],
])('%s', async (_, request, result) => {
  const signIn = async (token: string) => {
    if (token === 'no client') throw new Error('offline');
    return token === 'good';
  };
  const client = createSessionClient({ request, signIn });
  expect(await client.login('demo', 'secret')).toEqual(result);
});

test('a registration says that it is one, and who invited the player', async () => {
  const request = vi.fn(answer(409, { error: 'Username taken.' }));
  const person = { username: 'Nour', email: 'nour@example.com', password: 'secret' };
  await createSessionClient({ request }).register(person);
  const [url, { body }] = request.mock.calls[0] as unknown as [string, { body: string }];
  expect(url).toBe('/api/session');
  expect(JSON.parse(body)).toEqual({ action: 'register', ...person, ref: null });
});
