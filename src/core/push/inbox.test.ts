// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { followServerClock } from '../page/pageClock';
import {
  clearInbox,
  INBOX_EVENT,
  inboxClearedAt,
  inboxSeenAt,
  markInboxSeen,
  readInbox,
  takeInbox,
  unreadCount,
} from './inbox';

const NOW = 1_800_000_000_000;
const announced = vi.fn();
let stored: unknown;

const cacheStore = {
  open: async () => ({
    match: async () => (stored === undefined ? undefined : Response.json(stored)),
  }),
  delete: vi.fn(async () => {
    stored = undefined;
    return true;
  }),
};

beforeEach(() => {
  vi.useFakeTimers({ now: NOW, toFake: ['Date'] });
  vi.stubGlobal('caches', cacheStore);
  localStorage.clear();
  announced.mockClear();
  window.addEventListener(INBOX_EVENT, announced);
});
afterEach(() => {
  window.removeEventListener(INBOX_EVENT, announced);
  vi.unstubAllGlobals();
  vi.useRealTimers();
  followServerClock(() => 0);
});

test('reads what the worker kept, and an empty list of anything else', async () => {
  stored = [{ ts: 10, tag: '' }];
  expect(await readInbox()).toEqual([{ ts: 10, tag: '' }]);
  stored = { ts: 10 };
  expect(await readInbox()).toEqual([]);
  vi.stubGlobal('caches', undefined);
  expect(await readInbox()).toEqual([]);
});

test('alerts after the last look are unread', () => {
  const entries = [{ ts: 10 }, { ts: 20 }, { ts: NOW + 1 }];
  expect(unreadCount(entries, 10)).toBe(2);
  markInboxSeen();
  expect(inboxSeenAt()).toBe(NOW);
  expect(unreadCount(entries)).toBe(1);
  expect(announced).toHaveBeenCalledTimes(1);
});

test('clearing forgets the list; if that fails, nothing counts as cleared, but screens read it again', async () => {
  stored = [{ ts: 10 }];
  cacheStore.delete.mockRejectedValueOnce(new Error('blocked'));
  await clearInbox();
  expect(inboxClearedAt()).toBe(0);
  await clearInbox();
  expect(inboxClearedAt()).toBe(NOW);
  expect(await readInbox()).toEqual([]);
  expect(announced).toHaveBeenCalledTimes(2);
});

test('what one person has cleared never comes back for them, but others on the device still get it', async () => {
  await clearInbox();
  takeInbox('Anna');
  takeInbox('Anna');
  expect(inboxClearedAt()).toBe(NOW);
  takeInbox('Ben');
  expect([inboxClearedAt(), inboxSeenAt()]).toEqual([0, 0]);
  takeInbox('Anna');
  expect(inboxClearedAt()).toBe(NOW);
});

test('on a slow device, new alerts are unread until somebody looks', async () => {
  followServerClock(() => 7_200_000);
  const fromServer = { ts: NOW + 7_200_000 };
  stored = [{ ts: NOW, tag: '' }];
  const entries = [fromServer, ...(await readInbox())];
  expect(unreadCount(entries, NOW)).toBe(2);
  markInboxSeen();
  expect(unreadCount(entries)).toBe(0);
});

test('on a slow device, a reminder lasts as long as elsewhere, and an offer until the kick-off', async () => {
  followServerClock(() => 7_200_000);
  stored = [
    { ts: NOW, until: NOW + 3_600_000, tag: 'rem:7' },
    { ts: NOW, until: NOW + 9_000_000, tag: 'qp:7' },
  ];
  const ends = (await readInbox()).map(({ until }) => until);
  expect(ends).toEqual([NOW + 10_800_000, NOW + 9_000_000]);
});
