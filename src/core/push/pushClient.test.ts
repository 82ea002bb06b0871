// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { INBOX } from '../../domain/alerts/workerCaches';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { CURRENT_USER_KEY } from '../device/currentUser';
import { NO_ANSWER } from '../line/noAnswer';
import { createPushStore } from '../stores/pushStore';
import { shortHash, tokenId } from './deviceIds';
import { pushWanted } from './deviceMarks';
import { disablePush, enablePush, healPush, leavePush, pushStatus } from './pushClient';
import { PUSH_CHANGED } from './pushState';
import { createTestBrowser, createTestPhone } from './testDevices';

const setUp = () => {
  const db = createMemoryAdapter({ cache_v2: { push_public: { key: 'AQID' } } });
  /** Ids of the devices on record. */
  const devices = (name: string): string[] => {
    const tree = db.dump() as { app_data?: { push?: Record<string, object> } };
    return Object.keys(tree.app_data?.push?.[name] ?? {});
  };
  return { db, push: createPushStore(db), devices };
};

beforeEach(() => {
  localStorage.clear();
  localStorage.setItem(CURRENT_USER_KEY, 'Anna');
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test('alerts are turned on in a browser, with one record, and off again even if the server refuses', async () => {
  const browser = createTestBrowser();
  const { db, push, devices } = setUp();
  expect(await pushStatus(push, 'Anna')).toEqual({ state: 'off' });
  await Promise.all([enablePush(push, 'Anna'), enablePush(push, 'Anna')]);
  expect(devices('Anna')).toEqual([await shortHash(browser.address()!)]);
  expect(await pushStatus(push, 'Anna')).toEqual({ state: 'on' });

  db.refuse(() => true);
  expect(await disablePush(push, 'Anna')).toEqual({ state: 'off' });
  expect(browser.address()).toBeNull();
  expect(await healPush(push, 'Anna')).toEqual({ state: 'skipped' });
});

test('the page learns at once that the browser blocks alerts', async () => {
  createTestBrowser('denied');
  const heard = vi.fn();
  window.addEventListener(PUSH_CHANGED, heard, { once: true });
  expect(await enablePush(setUp().push, 'Anna')).toEqual({ state: 'blocked' });
  expect(heard).toHaveBeenCalledOnce();
});

test('a repair under way does not undo "Turn off"', async () => {
  const browser = createTestBrowser();
  const { push, devices } = setUp();
  await enablePush(push, 'Anna');
  await leavePush(push, 'Anna');
  let connect = (): void => {};
  browser.online = new Promise(resolve => {
    connect = resolve;
  });
  const repair = healPush(push, 'Anna');
  await expect.poll(() => browser.tries).toBe(2);
  const off = disablePush(push, 'Anna');
  connect();
  await Promise.all([repair, off]);
  expect([browser.address(), devices('Anna'), pushWanted()]).toEqual([null, [], false]);
});

test('without a connection, subscribing gives up and lets the other tabs go on', async () => {
  const browser = createTestBrowser();
  const { push } = setUp();
  vi.useFakeTimers();
  browser.online = new Promise(() => {});
  const stuck = expect(enablePush(push, 'Anna')).rejects.toThrow();
  const next = pushStatus(push, 'Anna').then(() => disablePush(push, 'Anna'));
  await vi.advanceTimersByTimeAsync(15_000);
  await stuck;
  expect(await next).toEqual({ state: 'off' });
});

test('if the line breaks while alerts are being turned on, they stay off', async () => {
  const browser = createTestBrowser();
  const { push } = setUp();
  const lost = async () => {
    throw new Error(NO_ANSWER);
  };
  const breaking = { ...push, save: lost, has: lost };
  await expect(enablePush(breaking, 'Anna')).rejects.toThrow(NO_ANSWER);
  expect(browser.address()).toBeNull();
  expect(await pushStatus(breaking, 'Anna')).toEqual({ state: 'off' });
});

test('people who sign out take their alerts with them; the next person gets their own', async () => {
  const browser = createTestBrowser();
  const { push, devices } = setUp();
  await enablePush(push, 'Anna');
  const old = browser.address();
  await leavePush(push, 'Anna');
  expect([browser.address(), devices('Anna')]).toEqual([null, []]);
  expect(await healPush(push, 'Ben')).toEqual({ state: 'on' });
  expect(browser.address()).not.toBe(old);
  expect(devices('Ben')).toHaveLength(1);
});

test('an alert that comes while somebody is signing out goes with them, too', async () => {
  createTestBrowser();
  const { push } = setUp();
  await enablePush(push, 'Anna');
  const kept = new Set<string>();
  vi.stubGlobal('caches', { delete: async (name: string) => kept.delete(name) });
  await leavePush({ ...push, remove: async () => void kept.add(INBOX.cache) }, 'Anna');
  expect([...kept]).toEqual([]);
});

test('a new key of the server replaces the subscription', async () => {
  createTestBrowser();
  const { db, push, devices } = setUp();
  await enablePush(push, 'Anna');
  await db.set('cache_v2/push_public/key', 'AQIE');
  expect((await pushStatus(push, 'Anna')).message).toContain('an old key');
  expect(await healPush(push, 'Anna')).toEqual({ state: 'on' });
  expect(await pushStatus(push, 'Anna')).toEqual({ state: 'on' });
  expect(devices('Anna')).toHaveLength(1);
});

test('the Android app asks once by itself, and after that only when somebody taps', async () => {
  const phone = createTestPhone('prompt');
  const { push, devices } = setUp();
  phone.answer = 'denied';
  expect(await healPush(push, 'Anna')).toEqual({ state: 'blocked' });
  expect(await healPush(push, 'Anna')).toEqual({ state: 'skipped' });
  expect(phone.asked).toBe(1);

  phone.answer = 'granted';
  expect(await enablePush(push, 'Anna')).toEqual({ state: 'on' });
  expect(devices('Anna')).toEqual([await tokenId(phone.token)]);
  await disablePush(push, 'Anna');
  expect(devices('Anna')).toEqual([]);
  expect(await healPush(push, 'Anna')).toEqual({ state: 'skipped' });
});

test('a new token of the phone replaces the record after a repair', async () => {
  const phone = createTestPhone('granted');
  const { db, push, devices } = setUp();
  await healPush(push, 'Anna');
  phone.token = 'token-of-this-phone-2';
  expect(await healPush(push, 'Anna')).toEqual({ state: 'on' });
  await expect.poll(() => devices('Anna')).toEqual([await tokenId(phone.token)]);
  // The phone remembers the token once it is stored.
  await expect.poll(() => localStorage.getItem('trovalo_fcm_token')).toBe(phone.token);

  db.refuse(() => true);
  localStorage.removeItem('trovalo_fcm_token');
  expect(await healPush(push, 'Anna')).toEqual({ state: 'off', refused: true });
});
