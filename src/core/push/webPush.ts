import { PUSH_META } from '../../domain/alerts/workerCaches';
import { bytesFromBase64Url } from '../../domain/base/base64Url';
import { isIos, isStandalone } from '../device/phone';
import { withDeadline } from '../line/withDeadline';
import type { PushStore } from '../stores/pushStore';
import { shortHash } from './deviceIds';
import { PUSH_OPTOUT_KEY, pushOptedOut, pushWanted, safeStore, setPushWanted } from './deviceMarks';
import { forgetDevice } from './forgetDevice';
import { type PushState, pushChanged } from './pushState';

/** Alerts of a browser: its push service wakes the background worker. */

export const IOS_PUSH_HINT =
  'To get notifications on iPhone, add Trovalo to your Home Screen first (Share, then Add to Home Screen). Then open it from there and turn them on.';

/** Without a connection some steps never end, and every tab would wait for them. */
const STEP_MS = 15_000;

const soon = <T>(step: Promise<T>): Promise<T> => withDeadline(step, STEP_MS);

export interface WebPushSupport {
  ok: boolean;
  reason?: string;
  needsInstall?: true;
}

/** iPhones only allow alerts for apps opened from the Home Screen. */
export const needsHomeScreen = (win: Window = window): boolean =>
  isIos(win.navigator?.userAgent, win.navigator?.maxTouchPoints) && !isStandalone(win);

export const webPushSupport = (win: Window = window): WebPushSupport => {
  if (needsHomeScreen(win)) return { ok: false, needsInstall: true, reason: IOS_PUSH_HINT };
  const canPush = 'PushManager' in win && 'Notification' in win;
  if (canPush && win.navigator && 'serviceWorker' in win.navigator) return { ok: true };
  return {
    ok: false,
    reason:
      "This browser can't receive phone notifications. On iPhone, add Trovalo to the Home Screen first, then open it from there.",
  };
};

const unsupported = ({ reason, needsInstall }: WebPushSupport): PushState => ({
  state: 'unsupported',
  message: reason,
  ...(needsInstall && { needsInstall }),
});

export const notificationsGranted = (): boolean =>
  globalThis.Notification?.permission === 'granted';

interface Worker {
  reg: ServiceWorkerRegistration;
  /** This device's subscription. */
  sub: PushSubscription | null;
}

export const registerWorker = async (): Promise<Worker> => {
  await navigator.serviceWorker.register('/sw.js');
  const reg = await navigator.serviceWorker.ready;
  return { reg, sub: await reg.pushManager.getSubscription() };
};

/**
 * Safari only asks for permission within 5 s of the tap. So the server's key is fetched beforehand, and the question
 * never waits longer than this for it.
 */
const ASK_WITHIN_MS = 3000;
let keyAhead: { push: PushStore; key: Promise<string | null> } | null = null;

const fetchKeyAhead = (push: PushStore): void => {
  const key = soon(push.fetchPublicKey());
  keyAhead = { push, key };
  key.catch(() => {
    keyAhead = null;
  });
};

const NOT_READY: PushState = {
  state: 'off',
  message: "Phone notifications aren't switched on for this app yet.",
};

/** False if the subscription was made with another key: the server can no longer send to it. */
export const sameServerKey = (sub: PushSubscription, key: string): boolean => {
  const own = sub.options?.applicationServerKey;
  if (!own) return true;
  const bytes = new Uint8Array(own);
  const expected = bytesFromBase64Url(key);
  return bytes.length === expected.length && bytes.every((byte, at) => byte === expected[at]);
};

/** For the background worker, which renews the subscription when the browser replaces it. */
export const savePushMeta = async (name: string, id: string, key: string): Promise<void> => {
  try {
    const cache = await caches.open(PUSH_META.cache);
    await cache.put(PUSH_META.path, Response.json({ name, id, key }));
  } catch {}
};

export const webStatus = async (push: PushStore, name: string): Promise<PushState> => {
  const support = webPushSupport();
  if (!support.ok) return unsupported(support);
  if (Notification.permission === 'denied') return { state: 'blocked' };
  let sub: PushSubscription | null = null;
  try {
    sub = (await soon(registerWorker())).sub;
    if (!sub) {
      fetchKeyAhead(push);
      return { state: 'off' };
    }
    const key = await soon(push.fetchPublicKey());
    if (key && !sameServerKey(sub, key)) {
      return {
        state: 'off',
        message:
          'Notifications need to be turned on again on this device (they were set up with an old key).',
      };
    }
    return { state: (await soon(push.has(name, await shortHash(sub.endpoint)))) ? 'on' : 'off' };
  } catch {
    return sub && notificationsGranted() ? { state: 'on', unverified: true } : { state: 'off' };
  }
};

/** Rejects if the browser can't subscribe, or the record can't be saved. */
export const webEnable = async (push: PushStore, name: string): Promise<PushState> => {
  const support = webPushSupport();
  if (!support.ok) return unsupported(support);
  const coming = keyAhead?.push === push ? keyAhead.key : soon(push.fetchPublicKey());
  keyAhead = null;
  // If it fails, that is told once the key is needed.
  coming.catch(() => {});
  const isTime = new Promise<true>(done => setTimeout(done, ASK_WITHIN_MS, true));
  if (!(await Promise.race([coming, isTime]))) return NOT_READY;
  const permission = await Notification.requestPermission();
  if (permission !== 'granted') {
    pushChanged();
    return { state: permission === 'denied' ? 'blocked' : 'off' };
  }
  const key = await coming;
  if (!key) return NOT_READY;

  const { reg, sub: old } = await soon(registerWorker());
  if (old) await soon(old.unsubscribe()).catch(() => {});
  const sub = await soon(
    reg.pushManager.subscribe({
      userVisibleOnly: true,
      applicationServerKey: bytesFromBase64Url(key),
    }),
  );
  const id = await shortHash(sub.endpoint);
  try {
    await push.save(name, id, sub, key);
  } catch (error) {
    // Nobody knows whether the server has stored it. The device is set back to match what the person is told.
    void forgetDevice(push, name, id);
    await soon(sub.unsubscribe()).catch(() => {});
    throw error;
  }
  await savePushMeta(name, id, key);
  safeStore.set(PUSH_OPTOUT_KEY, null);
  setPushWanted(true);
  pushChanged();
  return { state: 'on' };
};

/** After each sign-in: subscribes again if alerts are wanted but don't arrive. */
export const webHeal = async (push: PushStore, name: string): Promise<PushState> => {
  if (!webPushSupport().ok || !notificationsGranted() || pushOptedOut()) {
    return { state: 'skipped' };
  }
  const { sub } = await soon(registerWorker());
  if (!sub && !pushWanted()) return { state: 'skipped' };
  const status = await webStatus(push, name);
  return status.state === 'on' ? status : webEnable(push, name);
};

/**
 * The browser gets no more alerts for this person. If the server can't delete the record now, it will find out at
 * the next alert that the subscription has ended.
 */
export const dropWebDevice = async (push: PushStore, name: string): Promise<void> => {
  try {
    await caches.delete(PUSH_META.cache);
  } catch {}
  try {
    const { sub } = await soon(registerWorker());
    if (!sub) return;
    const id = await shortHash(sub.endpoint);
    await Promise.allSettled([forgetDevice(push, name, id), soon(sub.unsubscribe())]);
  } catch {}
};

export const webDisable = async (push: PushStore, name: string): Promise<PushState> => {
  setPushWanted(false);
  // If the browser can't end the subscription, the next repair must not take it as a sign that alerts are wanted.
  safeStore.set(PUSH_OPTOUT_KEY, '1');
  await dropWebDevice(push, name);
  pushChanged();
  return { state: 'off' };
};
