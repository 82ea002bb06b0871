import { savedUserName } from '../device/currentUser';
import type { PluginListener } from '../device/nativeBridge';
import { withDeadline } from '../line/withDeadline';
import { type PushStore, QUIET_WRITE } from '../stores/pushStore';
import { createChannels } from './alertChannels';
import { tokenId } from './deviceIds';
import {
  BUTTONS_KEY,
  CHANNELS_KEY,
  FCM_TOKEN_KEY,
  PUSH_ASKED_KEY,
  PUSH_OPTOUT_KEY,
  pushOptedOut,
  pushWanted,
  safeStore,
  setPushWanted,
} from './deviceMarks';
import { forgetDevice } from './forgetDevice';
import { buttonsSupported, checkNativePermission, pushPlugin } from './nativePhone';
import { withPushLock } from './pushLock';
import { type PushState, pushChanged } from './pushState';

/** Alerts of the Android app: the phone gives a token, and the server sends to it. */

const TOKEN_MS = 15_000;

const NO_PLUGIN: PushState = {
  state: 'unsupported',
  message: 'Notifications are not available in this app version.',
};

/** Removes listeners, including those that the phone is still adding. */
const letGo = async (adding: readonly Promise<PluginListener>[]): Promise<void> => {
  for (const listener of await Promise.allSettled(adding)) {
    try {
      if (listener.status === 'fulfilled') await listener.value.remove();
    } catch {}
  }
};

export const awaitNativeToken = async (limitMs = TOKEN_MS): Promise<string> => {
  const push = pushPlugin();
  const adding: Promise<PluginListener>[] = [];
  const token = new Promise<string>((resolve, reject) => {
    const listen = async (): Promise<void> => {
      const registered = async () =>
        push!.addListener('registration', ({ value }) => resolve(String(value ?? '')));
      const refused = async () =>
        push!.addListener('registrationError', ({ error }) =>
          reject(new Error(error || 'registration failed')),
        );
      adding.push(registered(), refused());
      await Promise.all(adding);
      await push!.register();
    };
    listen().catch(reject);
  });
  try {
    return await withDeadline(token, limitMs, 'The phone did not answer in time.');
  } finally {
    void letGo(adding);
  }
};

export const nativeStatus = async (push: PushStore, name: string): Promise<PushState> => {
  if (!pushPlugin()) return NO_PLUGIN;
  const permission = await checkNativePermission();
  if (permission === 'denied') return { state: 'blocked' };
  if (permission !== 'granted') return { state: 'off' };
  const token = safeStore.get(FCM_TOKEN_KEY);
  try {
    if (token && (await push.has(name, await tokenId(token)))) return { state: 'on' };
  } catch {
    return { state: 'on', unverified: true };
  }
  return { state: 'off', granted: true };
};

const askPermission = async (): Promise<string> => {
  const permission = await checkNativePermission();
  if (permission === 'granted') return permission;
  safeStore.set(PUSH_ASKED_KEY, '1');
  try {
    return (await pushPlugin()?.requestPermissions())?.receive ?? 'denied';
  } catch {
    return 'denied';
  }
};

export const nativeEnable = async (
  push: PushStore,
  name: string,
  { quiet = false } = {},
): Promise<PushState> => {
  if (!pushPlugin()) return NO_PLUGIN;
  const permission = await askPermission();
  if (permission !== 'granted') {
    pushChanged();
    return { state: permission === 'denied' ? 'blocked' : 'off' };
  }
  safeStore.set(PUSH_OPTOUT_KEY, null);
  const hasChannels = await createChannels();
  const token = await awaitNativeToken();
  if (!token) {
    return {
      state: 'off',
      message: 'The phone gave no notification address. Try again.',
    };
  }
  const old = safeStore.get(FCM_TOKEN_KEY);
  const hasButtons = await buttonsSupported();
  const options = quiet ? QUIET_WRITE : undefined;
  await push.saveNative(name, await tokenId(token), token, hasButtons, hasChannels, options);
  safeStore.set(BUTTONS_KEY, hasButtons ? '1' : null);
  safeStore.set(CHANNELS_KEY, hasChannels ? '1' : '0');
  if (old && old !== token) {
    await push.remove(name, await tokenId(old), options).catch(() => {});
  }
  safeStore.set(FCM_TOKEN_KEY, token);
  setPushWanted(true);
  pushChanged();
  return { state: 'on' };
};

/** The phone may have a new token by now; nobody has to wait for that. */
const followToken = async (push: PushStore, name: string): Promise<void> => {
  try {
    const token = await awaitNativeToken();
    await withPushLock(async () => {
      const isOver = pushOptedOut() || savedUserName() !== name;
      if (!token || token === safeStore.get(FCM_TOKEN_KEY) || isOver) return;
      await nativeEnable(push, name, { quiet: true });
    });
  } catch {}
};

/** Whether the record doesn't yet say what this wrapper can do. */
const lacksAbilities = async (): Promise<boolean> =>
  safeStore.get(CHANNELS_KEY) === null ||
  (safeStore.get(BUTTONS_KEY) !== '1' && (await buttonsSupported()));

/** After each sign-in: asks for the phone's permission once, and restores what got lost. */
export const nativeHeal = async (push: PushStore, name: string): Promise<PushState> => {
  if (!pushPlugin()) return { state: 'skipped' };
  const enable = () => nativeEnable(push, name, { quiet: true });
  const permission = await checkNativePermission();
  if (permission === 'prompt' && !safeStore.get(PUSH_ASKED_KEY)) return enable();
  if (permission !== 'granted') {
    return { state: permission === 'denied' && pushWanted() ? 'blocked' : 'skipped' };
  }
  if (pushOptedOut()) return { state: 'skipped' };
  await createChannels();
  const status = await nativeStatus(push, name);
  if (status.state !== 'on') return enable();
  if (!status.unverified && (await lacksAbilities())) return enable();
  void followToken(push, name);
  return status;
};

/** The phone gets no more alerts for this person; whether alerts are wanted here is another question. */
export const dropNativeDevice = async (push: PushStore, name: string): Promise<void> => {
  const token = safeStore.get(FCM_TOKEN_KEY);
  if (token) await forgetDevice(push, name, await tokenId(token));
  try {
    await pushPlugin()?.unregister();
  } catch {}
  safeStore.set(FCM_TOKEN_KEY, null);
};

export const nativeDisable = async (push: PushStore, name: string): Promise<PushState> => {
  setPushWanted(false);
  safeStore.set(PUSH_OPTOUT_KEY, '1');
  await dropNativeDevice(push, name);
  pushChanged();
  return { state: 'off' };
};
