import { readRecord } from '../deviceStorage';

/**
 * Why this device last signed somebody out. The sign-in screen needs it before anything else has
 * arrived, so this file imports nothing.
 */

const SIGNOUT_KEY = 'trovalo:signoutwhy';
const MAX_WHY = 40;

/** "You were signed out because …" */
export const WHY_TEXT: Readonly<Record<string, string>> = {
  'by-you': 'you pressed Sign out',
  'no-secure-session':
    'this phone had no saved secure sign-in when the app opened (the browser did not keep it, or it was cleared)',
  'session-ended': 'this sign-in was ended, as happens when the password is changed',
  'refused-with-session': 'the database refused the saved sign-in even after a second try',
  'no-record': 'the account record was not found',
  banned: 'the account is suspended',
};

/** What kind of browser it was: some forget a sign-in. */
export interface EnvHint {
  installed?: boolean;
  /** Has the versioned object database, where the secure sign-in is kept. */
  idb?: boolean;
  ios?: boolean;
  inApp?: boolean;
  brave?: boolean;
}

export interface SignOutNote {
  why: string;
  at: number;
  env: EnvHint;
  [detail: string]: unknown;
}

const IN_APP_BROWSER = /FBAN|FBAV|Instagram|WhatsApp|Line\/|MicroMessenger|; wv\)/;

export const envHint = (): EnvHint => {
  try {
    const { userAgent } = navigator;
    const { standalone, brave } = navigator as Navigator & { standalone?: boolean; brave?: object };
    return {
      installed: standalone === true || matchMedia('(display-mode: standalone)').matches,
      idb: Boolean(globalThis.indexedDB),
      ios: /iPhone|iPad|iPod/.test(userAgent),
      inApp: IN_APP_BROWSER.test(userAgent),
      brave: Boolean(brave),
    };
  } catch {
    return {};
  }
};

export const noteSignOut = (why: string, detail: Record<string, unknown> = {}): void => {
  try {
    const note: SignOutNote = {
      why: String(why).slice(0, MAX_WHY),
      at: Date.now(),
      env: envHint(),
      ...detail,
    };
    localStorage.setItem(SIGNOUT_KEY, JSON.stringify(note));
  } catch {}
};

export const lastSignOut = (): SignOutNote | null => {
  const note = readRecord(SIGNOUT_KEY) as SignOutNote | null;
  return note?.why ? note : null;
};

export const signOutModule = { WHY_TEXT, envHint, lastSignOut, noteSignOut };
