import { describe, expect, test, vi } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { createTestStorage } from '../device/testStorage';
import { newPasswordFields, verifyPassword } from '../session/passwords';
import type { SessionResult } from '../session/sessionClient';
import { createAuthService, EMAIL_HINT, NETWORK_ERROR, SECURE_RETRY_ERROR } from './authService';
import { createUsersRepository } from './usersRepository';

const MINUTE = 60_000;
const WRONG = 'Wrong username or password.';
const ANNA = {
  username: 'Anna',
  email: 'anna@example.com',
  ...(await newPasswordFields('secret', 1)),
};
const OLD = { username: 'Old', email: 'old@example.com', password: 'plain' };

const setup = (users: Record<string, unknown> = { Anna: ANNA }, answer?: SessionResult) => {
  const db = createMemoryAdapter({ app_data: { users } });
  const clock = { now: 1_000_000 };
  const server = { login: vi.fn(async () => answer!), register: vi.fn(async () => answer!) };
  const auth = createAuthService(createUsersRepository(db), {
    storage: createTestStorage(),
    now: () => clock.now,
    iterations: 1,
    ...(answer ? { server } : {}),
  });
  const login = async (username: string, password: string) => {
    const result = await auth.login({ username, password });
    return result.ok ? `in as ${result.name}${result.secure ? ', secure' : ''}` : result.error;
  };
  const register = async (username: string, email = 'new@example.com', password = 'secret') => {
    const result = await auth.register({ username, email, password });
    return result.ok ? `in as ${result.name}` : result.error;
  };
  return { db, clock, server, auth, login, register };
};

test('the salt is hashed as hex text', async () => {
  // Made with another implementation of PBKDF2.
  const hash = 'dd3f753602d09a43ee8bff700346cb11f287a1ed389e3ac8afdf681ba495c6ef';
  expect(await verifyPassword('pässword', '00ff', hash, 1000)).toBe(true);
});

describe('signing in', () => {
  test.each([
    ['', 'secret', 'Fill all fields.'],
    ['Anna', '', 'Fill all fields.'],
    ['anna@example.com', 'secret', EMAIL_HINT],
    ['an.na', 'secret', WRONG],
    ['Nobody', 'secret', WRONG],
    ['Anna', ' secret', WRONG],
    [' Anna ', 'secret', 'in as Anna'],
  ])('"%s" with "%s": %s', async (name, password, outcome) => {
    expect(await setup().login(name, password)).toBe(outcome);
  });

  test('five wrong passwords lock the name on this device for ten minutes', async () => {
    const denied = { kind: 'denied', status: 401, error: WRONG, code: null } as const;
    const { clock, server, login } = setup({ Anna: ANNA }, denied);
    const answers: string[] = [];
    for (let tries = 0; tries < 6; tries += 1) answers.push(await login('Anna', 'x'));
    expect(answers).toEqual([
      WRONG,
      WRONG,
      `${WRONG} 2 attempts left.`,
      `${WRONG} 1 attempt left.`,
      WRONG,
      'Too many attempts. Try again in 10 min.',
    ]);
    expect(server.login).toHaveBeenCalledTimes(5);
    clock.now += 10 * MINUTE;
    expect(await login('Anna', 'x')).toBe(WRONG);
  });

  test.each<[string, SessionResult, string]>([
    ['the server lets in', { kind: 'ok' }, 'in as Anna, secure'],
    ['the server gives no decision', { kind: 'unavailable', why: 'http-503' }, 'in as Anna'],
    ['the server refuses', { kind: 'denied', status: 403, error: 'No.', code: 'BANNED' }, 'No.'],
  ])('%s', async (_, answer, outcome) => {
    expect(await setup({ Anna: ANNA }, answer).login('Anna', 'secret')).toBe(outcome);
  });

  test.each([
    [{ isBanned: true }, 'BANNED'],
    [{ twoFaEnabled: true }, 'TWO_FA'],
  ])('an account with %j stays out', async (fields, code) => {
    const { auth } = setup({ Anna: { ...ANNA, ...fields } });
    const result = await auth.login({ username: 'Anna', password: 'secret' });
    expect(result).toMatchObject({ ok: false, code });
  });

  test('a database that refuses is told apart from one that can’t be reached', async () => {
    const { db, login } = setup();
    db.get = () => Promise.reject(Object.assign(new Error('x'), { code: 'PERMISSION_DENIED' }));
    expect(await login('Anna', 'secret')).toBe(SECURE_RETRY_ERROR);
    db.get = () => Promise.reject(new Error('offline'));
    expect(await login('Anna', 'secret')).toBe(NETWORK_ERROR);
  });

  test('an old account gets its hash before it loses the plain password', async () => {
    const { db, login, auth } = setup({ Old: OLD });
    db.refuse(path => path.endsWith('passwordSalt'));
    expect(await login('Old', 'plain')).toBe('in as Old');
    expect(await db.get('app_data/users/Old/password')).toBe('plain');
    db.refuse(() => false);
    await login('Old', 'plain');
    expect(await db.get('app_data/users/Old')).not.toHaveProperty('password');
    expect(await login('Old', 'plain')).toBe('in as Old');

    await db.set('app_data/users/Old/password', 'plain');
    expect(await auth.purgeLegacyPasswords()).toBe(1);
  });
});

describe('registering', () => {
  test.each([
    ['x'.repeat(25), 'no address', 'x', 'Username must be 2-24 characters.'],
    ['a/b', 'no address', 'x', 'Username cannot contain . $ # [ ] / characters.'],
    ['Nour', 'no address', 'x', 'Valid email required.'],
    ['Nour', 'nour@example.com', 'abc', 'Password must be 4+ chars.'],
    ['ANNA', 'nour@example.com', 'secret', 'Username taken.'],
    ['ostrand', 'nour@example.com', 'secret', 'Username taken.'],
    ['Nour', 'Anna@Example.com', 'secret', 'An account with this email already exists.'],
    [' Nour ', 'nour@example.com', 'secret', 'in as Nour'],
  ])('%s, %s, %s: %s', async (name, email, password, outcome) => {
    expect(await setup().register(name, email, password)).toBe(outcome);
  });

  test('if two people want the same name at once, one gets it and can sign in', async () => {
    const { db, login, register } = setup();
    const answers = await Promise.all([register('Nour', 'a@a'), register('Nour', 'b@b')]);
    expect(answers.sort()).toEqual(['Username taken.', 'in as Nour']);
    expect(await login('Nour', 'secret')).toBe('in as Nour');
    expect(await db.get('app_data/users/Nour')).not.toHaveProperty('password');
  });

  test('somebody who got no answer and tries again is let into the account that was made after all', async () => {
    const { server, register } = setup({ Anna: ANNA }, { kind: 'ok' });
    const taken = { kind: 'denied', status: 409, error: 'Username taken.', code: null } as const;
    server.register.mockResolvedValue(taken);
    expect(await register('Anna')).toBe('Username taken.');
    expect(server.login).not.toHaveBeenCalled();
    server.register.mockResolvedValueOnce({ kind: 'unavailable' });
    await register('Anna');
    expect(await register('Anna')).toBe('in as Anna');
  });
});
