// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { CURRENT_USER_KEY } from '../core/device/currentUser';
import type { Services } from '../core/services';
import { lastUserKey } from '../core/session/lastUser';
import { lastSignOut } from '../core/session/signOutReasons';
import type { UserRecord } from '../domain/people/user';
import { useSavedSignIn } from './useSavedSignIn';

const SECOND = 1000;
const REFUSED = Object.assign(new Error('PERMISSION_DENIED'), { code: 'PERMISSION_DENIED' });
const LOST = new Error('timeout');

/** What the database and the sign-in client say. */
let stored: UserRecord | null | Error | Promise<UserRecord>;
let banned: string[];
let auth: { settled: boolean; uid: string | null };
let wasEnded: boolean;
let reads: number;
let follows = (): void => {};

vi.mock('./secure', () => ({
  secureReady: async () => {},
  secureSession: async () => ({
    authSettled: async () => auth,
    wasEnded: () => wasEnded,
    whenFollowed: async () => follows(),
    endSecureSession: async () => {},
  }),
}));

const services = {
  repo: {
    fetchFollowed: async () => {
      reads += 1;
      if (stored instanceof Error) throw stored;
      return stored;
    },
    fetchBanned: async () => banned,
  },
} as unknown as Services;

let saved: ReturnType<typeof useSavedSignIn>;
const Page = () => {
  saved = useSavedSignIn(async () => services);
  const { root } = saved;
  return <p>{root.state === 'in' ? `in ${root.name} ${root.user.bio}` : root.state}</p>;
};
const shown = () => document.body.textContent;
/** An answer that comes when the test says so. */
const answerLater = () => {
  let answer = (_: UserRecord): void => {};
  stored = new Promise(resolve => {
    answer = resolve;
  });
  return answer;
};
const pass = (seconds = 0) =>
  act(async () => void (await vi.advanceTimersByTimeAsync(seconds * SECOND)));
/** Opens the page of a device that remembers this much. */
const open = async (name?: string, record?: UserRecord) => {
  if (name) localStorage.setItem(CURRENT_USER_KEY, name);
  if (name && record) localStorage.setItem(lastUserKey(name), JSON.stringify(record));
  act(() => render(<Page />, document.body));
  const atOnce = shown();
  await pass();
  return atOnce;
};

beforeEach(() => {
  vi.useFakeTimers();
  localStorage.clear();
  stored = { bio: 'stored' };
  banned = [];
  auth = { settled: true, uid: 'user:Nour' };
  wasEnded = false;
  reads = 0;
});
afterEach(() => {
  act(() => render(null, document.body));
  vi.useRealTimers();
});

const KNOWN = { bio: 'remembered' };

test.each<[string, () => void, UserRecord | undefined, atOnce: string, then: string]>([
  ['as stored', () => {}, KNOWN, 'in Nour remembered', 'in Nour stored'],
  ['on a new device', () => {}, undefined, 'booting', 'in Nour stored'],
  [
    'without a line',
    () => {
      stored = LOST;
    },
    KNOWN,
    'in Nour remembered',
    'in Nour remembered',
  ],
  [
    'without a line or a memory',
    () => {
      stored = LOST;
    },
    undefined,
    'booting',
    'offline',
  ],
  [
    'with the account gone',
    () => {
      stored = null;
    },
    KNOWN,
    'in Nour remembered',
    'out',
  ],
  [
    'suspended',
    () => {
      banned = ['Nour'];
    },
    KNOWN,
    'in Nour remembered',
    'out',
  ],
])('somebody comes back, %s', async (_, arrange, record, atOnce, then) => {
  arrange();
  expect(await open('Nour', record)).toBe(atOnce);
  expect(shown()).toBe(then);
});

test('nobody is looked for where nobody was signed in', async () => {
  expect(await open()).toBe('out');
  expect(reads).toBe(0);
});

test.each([
  ['the device lost', false, 'no-secure-session'],
  ['the server ended', true, 'session-ended'],
])('a sign-in that %s is over, with its reason, and nothing of it stays', async (_, ended, why) => {
  stored = REFUSED;
  auth = { settled: true, uid: null };
  wasEnded = ended;
  await open('Nour', KNOWN);
  expect(shown()).toBe('out');
  expect(lastSignOut()).toMatchObject({ why, settled: true, hadUser: false });
  expect(localStorage.getItem(CURRENT_USER_KEY)).toBeNull();
  expect(localStorage.getItem(lastUserKey('Nour'))).toBeNull();
});

test('while the sign-in is still loading nobody is thrown out; the page looks again four times', async () => {
  stored = REFUSED;
  auth = { settled: false, uid: null };
  await open('Nour');
  expect(shown()).toBe('offline');
  for (let looks = 0; looks < 8; looks += 1) await pass(12);
  expect(reads).toBe(5);

  stored = { bio: 'stored' };
  act(() => saved.recheck());
  await pass();
  expect(shown()).toBe('in Nour stored');
});

test('what was read before a sign-out brings nobody back', async () => {
  const answer = answerLater();
  await open('Nour', KNOWN);
  act(() => saved.signOut('Nour'));
  answer({ bio: 'late' });
  await pass();
  expect(shown()).toBe('out');
  expect(lastSignOut()?.why).toBe('by-you');
});

test('news of the account just before a sign-out leave nothing of it on the device', async () => {
  await open('Nour', KNOWN);
  // Drawn, but not yet kept on the device.
  saved.changeUser('Nour', () => ({ bio: 'newest' }));
  await Promise.resolve();
  expect(shown()).toBe('in Nour newest');
  saved.signOut('Nour');
  await pass(1);
  expect(shown()).toBe('out');
  expect(localStorage.getItem(lastUserKey('Nour'))).toBeNull();
});

test('the record that the database keeps up to date wins over one that was read for the check', async () => {
  const answer = answerLater();
  await open('Nour', KNOWN);
  act(() => saved.changeUser('Nour', () => ({ bio: 'newest' })));
  answer({ bio: 'read before' });
  await pass();
  expect(shown()).toBe('in Nour newest');
  act(() => saved.changeUser('Omar', () => ({ bio: 'somebody else' })));
  expect(shown()).toBe('in Nour newest');
});

test('signing out or in counts in every tab', async () => {
  await open('Nour', KNOWN);
  const follow = async (name: string | null) => {
    const oldValue = localStorage.getItem(CURRENT_USER_KEY);
    if (name) localStorage.setItem(CURRENT_USER_KEY, name);
    else localStorage.removeItem(CURRENT_USER_KEY);
    const news = new StorageEvent('storage', { key: CURRENT_USER_KEY, oldValue });
    act(() => void window.dispatchEvent(news));
    const atOnce = shown();
    await pass();
    return [atOnce, shown()];
  };
  expect(await follow(null)).toEqual(['out', 'out']);
  // The other tab has removed it, and this one may have stored it again before it heard of that.
  expect(localStorage.getItem(lastUserKey('Nour'))).toBeNull();
  expect(await follow('Nour')).toEqual(['booting', 'in Nour stored']);

  // This tab's own sign-in client has not followed yet: nobody is thrown out for that.
  await follow(null);
  stored = REFUSED;
  auth = { settled: true, uid: null };
  follows = () => {
    if (reads > 1) stored = { bio: 'at last' };
  };
  reads = 0;
  await follow('Nour');
  for (let looks = 0; looks < 3; looks += 1) await pass(1);
  expect(shown()).toBe('in Nour at last');

  // Not even a tab without a line shows the next person on this page.
  follows = () => {
    stored = LOST;
  };
  localStorage.setItem(lastUserKey('Omar'), JSON.stringify(KNOWN));
  const leave = vi.spyOn(location, 'replace').mockReturnValue();
  expect(await follow('Omar')).toEqual(['booting', 'booting']);
  expect(leave).toHaveBeenCalledWith('/');
});
