import { isPermissionDenied } from '../../domain/base/isPermissionDenied';
import { nativeApp } from '../device/nativeBridge';
import type { PushStore } from '../stores/pushStore';
import { forgetInbox } from './inbox';
import {
  dropNativeDevice,
  nativeDisable,
  nativeEnable,
  nativeHeal,
  nativeStatus,
} from './nativePush';
import { withPushLock } from './pushLock';
import type { PushState } from './pushState';
import { dropWebDevice, webDisable, webEnable, webHeal, webStatus } from './webPush';

/** Whether this device gets the alerts of the person signed in on it, and how to change that. */

export type { PushState };

/** Never rejects. */
export const pushStatus = async (push: PushStore, name: string): Promise<PushState> => {
  try {
    return await (nativeApp() ? nativeStatus(push, name) : webStatus(push, name));
  } catch {
    return { state: 'off' };
  }
};

export const enablePushNow = async (push: PushStore, name: string): Promise<PushState> => {
  if (!nativeApp()) return webEnable(push, name);
  try {
    return await nativeEnable(push, name);
  } catch {
    return { state: 'off', message: 'Could not turn notifications on. Try again.' };
  }
};

/** Never rejects. */
export const healPushNow = async (push: PushStore, name: string): Promise<PushState> => {
  try {
    return await (nativeApp() ? nativeHeal(push, name) : webHeal(push, name));
  } catch (error) {
    return { state: 'off', ...(nativeApp() && isPermissionDenied(error) && { refused: true }) };
  }
};

/** Asks for permission if nobody has yet. In a browser, it rejects if it fails. */
export const enablePush = (push: PushStore, name: string): Promise<PushState> =>
  withPushLock(() => enablePushNow(push, name));

/** Waits its turn, so that a repair under way does not turn alerts on again. */
export const disablePush = (push: PushStore, name: string): Promise<PushState> =>
  withPushLock(() => (nativeApp() ? nativeDisable(push, name) : webDisable(push, name)));

interface HealOptions {
  /** What to wait for first. If it resolves to false, the person has left. */
  ready?(): Promise<unknown>;
}

/** The silent repair after each sign-in. */
export const healPush = async (
  push: PushStore,
  name: string,
  { ready }: HealOptions = {},
): Promise<PushState> => {
  const answer = await ready?.().catch(() => {});
  return answer === false ? { state: 'skipped' } : withPushLock(() => healPushNow(push, name));
};

const closeNotifications = async (): Promise<void> => {
  const reg = await navigator.serviceWorker?.getRegistration();
  for (const shown of (await reg?.getNotifications()) ?? []) shown.close();
};

/**
 * Before somebody signs out: the next person on this device must neither get nor see their alerts. The device
 * still remembers that alerts are wanted here, so the next sign-in subscribes again.
 */
export const leavePush = async (push: PushStore, name: string): Promise<void> => {
  const clear = () => Promise.allSettled([closeNotifications(), forgetInbox()]);
  await Promise.allSettled([
    clear(),
    withPushLock(() => (nativeApp() ? dropNativeDevice(push, name) : dropWebDevice(push, name))),
  ]);
  // Until the device was dropped, more alerts may have come.
  await clear();
};
