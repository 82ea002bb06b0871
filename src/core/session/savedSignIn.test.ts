import { expect, test } from 'vitest';
import { permissionDenied } from '../../domain/base/memoryAdapter';
import type { UserRecord } from '../../domain/people/user';
import { resolveSavedSignIn } from './savedSignIn';

const REFUSED = permissionDenied();
const settled = (uid: string | null) => ({ settled: true, uid });
const LOADING = { settled: false, uid: null };

interface Case {
  /** The result of each attempt to read the account. */
  reads: (UserRecord | null | Error)[];
  banned?: unknown;
  auth?: { settled: boolean; uid: string | null };
}

const resolve = ({ reads, banned = [], auth = LOADING }: Case) => {
  const left = [...reads];
  return resolveSavedSignIn({
    saved: 'mo',
    readUser: async () => {
      const read = left.shift();
      if (read instanceof Error) throw read;
      return read;
    },
    readBanned: async () => {
      if (banned instanceof Error) throw banned;
      return banned;
    },
    authState: async () => auth,
  });
};

test.each<[string, Case, string]>([
  ['the account is there', { reads: [{}] }, 'in'],
  ['the ban list cannot be read', { reads: [{}], banned: REFUSED }, 'in'],
  ['the account is gone', { reads: [null] }, 'no-record'],
  ['the account says it is banned', { reads: [{ isBanned: true }] }, 'banned'],
  ['the list names the person', { reads: [{}], banned: ['mo'] }, 'banned'],
  ['the secure sign-in is still loading', { reads: [REFUSED] }, 'wait'],
  ['nobody is signed in securely', { reads: [REFUSED], auth: settled(null) }, 'no-secure-session'],
  ['the second try succeeds', { reads: [REFUSED, {}], auth: settled('user:mo') }, 'in'],
  [
    'the second try is refused too',
    { reads: [REFUSED, REFUSED], auth: settled('user:mo') },
    'refused-with-session',
  ],
])('when %s', async (_, state, expected) => {
  const outcome = await resolve(state);
  expect(outcome.kind === 'out' ? outcome.why : outcome.kind).toBe(expected);
});

test('a broken connection decides nothing', async () => {
  await expect(resolve({ reads: [new Error('timeout')] })).rejects.toThrow('timeout');
});
