/*
 * Tests the endpoints for letters, push subscriptions and account deletion against one running
 * backend. The tests share that backend and Anna's signed-in client, and the last one deletes her
 * account, so it has to stay last. Requests go through `call`, which adds an ID token when a
 * client is given and folds the status and the JSON body into one object to compare.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { PASSWORD, startTestBackend, type TestBackend, type TestClient } from '../testBackend';

let backend: TestBackend;
let anna: TestClient;

beforeAll(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  backend = await startTestBackend();
  // The capitals matter: Anna later tries the same address in another spelling and must still be
  // refused.
  await backend.accounts.ensure('Ben', { email: 'Ben@Example.org' });
  anna = await backend.client('Anna');
});
afterAll(() => backend.end());

const call = async (path: string, body: object, client?: TestClient) => {
  const token = await client?.auth.currentUser?.getIdToken();
  const headers = token ? { Authorization: `Bearer ${token}` } : undefined;
  const answer = await backend.post(path, body, headers);
  // The body is spread last, so a `status` field in an answer would hide the HTTP status.
  return { status: answer.status, ...((await answer.json()) as object) };
};
const mail = (body: object, client?: TestClient) => call('/api/mail', body, client);

test("letters: topics are kept, an address belongs to one account, and tests are the owner's", async () => {
  expect(await mail({ action: 'prefs-get' })).toEqual({
    status: 401,
    ok: false,
    error: 'Sign in first.',
  });
  const prefs = { results: true, weekly: false, news: true };
  // `more` is no known topic. The exact comparison of `prefs` further down shows that it was
  // dropped.
  await mail({ action: 'prefs-set', prefs: { ...prefs, more: true } }, anna);
  expect(await mail({ action: 'email-set', email: 'ben@example.ORG' }, anna)).toMatchObject({
    ok: false,
    error: 'An account with this email already exists.',
  });
  expect(await mail({ action: 'email-set', email: 'anna' }, anna)).toMatchObject({ status: 400 });
  // Nearly an address: it must not keep the server busy.
  const long = `${'@.'.repeat(4000)} x`;
  // 4000 pairs and two more characters make 8002, enough for a slow pattern to show.
  expect(await mail({ action: 'email-set', email: long }, anna)).toMatchObject({ status: 400 });
  expect(await mail({ action: 'email-set', email: ' anna@example.org ' }, anna)).toMatchObject({
    ok: true,
    email: 'anna@example.org',
  });
  expect(await mail({ action: 'prefs-get' }, anna)).toEqual({
    status: 200,
    ok: true,
    prefs,
    email: 'anna@example.org',
  });
  expect(await mail({ action: 'test' }, anna)).toMatchObject({ status: 403 });
  // Each new address is compared with everybody's.
  const wish = { action: 'email-set', email: 'anna@example.org' };
  // Anna has already sent four addresses above. Ten more take her past the limit, whichever of the
  // earlier ones counted.
  for (let count = 0; count < 10; count++) await mail(wish, anna);
  expect(await mail(wish, anna)).toMatchObject({ status: 429 });
  // The owner can still set an address, so Anna's count does not hold others back.
  const owner = await backend.client('Ostrand');
  await mail({ action: 'email-set', email: 'o@example.org' }, owner);
  expect(await mail({ action: 'test' }, owner)).toMatchObject({ ok: true, to: 'o@example.org' });
});

test("a browser's new address takes the place of the one that only it can name", async () => {
  const old = { endpoint: 'https://push.example/1', keys: { p256dh: 'p', auth: 'a' } };
  await backend.database.write('app_data/push/Anna/old-id-01', { ...old, ua: 'Chrome · Mac' });
  const subscription = { ...old, endpoint: 'https://push.example/2', expirationTime: null };
  const body = { name: 'Anna', oldId: 'old-id-01', key: backend.push.publicKey, subscription };
  // Each entry spoils a good request in its own way: an id that isn't stored, one that climbs to
  // Ben's branch, another key, a subscription without keys, and an address without https. They run
  // before the good request, which uses up the old id and would make them fail anyway.
  for (const wrong of [
    { ...body, oldId: 'old-id-02' },
    { ...body, oldId: '../Ben' },
    { ...body, key: 'other' },
    { ...body, subscription: { endpoint: old.endpoint } },
    { ...body, subscription: { ...subscription, endpoint: 'http://push.example/2' } },
  ]) {
    expect(await call('/api/push-resub', wrong)).toMatchObject({ ok: false });
  }
  // No client is passed, so the request carries no sign-in: the name and the old id have to be
  // enough.
  const { id } = (await call('/api/push-resub', body)) as { id?: string };
  expect(id).toMatch(/^[0-9a-f]{32}$/);
  // Comparing the whole branch shows that the old id is gone, `ua` was carried over and
  // `expirationTime` was not stored.
  expect(backend.database.read('app_data/push/Anna')).toEqual({
    [id!]: {
      endpoint: subscription.endpoint,
      keys: old.keys,
      key: backend.push.publicKey,
      ua: 'Chrome · Mac',
      ts: expect.any(Number),
    },
  });
});

test('a deleted account leaves nothing but its words in match rooms, and its sign-ins never return', async () => {
  const said = { user: 'Anna', text: 'Hello', ts: 1 };
  // Ben stands beside Anna in the shared places, so a removal that takes too much would show as
  // well.
  await backend.database.writeAll({
    'app_data/profiles/Anna': { bio: 'Me' },
    'app_data/playerfans/9001/Anna': true,
    'app_data/social/players/9001': {
      ratings: { Anna: 5, Ben: 4 },
      comments: { c1: said, c2: { ...said, user: 'Ben' } },
    },
    'app_data/friendleagues/ABCDEF': { name: 'Us', owner: 'Ben', members: { Anna: 1, Ben: 1 } },
    'app_data/myleagues/Anna/ABCDEF': true,
    'app_data/roomwatch/7/Anna': true,
    'app_data/roles/moderator/Anna': 'Anna',
    'app_data/matchchat/7/m1': said,
  });
  const remove = { action: 'delete', password: PASSWORD };
  expect(await call('/api/account', remove)).toMatchObject({ status: 401 });
  const owner = await backend.client('Ostrand');
  expect(await call('/api/account', remove, owner)).toMatchObject({ status: 403 });
  expect(await call('/api/account', { ...remove, password: 'wrong' }, anna)).toMatchObject({
    error: 'Wrong password.',
  });
  // Fetched before the deletion, because the last check needs a token from the old sign-in.
  const token = await anna.auth.currentUser?.getIdToken();
  expect(await call('/api/account', remove, anna)).toEqual({ status: 200, ok: true });

  // The match rooms are blanked out since their words stay. Everything else is searched as text,
  // which finds the name both as a key and as a value.
  const tree = JSON.stringify({
    ...(backend.database.read('app_data') as object),
    matchchat: null,
  });
  expect(tree).not.toContain('Anna');
  expect(backend.database.read('app_data/matchchat/7/m1')).toEqual(said);
  expect(backend.database.read('app_data/social/players/9001/ratings')).toEqual({ Ben: 4 });
  // With the name in use again, only the round can turn the old token away. The removal raised it
  // by one, say from 0 to 1, and it is kept outside the account's own branch.
  await backend.accounts.ensure('Anna', { password: 'somebody else' });
  expect(await backend.accounts.callerOf(token)).toBeNull();
});
