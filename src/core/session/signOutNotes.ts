import { writeText } from '../device/deviceStorage';

/** Notes why this device last signed somebody out, for the sign-in screen. */

export const SIGNOUT_KEY = 'trovalo:signoutwhy';
const MAX_WHY = 40;

/** What kind of browser it was, as some forget a sign-in. */
interface EnvHint {
  installed?: boolean;
  /** Whether it has the object database in which the secure sign-in is kept. */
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
  const note: SignOutNote = {
    why: String(why).slice(0, MAX_WHY),
    at: Date.now(),
    env: envHint(),
    ...detail,
  };
  writeText(SIGNOUT_KEY, JSON.stringify(note));
};
