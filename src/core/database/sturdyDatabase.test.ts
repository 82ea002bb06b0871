// @vitest-environment happy-dom
import { inMemoryPersistence } from '@firebase/auth';
import { expect, test, vi } from 'vitest';
import { CURRENT_USER_KEY } from '../device/currentUser';
import { keepNew } from './newSignIn';
import { sturdyDatabase } from './sturdyDatabase';

const KEY = 'firebase:authUser:local:[DEFAULT]';
const ZOE = { uid: 'user:Zoe', stsTokenManager: { refreshToken: 'r' } };

/** In this test, the client keeps its sign-ins in memory instead of the object database. */
type Store = Record<
  '_get' | '_set' | '_remove',
  (key: string, value?: unknown) => Promise<unknown>
>;
const database = (inMemoryPersistence as unknown as { prototype: Store }).prototype;
const openPage = () => new (sturdyDatabase as unknown as new () => Store)();

test('a sign-in outlives the object database, but not its own end', async () => {
  localStorage.setItem(CURRENT_USER_KEY, 'Zoe');
  await openPage()._set(KEY, ZOE);
  expect(await openPage()._get(KEY)).toEqual(ZOE);

  const full = async () => Promise.reject(new DOMException('full disk', 'QuotaExceededError'));
  const faults = [vi.spyOn(database, '_get'), vi.spyOn(database, '_set')];
  for (const fault of faults) fault.mockImplementation(full);
  const page = openPage();
  await page._set(KEY, { ...ZOE, isAnonymous: false });
  expect(await page._get(KEY)).toEqual({ ...ZOE, isAnonymous: false });

  localStorage.setItem(CURRENT_USER_KEY, 'Omar');
  expect(await page._get(KEY)).toBeNull();
  localStorage.setItem(CURRENT_USER_KEY, 'Zoe');
  await page._remove(KEY);
  expect(await page._get(KEY)).toBeNull();
});

test('a tab that was renewing a sign-in does not bring it back after another one has ended it', async () => {
  localStorage.setItem(CURRENT_USER_KEY, 'Zoe');
  const page = openPage();
  await page._set(KEY, ZOE);
  localStorage.clear();
  await page._set(KEY, ZOE);
  expect(localStorage).toHaveLength(0);
  // A new one is stored before the device remembers the person, though this tab may not have heard of the end.
  await keepNew(() => page._set(KEY, ZOE));
  expect(localStorage).toHaveLength(1);
});
