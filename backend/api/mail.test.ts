import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { createTestPhones } from '../push/testPhones';
import { PASSWORD, startTestBackend, type TestBackend } from '../testBackend';

const HOUR = 3_600_000;
const SENT = 'If that e-mail has an account, a reset link is on its way.';

let backend: TestBackend;
let now = Date.now();
const said: string[] = [];
const phones = createTestPhones(() => backend.push.publicKey);

beforeAll(async () => {
  vi.spyOn(console, 'log').mockImplementation(text => void said.push(String(text)));
  backend = await startTestBackend({ clock: () => now, post: phones.post });
  await backend.accounts.ensure('Anna', { email: 'Anna@Example.org', password: PASSWORD });
});
afterEach(() => {
  now += 2 * 60_000;
});
afterAll(() => backend.end());

const mail = async (action: string, more: object = {}) =>
  (await (await backend.post('/api/mail', { action, ...more })).json()) as Record<string, unknown>;

const letters = async (): Promise<string[]> => {
  const folder = join(backend.dataDir, 'outbox');
  const names = await readdir(folder).catch(() => []);
  return Promise.all(names.map(name => readFile(join(folder, name), 'utf8')));
};
/** The token of the letter that came since. */
const askForLink = async (): Promise<string> => {
  const before = await letters();
  await mail('reset-request', { email: ' anna@example.ORG ' });
  const [letter = ''] = (await letters()).filter(text => !before.includes(text));
  return /\/\?reset=([0-9a-f]{64})\n/.exec(letter)?.[1] ?? '';
};
const canSignIn = async (password: string): Promise<boolean> =>
  (await backend.post('/api/session', { username: 'Anna', password })).ok;

test('every address gets the same answer, and only a known one a letter', async () => {
  expect(await mail('reset-request', { email: 'nobody@example.org' })).toEqual({
    ok: true,
    message: SENT,
  });
  expect(await letters()).toEqual([]);
  expect(await mail('reset-request', { email: 'anna@example.org' })).toEqual({
    ok: true,
    message: SENT,
  });
  // A second one within the minute is not sent.
  await mail('reset-request', { email: 'anna@example.org' });
  expect(await letters()).toHaveLength(1);
});

test('a link works once, ends the old sign-ins, and its token is nowhere else', async () => {
  const old = await backend.client('Anna');
  const token = await askForLink();
  expect(await mail('reset-confirm', { token, password: 'abc' })).toMatchObject({ ok: false });
  const both = await Promise.all([
    mail('reset-confirm', { token, password: 'first choice' }),
    mail('reset-confirm', { token, password: 'second choice' }),
  ]);
  expect(both.map(({ ok }) => ok).sort()).toEqual([false, true]);
  expect(both.find(({ ok }) => ok)).toEqual({ ok: true, name: 'Anna' });
  expect(await canSignIn(PASSWORD)).toBe(false);
  expect(await backend.accounts.callerOf(await old.auth.currentUser?.getIdToken())).toBeNull();
  expect(JSON.stringify(backend.database.read(''))).not.toContain(token);
  expect(said.join('\n')).not.toContain(token);
});

test('a link is good for an hour', async () => {
  const token = await askForLink();
  now += HOUR;
  expect(await mail('reset-confirm', { token, password: 'too late' })).toMatchObject({ ok: false });
  const next = await askForLink();
  now += HOUR - 1;
  // Most people who need a new password have tried the old one too often, on more than one device.
  for (let tries = 0; tries < 10; tries += 1) await canSignIn('forgotten');
  expect(await mail('reset-confirm', { token: next, password: 'in time' })).toMatchObject({
    ok: true,
  });
  expect(await canSignIn('in time')).toBe(true);
});

test('a phone gets the link as well, and Ostrand hears that it did', async () => {
  const phone = phones.add();
  await backend.database.write('app_data/push/Anna/phone-01', phone.record);
  const token = await askForLink();
  const ownersInbox = () => JSON.stringify(backend.database.read('app_data/users/Ostrand/inbox'));
  await vi.waitFor(() => expect(ownersInbox()).toContain('was sent to their phone'));
  expect(phone.received).toMatchObject([
    { payload: { title: '🔑 Choose a new password', url: `/?reset=${token}` }, ttl: 3600 },
  ]);
  expect(backend.database.read('app_data/users/Anna/inbox')).toBeNull();

  // Somebody else may have signed in on it: the next link must not go there.
  await mail('reset-confirm', { token, password: 'a new one' });
  expect(backend.database.keys('app_data/push/Anna')).toEqual([]);
});

test('Ostrand hears of a call for help, for existing accounts alone', async () => {
  const answers = [
    await mail('reset-help', { username: 'Anna' }),
    await mail('reset-help', { username: 'Nobody' }),
  ];
  expect(answers[0]).toEqual(answers[1]);
  const inbox = Object.values(backend.database.read('app_data/users/Ostrand/inbox') ?? {});
  expect(inbox).toMatchObject([
    { tag: 'reset:Anna', title: '🔑 Password help asked', url: '/#/admin-users?manage=Anna' },
  ]);
});
