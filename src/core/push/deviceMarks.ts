import { readText, removeText, writeText } from '../device/deviceStorage';

/** What this device remembers about its alerts. "1" means yes, and nothing stored means no. */

/** The native token last saved for this device. */
export const FCM_TOKEN_KEY = 'trovalo_fcm_token';
/** The person has been asked for permission: the app does that by itself only once. */
export const PUSH_ASKED_KEY = 'trovalo_push_asked';
/** Somebody turned the alerts of the Android app off. */
export const PUSH_OPTOUT_KEY = 'trovalo_push_optout';
/** Somebody wants alerts here. */
export const PUSH_WANTED_KEY = 'trovalo_push_wanted';
/** The installed wrapper shows the buttons of a quick prediction. */
export const BUTTONS_KEY = 'trovalo_qpv';
/** "0" when the phone refused one of the alert channels. */
export const CHANNELS_KEY = 'trovalo_chv';

export const safeStore = {
  get: (key: string): string | null => readText(key),
  /** Null removes the mark. */
  set: (key: string, value: string | null): void =>
    value === null ? removeText(key) : writeText(key, value),
};

export const pushOptedOut = (): boolean => safeStore.get(PUSH_OPTOUT_KEY) === '1';

export const pushWanted = (): boolean => safeStore.get(PUSH_WANTED_KEY) === '1';

export const setPushWanted = (on: boolean): void => safeStore.set(PUSH_WANTED_KEY, on ? '1' : null);
