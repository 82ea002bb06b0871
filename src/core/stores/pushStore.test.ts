import { afterEach, expect, test, vi } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { createPushStore } from './pushStore';

const TOKEN = 'T'.repeat(20);
const keys = { p256dh: 'public', auth: 'secret' };
const subscription = { endpoint: 'https://push.example/1', keys, expirationTime: null };

const browse = (userAgent: string) => vi.stubGlobal('navigator', { userAgent });
afterEach(() => vi.unstubAllGlobals());

test('a device that subscribes again only replaces its own record', async () => {
  const db = createMemoryAdapter();
  const push = createPushStore(db);
  const devices = async () => Object.keys((await db.get('app_data/push/Nour')) as object).sort();
  browse('Android Chrome/126 Safari');
  await push.save('Nour', 'chrome-1', subscription);
  await push.saveNative('Nour', 'native-1', TOKEN);
  browse('Android Firefox/127');
  await push.save('Nour', 'firefox-1', subscription);
  browse('Android Chrome/127 Safari');
  const object = { toJSON: () => subscription } as unknown as PushSubscription;
  await push.save('Nour', 'chrome-2', object, 'K'.repeat(150));
  expect(await devices()).toEqual(['chrome-2', 'firefox-1', 'native-1']);
  expect(await db.get('app_data/push/Nour/chrome-2')).toEqual({
    endpoint: subscription.endpoint,
    keys,
    key: 'K'.repeat(120),
    ua: 'Chrome · Android',
    ts: expect.any(Number),
  });

  await push.saveNative('Nour', 'native-2', TOKEN, true, true);
  expect(await devices()).toEqual(['chrome-2', 'firefox-1', 'native-2']);
  expect(await db.get('app_data/push/Nour/native-2')).toEqual({
    endpoint: 'fcm://android/native-2',
    fcm: TOKEN,
    platform: 'android',
    ua: 'Trovalo app · Android',
    qpv: 1,
    chv: 1,
    ts: expect.any(Number),
  });
  await push.remove('Nour', 'native-2');
  expect(await push.has('Nour', 'native-2')).toBe(false);
  expect(await push.has('Nour', 'chrome-2')).toBe(true);
});

test('refusals', async () => {
  const db = createMemoryAdapter({ cache_v2: { push_public: { key: 5 } } });
  const push = createPushStore(db);
  const open = { endpoint: subscription.endpoint, keys: { p256dh: 'public' } };
  await expect(push.save('a.b', 'device-1', open)).rejects.toThrow('Incomplete subscription');
  await expect(push.saveNative('a.b', 'x', 'T'.repeat(19))).rejects.toThrow(
    'Incomplete notification token',
  );
  await expect(push.has('a.b', 'short')).rejects.toThrow('Invalid username');
  await expect(push.remove('Nour', 'short')).rejects.toThrow('Invalid subscription id');
  expect(await push.fetchPublicKey()).toBeNull();
  expect(db.writes).toEqual([]);
});
