import { expect, test } from 'vitest';
import { heedServer, wasEnded } from './serverWord';

test.each([
  ['a new token', 200, '{"access_token":"new"}', 'heard'],
  ['its end', 400, '{"error":{"message":"TOKEN_EXPIRED"}}', 'over'],
  ['an account that is gone', 400, '{"error":{"message":"USER_NOT_FOUND : gone"}}', 'over'],
  ['a busy server', 429, '{"ok":false,"error":"Too busy."}', 'no word'],
  ['a service that is down', 503, '{"error":{"message":"UNAVAILABLE"}}', 'no word'],
  ['nothing', 200, '{}', 'no word'],
  ['a hotel’s page', 200, '<html>', 'no word'],
])('only the server’s word ends a sign-in: %s', async (_, status, body, expected) => {
  const heard = await heedServer(new Response(body, { status })).then(
    () => (wasEnded() ? 'over' : 'heard'),
    () => 'no word',
  );
  expect(heard).toBe(expected);
});
