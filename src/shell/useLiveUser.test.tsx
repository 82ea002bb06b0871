// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Services } from '../core/services';
import { announceUserPatch } from '../core/session/announceUserPatch';
import { permissionDenied } from '../domain/base/memoryAdapter';
import type { UserRecord } from '../domain/people/user';
import { useLiveUser } from './useLiveUser';

vi.mock('./secure', () => ({ secureReady: async () => {} }));

/** When the account was listened to, in seconds. */
let attached: number[];
let say: (user: UserRecord | null) => void;
let fail: (error: unknown) => void;
let user: UserRecord;
const onRefused = vi.fn();

const services = {
  repo: {
    subscribeUser: (_: string, onUser: typeof say, onError: typeof fail) => {
      attached.push(Date.now() / 1000);
      [say, fail] = [onUser, onError];
      return () => {};
    },
  },
} as unknown as Services;

const Page = () => {
  const change = (_: string, next: (user: UserRecord) => UserRecord): void => {
    user = next(user);
  };
  useLiveUser(services, 'Nour', change, onRefused);
  return null;
};
const pass = (seconds: number) =>
  act(async () => void (await vi.advanceTimersByTimeAsync(seconds * 1000)));

beforeEach(async () => {
  vi.useFakeTimers({ now: 0 });
  attached = [];
  user = {};
  act(() => render(<Page />, document.body));
  await pass(0);
});
afterEach(() => {
  act(() => render(null, document.body));
  onRefused.mockClear();
  vi.useRealTimers();
});

test('a listener that keeps failing is tried less and less often, until something arrives', async () => {
  for (let tries = 0; tries < 7; tries += 1) {
    fail(new Error('lost'));
    await pass(30);
  }
  const pauses = attached.slice(1).map((at, place) => at - place * 30);
  expect(pauses).toEqual([1.5, 3, 6, 12, 24, 30, 30]);

  say({ bio: 'there again' });
  expect(user).toEqual({ bio: 'there again' });
  fail(new Error('lost'));
  await pass(1.5);
  expect(attached).toHaveLength(9);
  expect(onRefused).not.toHaveBeenCalled();
});

test('a refusal may mean that the sign-in has ended', () => {
  fail(permissionDenied());
  window.dispatchEvent(new Event('trovalo:denied'));
  expect(onRefused.mock.calls).toEqual([['Nour'], ['Nour']]);
});

test("the page's own changes show at once, and nobody else's", () => {
  announceUserPatch('Omar', { bio: 'of Omar' });
  announceUserPatch('Nour', { 'follows/57': { goals: true } });
  expect(user).toEqual({ follows: { 57: { goals: true } } });
});
