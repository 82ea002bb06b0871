/*
 * Tests sign-in, registration, tokens and password changes against one running test backend,
 * mostly over /api/session and, where the address matters, straight through accounts. The backend,
 * its accounts and the clock are shared, so order matters: wrong tries, new accounts and moved
 * time carry over to later tests. The clock stands still unless a test moves it, which ends locks
 * without waiting.
 */
import { onValue, ref } from '@firebase/database';
import { afterAll, beforeAll, describe, expect, test, vi } from 'vitest';
import { PASSWORD, startTestBackend, type TestBackend } from '../testBackend';

let backend: TestBackend;
/**
 * The backend reads this through a closure, so adding to it moves the server's time at once.
 */
let now = Date.now();

beforeAll(async () => {
  backend = await startTestBackend({ clock: () => now });
  const { accounts, database } = backend;
  await accounts.ensure('Anna', { email: 'anna@example.org', password: PASSWORD });
  await accounts.ensure('Bruno', { password: PASSWORD });
  await accounts.ensure('Dina', { password: PASSWORD, fields: { twoFaEnabled: true } });
  await accounts.ensure('Nobody');
  await database.write('app_data/banned', ['Bruno']);
});
afterAll(() => backend.end());

const session = async (body: object): Promise<{ status: number; body: Record<string, string> }> => {
  const answer = await backend.post('/api/session', body);
  return { status: answer.status, body: (await answer.json()) as Record<string, string> };
};
const signIn = (username: string, password = PASSWORD) => session({ username, password });
/**
 * The given fields come last, so a table row needs to name just what differs from a valid request.
 */
const register = (more: object) =>
  session({
    action: 'register',
    username: 'Zoe',
    email: 'z@example.org',
    password: 'abcd',
    ...more,
  });

test('a healthy server says so', async () => {
  const answer = await fetch(`${backend.origin}/api/session`);
  expect(await answer.json()).toEqual({
    ok: true,
    node: process.version,
    steps: { database: 'ok', passwords: 'ok' },
  });
});

describe('signing in', () => {
  const WRONG = { error: 'Wrong username or password.' };

  // Spaces around a name are dropped but its case counts. A missing account, an impossible name
  // and a wrong password all get the same answer, and Bruno's ban shows only to somebody who knows
  // his password.
  test.each([
    ['Anna', PASSWORD, 200, { token: expect.any(String) }],
    [' Anna ', PASSWORD, 200, { token: expect.any(String) }],
    ['Anna', 'wrong', 401, WRONG],
    ['anna', PASSWORD, 401, WRONG],
    ['__check', 'x', 401, WRONG],
    ['__proto__', 'x', 401, WRONG],
    ['a/b', 'x', 401, WRONG],
    ['Nobody', PASSWORD, 401, WRONG],
    ['Bruno', 'wrong', 401, WRONG],
    ['Bruno', PASSWORD, 403, { error: 'Account suspended. Contact Ostrand.', code: 'BANNED' }],
    ['Dina', PASSWORD, 403, { error: expect.stringContaining('two-step'), code: 'TWO_FA' }],
  ])('%s with %s: %i', async (name, password, status, body) => {
    expect(await signIn(name, password)).toEqual({ status, body });
  });

  test('ten wrong tries lock a name for ten minutes, many at once too', async () => {
    // The table above left a wrong try on Anna. This right one has to clear it, or it would use up
    // one of the ten.
    await signIn('Anna');
    const tries = await Promise.all(Array.from({ length: 14 }, () => signIn('Anna', 'wrong')));
    expect(tries.filter(({ status }) => status === 401)).toHaveLength(10);
    expect(await signIn('Anna')).toEqual({
      status: 429,
      body: { error: 'Too many attempts. Try again in 10 min.', code: 'LOCKED' },
    });
    expect((await signIn('Ostrand', 'wrong')).status).toBe(401);
    now += 10 * 60_000;
    expect((await signIn('Anna')).status).toBe(200);
  });

  test('nobody tries one password on everybody, and a school with such a neighbour still gets in', async () => {
    const { accounts } = backend;
    // Four more than the hundred wrong tries that one address has, so the guesses below split into
    // 100 and 4.
    const pupils = Array.from({ length: 104 }, (_, place) => `Pupil ${place}`);
    await Promise.all(pupils.map(name => accounts.ensure(name, { password: `of ${name}` })));
    const from = async (address: string, name: string, password: string) => {
      const answer = await accounts.signIn(name, password, address);
      return 'token' in answer ? 200 : answer.status;
    };
    const count = (answers: readonly number[], status: number): number =>
      answers.filter(answer => answer === status).length;

    // Right sign-ins use up nothing, so all 104 pass. They also make the address known for each
    // pupil, which is why Pupil 7 still gets in below when Anna, who has not signed in from there,
    // does not.
    const lesson = await Promise.all(pupils.map(name => from('school', name, `of ${name}`)));
    expect(count(lesson, 200)).toBe(104);
    const guesses = await Promise.all(pupils.map(name => from('stranger', name, '123456')));
    expect([count(guesses, 401), count(guesses, 429)]).toEqual([100, 4]);
    // Not even a right one tells anything now.
    expect(await from('stranger', 'Pupil 7', 'of Pupil 7')).toBe(429);

    // A new name each time keeps the lock on single names out of it; what runs out is the
    // address's hundred.
    for (let n = 0; n < 100; n++) await from('school', `Nobody ${n}`, '123456');
    expect(await from('school', 'Anna', PASSWORD)).toBe(429);
    expect(await from('school', 'Pupil 7', 'of Pupil 7')).toBe(200);
    now += 10 * 60_000;
    expect(await from('school', 'Anna', PASSWORD)).toBe(200);
  });
});

describe('registering', () => {
  // Rows with several faults fix the order of the checks: name, e-mail, password, and after them
  // whether the name is taken. Anna with 'abc' hears about the password, not that the name exists.
  test.each([
    [{ username: 'Z', email: '', password: '' }, 400, 'Username must be 2-24 characters.'],
    [{ username: 'Z'.repeat(25) }, 400, 'Username must be 2-24 characters.'],
    [{ username: 'Z.e', email: '' }, 400, 'Username cannot contain . $ # [ ] / characters.'],
    [{ username: 'Z:e', email: '' }, 400, 'Username cannot contain : characters.'],
    [{ email: 'none', password: '' }, 400, 'Valid email required.'],
    [{ email: 'z@example.org\nBcc: all@example.org' }, 400, 'Valid email required.'],
    [{ username: 'Anna', password: 'abc' }, 400, 'Password must be 4+ chars.'],
    [{ username: ' aNNa ' }, 409, 'Username taken.'],
    [{ username: 'Аnnа' }, 409, 'Username taken.'], // with two Cyrillic letters
    [{ username: 'ostranD' }, 409, 'Username taken.'],
    [{ username: '0strаnd 1' }, 409, 'Username taken.'], // with a Cyrillic letter
    [{ username: '__check' }, 409, 'Username taken.'],
    [{ username: 'constructor' }, 409, 'Username taken.'],
    [{ email: 'ANNA@example.org' }, 409, 'An account with this email already exists.'],
  ])('%j: %i %s', async (wishes, status, error) => {
    expect(await register(wishes)).toEqual({ status, body: { error } });
  });

  test('two who want one name at once do not both get it', async () => {
    // The e-mails differ, so the 409 can only come from the name. Either may win, hence the sort.
    const answers = await Promise.all([
      register({ username: 'Twin', email: 'a@example.org' }),
      register({ username: 'TWIN', email: 'b@example.org' }),
    ]);
    expect(answers.map(({ status }) => status).sort()).toEqual([200, 409]);
  });

  test('a request that the browser repeats is answered like the first', async () => {
    const wishes = {
      action: 'register',
      username: 'Echo',
      email: 'e@example.org',
      password: 'abcd',
    };
    const ask = (key: string) => backend.post('/api/session', wishes, { 'Idempotency-Key': key });
    // Both carry the same key and overlap. Without it the second would get the 409 that key 2 gets
    // below for the same wishes.
    const answers = await Promise.all([ask('1'), ask('1')]);
    expect(answers.map(({ status }) => status)).toEqual([200, 200]);
    expect((await ask('2')).status).toBe(409);
  });

  test('a new account can sign in, and holds no plain password', async () => {
    expect((await register({ ref: 'Anna' })).status).toBe(200);
    expect((await signIn('Zoe', 'abcd')).status).toBe(200);
    const account = backend.database.read('app_data/users/Zoe');
    expect(account).toMatchObject({
      username: 'Zoe',
      email: 'z@example.org',
      referredBy: 'Anna',
      loyaltyPoints: 15,
      passwordHash: expect.stringMatching(/^[0-9a-f]{64}$/),
      passwordSalt: expect.stringMatching(/^[0-9a-f]{32}$/),
      secureAt: now,
    });
    // The password is made of hex digits and could turn up inside the hash by chance; with the
    // closing quote it counts just at the end of a value.
    expect(JSON.stringify(account)).not.toContain('abcd"');
  });
});

test('a token carries the rights of its sign-in, and only an ID token opens the API', async () => {
  await backend.database.write('app_data/roles/moderator', { Anna: 'Anna' });
  const anna = await backend.client('Anna');
  // The argument true forces a renewal, so the rights must outlast the first ID token.
  const { claims } = await anna.auth.currentUser!.getIdTokenResult(true);
  expect(claims).toMatchObject({ name: 'Anna', moderator: true, sub: 'user:Anna' });
  expect(claims).not.toHaveProperty('admin');

  const { accounts } = backend;
  expect(await accounts.callerOf(await anna.auth.currentUser!.getIdToken())).toMatchObject({
    name: 'Anna',
    rights: { moderator: true },
  });
  expect(await accounts.callerOf((await signIn('Anna')).body.token)).toBeNull();
  expect(await accounts.callerOf(anna.auth.currentUser!.refreshToken)).toBeNull();
});

test('a new password ends the old sign-ins; a fresh one for a named account does not', async () => {
  const { accounts } = backend;
  const zed = await backend.client('Zed');
  const user = zed.auth.currentUser!;
  await accounts.ensure('Zed', { password: 'made at the next start' });
  // This renewal would fail if ensure had ended the sign-in.
  await user.getIdToken(true);
  expect(await zed.may('app_data/users/Zed/lastCheck', 1)).toBe(true);

  const heard: unknown[] = [];
  const name = ref(zed.db, 'app_data/users/Zed/username');
  onValue(
    name,
    snapshot => heard.push(snapshot.val()),
    () => heard.push('ended'),
  );
  // The listener has to hold its first value before the password changes, or its end would prove
  // nothing.
  await vi.waitFor(() => expect(heard).toEqual(['Zed']));
  await accounts.setPassword('Zed', 'chosen');
  // Without true the client hands out the ID token it still holds, unexpired, and the server has
  // to refuse it by itself.
  expect(await accounts.callerOf(await user.getIdToken())).toBeNull();
  await expect(user.getIdToken(true)).rejects.toMatchObject({ code: 'auth/user-token-expired' });
  // The failed renewal makes the client sign itself out.
  expect(zed.auth.currentUser).toBeNull();
  expect((await signIn('Zed', 'chosen')).status).toBe(200);
  await vi.waitFor(() => expect(heard).toEqual(['Zed', 'ended']), 10_000);
});
