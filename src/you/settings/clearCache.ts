import { CURRENT_USER_KEY } from '../../core/device/currentUser';
import { deviceStorage, tabStorage } from '../../core/device/deviceStorage';
import { THEME_KEY } from '../../core/look/themePalettes';
import { PUSH_OPTOUT_KEY, safeStore } from '../../core/push/deviceMarks';
import { LOGIN_ATTEMPTS_KEY } from '../../core/session/loginAttempts';
import { INBOX, mutedMatch, PUSH_META } from '../../domain/alerts/workerCaches';

const RELOAD_MS = 500;

/** What this device remembers even after its memory is cleared, such as who is signed in, and the look. */
export const KEEP_KEYS: readonly string[] = [
  CURRENT_USER_KEY,
  THEME_KEY,
  'zq_vibration',
  'zq_v7',
  LOGIN_ATTEMPTS_KEY,
];

/** Past alerts, muted matches, and what the worker needs to renew its subscription. */
export const KEEP_CACHES: readonly string[] = [INBOX, mutedMatch(''), PUSH_META].map(
  ({ cache }) => cache,
);

/** Returns how many entries were removed. */
export const clearLocalKeys = (local = globalThis.localStorage, tab = tabStorage()): number => {
  const keys = Array.from({ length: local.length }, (_, place) => local.key(place) ?? '');
  const gone = keys.filter(key => !KEEP_KEYS.includes(key));
  for (const key of gone) local.removeItem(key);
  try {
    (tab as Storage | null)?.clear();
  } catch {}
  return gone.length;
};

const clearCaches = async (): Promise<void> => {
  const names = await caches.keys();
  for (const name of names) {
    if (!KEEP_CACHES.includes(name)) caches.delete(name).catch(() => {});
  }
};

/** Asks first. Returns what to show until the page has reloaded, or null if the person would rather not. */
export const clearCacheAndReload = (): string | null => {
  const question =
    'Clear the app cache and reload? You stay signed in and nothing is deleted from your account.';
  if (!confirm(question)) return null;
  // Alerts that somebody turned off must not come back by themselves.
  const optedOut = safeStore.get(PUSH_OPTOUT_KEY);
  if (deviceStorage()) clearLocalKeys();
  safeStore.set(PUSH_OPTOUT_KEY, optedOut);
  clearCaches().catch(() => {});
  setTimeout(() => location.reload(), RELOAD_MS);
  return 'Cache cleared. Reloading…';
};
