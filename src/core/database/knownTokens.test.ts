import { afterEach, expect, test, vi } from 'vitest';
import { answerForTokens } from './knownTokens';

const LOOK_UP = 'https://sign-in.example/v1/accounts:lookup?key=1';
const SERVER = '{"users":[{"localId":"from the server"}]}';

afterEach(() => void vi.unstubAllGlobals());

const tokenOf = (sub: string): string =>
  `head.${Buffer.from(JSON.stringify({ sub })).toString('base64url')}.seal`;

test('a token says whose it is; a second request about it goes to the server, like all others', async () => {
  vi.stubGlobal('fetch', async () => new Response(SERVER));
  answerForTokens();
  const ask = async (address: string, idToken: string): Promise<string> =>
    (await fetch(address, { body: JSON.stringify({ idToken }) })).text();

  const zoe = tokenOf('user:Zoë ü?');
  expect(JSON.parse(await ask(LOOK_UP, zoe))).toEqual({ users: [{ localId: 'user:Zoë ü?' }] });
  expect(await ask(LOOK_UP, zoe)).toBe(SERVER);
  expect(await ask(LOOK_UP, 'unreadable')).toBe(SERVER);
  expect(await ask('/api/lock', tokenOf('user:Omar'))).toBe(SERVER);
});
