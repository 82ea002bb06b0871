import { vi } from 'vitest';
import { createQueue } from '../../domain/base/createQueue';

/** Made-up devices for tests: a browser with a push service, and a phone with the Android app. */

/** Runs one task at a time, as the browser's named locks do. */
const createLocks = () => {
  const inTurn = createQueue();
  return { request: <T>(_: string, task: () => Promise<T>): Promise<T> => inTurn(task) };
};

export const createTestBrowser = (permission: NotificationPermission = 'granted') => {
  let sub: PushSubscription | null = null;
  let made = 0;
  const browser = {
    /** What subscribing waits for: a connection. */
    online: Promise.resolve(),
    tries: 0,
    address: () => sub?.endpoint ?? null,
  };
  const pushManager = {
    getSubscription: async () => sub,
    subscribe: async ({ applicationServerKey }: { applicationServerKey: Uint8Array }) => {
      browser.tries += 1;
      await browser.online;
      made += 1;
      const endpoint = `https://push.example/${made}`;
      sub = {
        endpoint,
        options: { applicationServerKey: applicationServerKey.buffer },
        toJSON: () => ({ endpoint, keys: { p256dh: 'p', auth: 'a' } }),
        unsubscribe: async () => {
          sub = null;
          return true;
        },
      } as unknown as PushSubscription;
      return sub;
    },
  };
  vi.stubGlobal('navigator', {
    userAgent: 'Chrome',
    locks: createLocks(),
    serviceWorker: {
      register: async () => {},
      ready: Promise.resolve({ pushManager }),
      getRegistration: async () => undefined,
    },
  });
  vi.stubGlobal('PushManager', class {});
  vi.stubGlobal('Notification', { permission, requestPermission: async () => permission });
  return browser;
};

export const createTestPhone = (permission: 'granted' | 'denied' | 'prompt') => {
  const phone = { permission, answer: 'granted', asked: 0, token: 'token-of-this-phone-1' };
  const listeners = new Map<string, (event: object) => void>();
  const PushNotifications = {
    checkPermissions: async () => ({ receive: phone.permission }),
    requestPermissions: async () => {
      phone.asked += 1;
      phone.permission = phone.answer as typeof permission;
      return { receive: phone.permission };
    },
    createChannel: async () => {},
    addListener: async (event: string, onEvent: (event: object) => void) => {
      listeners.set(event, onEvent);
      return { remove: () => listeners.delete(event) };
    },
    register: async () => listeners.get('registration')?.({ value: phone.token }),
    unregister: async () => {},
  };
  const NativeTools = { qpButtons: async () => ({ ok: true }) };
  vi.stubGlobal('navigator', { userAgent: 'Android', locks: createLocks() });
  vi.stubGlobal('Capacitor', {
    isNativePlatform: () => true,
    Plugins: { PushNotifications, NativeTools },
  });
  return phone;
};
