// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

interface FakeUser {
  uid: string;
  getIdToken(): Promise<string>;
  getIdTokenResult(refresh: boolean): Promise<{ claims: Record<string, unknown> }>;
}

const auth = {
  currentUser: null as FakeUser | null,
  authStateReady: async (): Promise<void> => {},
};

vi.mock('../database/authClient', () => ({ authClient: () => auth }));
vi.mock('@firebase/auth', () => ({
  signInWithCustomToken: async (_: unknown, token: string) => {
    if (token === 'bad')
      throw Object.assign(new Error('refused'), { code: 'auth/invalid-custom-token' });
    auth.currentUser = personNamed(token);
  },
  signOut: async () => {
    auth.currentUser = null;
  },
}));

const personNamed = (name: string): FakeUser => ({
  uid: `user:${name}`,
  getIdToken: async () => `token of ${name}`,
  getIdTokenResult: async refresh => ({
    claims: refresh ? { name, photo: true, moderator: 'yes' } : {},
  }),
});

/** A page load: the module starts afresh, device and sign-in stay. */
const openPage = async () => {
  vi.resetModules();
  return import('./secureSession');
};

const serverAnswers = (status: number, body?: unknown) =>
  vi.stubGlobal('fetch', async () => new Response(body ? JSON.stringify(body) : 'x', { status }));

beforeEach(() => {
  localStorage.clear();
  sessionStorage.clear();
  auth.currentUser = null;
  auth.authStateReady = async () => {};
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('a page gets tokens only for the person it acts for', async () => {
  const secure = await openPage();
  const { actFor } = await import('../device/currentUser');
  await secure.signInWithServerToken('demo');
  expect(await secure.getIdToken()).toBeNull();
  actFor('demo');
  expect(await secure.getIdToken()).toBe('token of demo');
  // Without a line, an old token can't be renewed, but the sign-in itself is still valid.
  auth.currentUser!.getIdToken = async () => Promise.reject(new Error('offline'));
  expect([await secure.getIdToken(), await secure.isSecure()]).toEqual([null, true]);
  // Another tab signs in somebody else; the sign-in is shared by all tabs.
  auth.currentUser = personNamed('Lina');
  expect(await secure.secureSessionName()).toBe('Lina');
  expect([await secure.getIdToken(), await secure.isSecure()]).toEqual([null, false]);
});

test.each([
  ['the server refuses', 400, { error: 'e'.repeat(100) }, 'server', `http-400: ${'e'.repeat(60)}`],
  ['the server crashes', 502, undefined, 'server', 'http-502-no-answer'],
  ['the server says nothing', 200, { ok: true }, 'server', 'http-200'],
  ['the token is refused', 200, { token: 'bad' }, 'firebase', 'auth/invalid-custom-token'],
])('when %s, the reason is kept across a reload', async (_, status, body, step, code) => {
  serverAnswers(status, body);
  const { startSecureSession } = await openPage();
  expect(await startSecureSession('demo', 'secret')).toBe(false);
  const { endSecureSession, lastSecureResult } = await openPage();
  expect(lastSecureResult()).toMatchObject({ ok: false, step, code });
  await endSecureSession();
  expect(lastSecureResult()).toBeNull();
  expect((await openPage()).lastSecureResult()).toBeNull();
});

test('without a network the sign-in fails as unreachable', async () => {
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')));
  const secure = await openPage();
  expect(await secure.startSecureSession('demo', 'secret')).toBe(false);
  expect(secure.lastSecureResult()).toMatchObject({ step: 'server', code: 'unreachable' });
});

test('rights come from a fresh token, and only true counts', async () => {
  const secure = await openPage();
  expect(await secure.secureClaims()).toBeNull();
  serverAnswers(200, { token: 'Lina' });
  expect(await secure.startSecureSession('Lina', 'secret')).toBe(true);
  expect(await secure.secureClaims()).toEqual({
    name: 'Lina',
    admin: false,
    photo: true,
    rivalry: false,
    moderator: false,
    gametester: false,
  });
});

test('a sign-in client that never settles doesn’t hold anybody up', async () => {
  vi.useFakeTimers();
  auth.authStateReady = () => new Promise(() => {});
  const secure = await openPage();
  const done: unknown[] = [];
  secure.whenReady().then(client => done.push(client === auth));
  secure.authSettled(6000).then(state => done.push(state));
  expect(secure.whenReady()).toBe(secure.whenReady());
  await vi.advanceTimersByTimeAsync(3999);
  expect(done).toEqual([]);
  await vi.advanceTimersByTimeAsync(1);
  expect(done).toEqual([true]);
  await vi.advanceTimersByTimeAsync(2000);
  expect(done).toEqual([true, { settled: false, uid: null }]);
});
