import { childrenOf } from '../../domain/base/childrenOf';
import type { DbAdapter } from '../../domain/base/dbAdapter';
import { requireName } from '../../domain/base/idRules';
import { isRecord } from '../../domain/base/isRecord';
import { QUIET_WRITE, type WriteOptions } from '../database/quietWrite';
import { deviceLabel } from '../reports/deviceLabel';

export { QUIET_WRITE };

const SUBSCRIPTION_ID = /^[A-Za-z0-9_-]{8,64}$/;
const ANDROID_APP = 'Trovalo app · Android';

const devicesPath = (name: string): string => `app_data/push/${requireName(name)}`;

const devicePath = (name: string, id: string): string => {
  const path = devicesPath(name);
  if (!SUBSCRIPTION_ID.test(id)) throw new Error('Invalid subscription id');
  return `${path}/${id}`;
};

/** The devices on which people get alerts. */
export const createPushStore = (db: DbAdapter) => {
  /** If a device subscribes again, its old record is left over, and can be recognised by its label. */
  const saveDevice = async (
    name: string,
    id: string,
    device: { ua: string; [field: string]: unknown },
    options?: WriteOptions,
  ): Promise<void> => {
    await db.set(devicePath(name, id), { ...device, ts: Date.now() }, options);
    try {
      const old = childrenOf(await db.get(devicesPath(name))).filter(
        ([key, other]) => key !== id && isRecord(other) && other.ua === device.ua,
      );
      await Promise.all(old.map(([key]) => db.set(devicePath(name, key), null, options)));
    } catch {}
  };

  return {
    save: async (
      name: string,
      id: string,
      subscription: PushSubscription | PushSubscriptionJSON,
      serverKey?: string | null,
    ): Promise<void> => {
      const { endpoint, keys } = 'toJSON' in subscription ? subscription.toJSON() : subscription;
      if (!endpoint || !keys?.p256dh || !keys.auth) throw new Error('Incomplete subscription');
      const { p256dh, auth } = keys;
      await saveDevice(name, id, {
        endpoint,
        keys: { p256dh, auth },
        ...(serverKey ? { key: serverKey.slice(0, 120) } : {}),
        ua: deviceLabel(),
      });
    },

    /** `buttons`: the app can show quick-predict buttons. `channels`: all its alert channels exist. */
    saveNative: async (
      name: string,
      id: string,
      token: string,
      buttons = false,
      channels = false,
      options?: WriteOptions,
    ): Promise<void> => {
      if (typeof token !== 'string' || token.length < 20 || token.length > 400) {
        throw new Error('Incomplete notification token');
      }
      const device = {
        endpoint: `fcm://android/${id}`,
        fcm: token,
        platform: 'android',
        ua: ANDROID_APP,
        ...(buttons ? { qpv: 1 } : {}),
        ...(channels ? { chv: 1 } : {}),
      };
      await saveDevice(name, id, device, options);
    },

    remove: async (name: string, id: string, options?: WriteOptions): Promise<void> =>
      db.set(devicePath(name, id), null, options),

    has: async (name: string, id: string): Promise<boolean> =>
      (await db.get(devicePath(name, id))) !== null,

    /** The server's key, which a browser needs to subscribe. */
    fetchPublicKey: async (): Promise<string | null> => {
      const stored = await db.get('cache_v2/push_public');
      return isRecord(stored) && typeof stored.key === 'string' ? stored.key : null;
    },
  };
};

export type PushStore = ReturnType<typeof createPushStore>;
