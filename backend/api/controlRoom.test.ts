import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { toList } from '../../src/domain/base/toList';
import type { InboxEntry } from '../../src/domain/people/user';
import { createTestPhones, type TestPhone } from '../push/testPhones';
import { PASSWORD, startTestBackend, type TestBackend } from '../testBackend';

const MINUTE = 60_000;

let backend: TestBackend;
let phone: TestPhone;
const now = Date.parse('2027-01-01T12:00:00Z');
const tokens: Record<string, string> = {};
const said: string[] = [];
const phones = createTestPhones(() => backend.push.publicKey);

beforeAll(async () => {
  for (const way of ['log', 'error'] as const) {
    vi.spyOn(console, way).mockImplementation((...words) => void said.push(words.join(' ')));
  }
  backend = await startTestBackend({ clock: () => now, post: phones.post });
  for (const name of ['Ostrand', 'Lina', 'Anna', 'Ben']) {
    const client = await backend.client(name);
    tokens[name] = (await client.auth.currentUser?.getIdToken()) ?? '';
  }
  await backend.database.write('app_data/photoeditors/Lina', 'Lina');
});
beforeEach(async () => {
  phone = phones.add();
  await backend.database.write('app_data/push', { Anna: { 'phone-01': phone.record } });
});
afterAll(() => backend.end());

const ask = async (
  path: string,
  body: object,
  as = 'Ostrand',
): Promise<Record<string, unknown>> => {
  const headers: Record<string, string> = as ? { Authorization: `Bearer ${tokens[as]}` } : {};
  const answer = await backend.post(path, body, headers);
  return { status: answer.status, ...((await answer.json()) as Record<string, unknown>) };
};
const password = (body: object, as?: string) => ask('/api/admin-password', body, as);
const push = (body: object, as?: string) => ask('/api/send-push', body, as);
const canSignIn = async (username: string, typed: string): Promise<boolean> =>
  (await backend.post('/api/session', { username, password: typed })).ok;
const inbox = (name: string): InboxEntry[] =>
  toList(backend.database.read(`app_data/users/${name}/inbox`));

let messages = 0;
const message = (more: object = {}) => ({
  kind: 'custom',
  title: 'Hello',
  body: 'A word from the owner',
  image: '',
  url: '/#/home',
  audience: 'user',
  name: 'Anna',
  id: now + messages++,
  ...more,
});

test.each(['', 'Anna', 'Lina'])('only the owner gets in, not "%s"', async name => {
  const status = name ? 403 : 401;
  expect(await password({ action: 'reset-link', username: 'Ben' }, name)).toMatchObject({ status });
  expect(await push({ kind: 'people' }, name)).toMatchObject({ status });
});

test.each([
  ['the owner', { username: 'Ostrand', password: 'longer-than-6' }],
  ['the owner, by link', { username: 'Ostrand', action: 'reset-link' }],
  ['nobody', { username: 'Nobody', action: 'reset-link' }],
  ['a path', { username: 'Anna/predictions', action: 'reset-link' }],
  ['a short password', { username: 'Anna', password: ' five5 ' }],
  ['no password', { username: 'Anna' }],
])('no way in for %s', async (_, body) => {
  expect(await password(body)).toMatchObject({ ok: false, error: expect.any(String) });
  expect(await canSignIn('Anna', PASSWORD)).toBe(true);
  expect(backend.database.keys('server_private/resetlinks')).toEqual([]);
});

test('the owner gets a link each time; it is on the phone and in the answer, and nowhere else', async () => {
  const links = [];
  for (let round = 0; round < 2; round++) {
    const answer = await password({ action: 'reset-link', username: 'Anna' });
    expect(answer).toMatchObject({ ok: true, sent: true });
    links.push(String(answer.link).replace(backend.origin, ''));
  }
  expect(phone.received.map(({ payload }) => payload.url)).toEqual(links);
  expect(phone.received[0]!.ttl).toBe((60 * MINUTE) / 1000);
  const token = links[1]!.split('=')[1];
  expect(JSON.stringify(backend.database.read('')) + said.join()).not.toContain(token);
  expect(
    await ask('/api/mail', { action: 'reset-confirm', token, password: 'own choice' }),
  ).toEqual({ status: 200, ok: true, name: 'Anna' });
  expect(await canSignIn('Anna', 'own choice')).toBe(true);
});

test('a temporary password works at once, ends the old sign-ins, and is never shown', async () => {
  const answer = await password({ username: 'Ben', password: '  for-today ' });
  expect(answer).toMatchObject({
    ok: true,
    notified: false,
    link: expect.stringMatching('reset='),
  });
  expect(await canSignIn('Ben', 'for-today')).toBe(true);
  expect(await canSignIn('Ben', PASSWORD)).toBe(false);
  expect(await backend.accounts.callerOf(tokens.Ben)).toBeNull();
  expect(JSON.stringify(backend.database.read('')) + said.join()).not.toContain('for-today');
});

test.each([
  ['no words', { title: ' ', body: '' }],
  ['somebody unknown', { name: 'Nobody' }],
  ['another site', { url: 'https://example.org' }],
  ['another site in disguise', { url: '//example.org' }],
  ['an insecure picture', { image: 'http://example.org/a.png' }],
  ['no id', { id: undefined }],
])('a message with %s is refused', async (_, more) => {
  expect(await push(message(more))).toMatchObject({ ok: false, error: expect.any(String) });
  expect(phone.received).toEqual([]);
});

test('a message goes out once, however often it is asked for', async () => {
  const sent = message();
  const answers = [...(await Promise.all([push(sent), push(sent)])), await push(sent)];
  const outcome = { status: 200, ok: true, people: 1, sent: 1, failed: 0, removed: 0 };
  expect(answers).toEqual([outcome, outcome, outcome]);
  expect(phone.received).toHaveLength(1);
  await push(message());
  expect(await push(sent)).toMatchObject({ ok: false });
  expect(phone.received).toHaveLength(2);
});

test('without a phone it waits in the inbox; "everybody" are those who can be reached', async () => {
  const toBen = message({ name: 'Ben', title: '' });
  expect(await push(toBen)).toMatchObject({ ok: true, people: 0, sent: 0 });
  expect(inbox('Ben')).toMatchObject([{ title: 'Trovalo', body: toBen.body }]);

  await backend.database.write('app_data/push/Ben/phone-02', phones.add().record);
  await backend.database.write('app_data/banned', ['Ben']);
  const toAll = message({ audience: 'all' });
  expect(await push(toAll)).toMatchObject({ people: 1, sent: 1 });
  expect(inbox('Lina')).toEqual([]);

  expect(await push({ kind: 'people' })).toMatchObject({
    people: [
      { name: 'Anna', devices: 1, lastOk: now },
      { name: 'Ben', devices: 1 },
      { name: 'Lina', devices: 0 },
      { name: 'Ostrand', devices: 0 },
    ],
  });
});

test('the sample is a true offer for the next match that the owner can still pick', async () => {
  const match = (id: number, minutes: number) => ({
    id,
    leagueId: 2021,
    status: 'TIMED',
    utcDate: new Date(now + minutes * MINUTE).toISOString(),
    homeTeam: { id: 1, name: 'Arsenal' },
    awayTeam: { id: id + 1, name: `Team ${id}` },
  });
  expect(await push({ kind: 'sample' })).toMatchObject({ ok: false });
  await backend.database.write('app_data/users/Ostrand/leagues', [2021]);
  await backend.database.write('cache_v2/fixtures/2021/data', [match(7, 300), match(5, 90)]);
  await backend.database.write('app_data/push/Ostrand/phone-01', phone.record);
  expect(await push({ kind: 'sample' })).toMatchObject({ match: 'Arsenal v Team 5', sent: 1 });
  const { qp } = phone.received[0]!.payload;
  expect(backend.push.offers.isReal({ ...qp!, choice: 'D', sig: qp!.sigs.D })).toBe(true);
});
