import type { DeviceInboxEntry } from '../../domain/alerts/inbox';
import { endOf } from '../../domain/alerts/pushPayload';
import { INBOX } from '../../domain/alerts/workerCaches';
import { readNumber, readText, writeText } from '../device/deviceStorage';
import { pageNow } from '../page/pageClock';

const SEEN_KEY = 'zq_inbox_seen';
const CLEARED_KEY = 'zq_inbox_cleared';
/** Whose times of looking and clearing are stored. */
const PERSON_KEY = 'zq_inbox_of';

/** Dispatched on the window when the inbox has been looked at or cleared. */
export const INBOX_EVENT = 'trovalo-inbox';

const storeNow = (key: string): void => writeText(key, String(pageNow()));

const announce = (): void => void window.dispatchEvent(new Event(INBOX_EVENT));

/** The worker has only the device's clock; everything else here goes by the server's, as does an offer's end. */
const byServerClock = (entry: DeviceInboxEntry): DeviceInboxEntry => {
  const ts = entry.ts + pageNow() - Date.now();
  return { ...entry, ts, until: endOf(entry, ts) ?? entry.until };
};

export const readInbox = async (): Promise<DeviceInboxEntry[]> => {
  try {
    const cache = await caches.open(INBOX.cache);
    const list: unknown = await (await cache.match(INBOX.path))?.json();
    const entries: DeviceInboxEntry[] = Array.isArray(list) ? list : [];
    return entries.map(entry => entry && byServerClock(entry));
  } catch {
    return [];
  }
};

export const inboxSeenAt = (): number => readNumber(SEEN_KEY);

/** Alerts from before this time are no longer shown, wherever they are stored. */
export const inboxClearedAt = (): number => readNumber(CLEARED_KEY);

export const markInboxSeen = (): void => {
  storeNow(SEEN_KEY);
  announce();
};

export const clearInbox = async (): Promise<void> => {
  try {
    await caches.delete(INBOX.cache);
    storeNow(CLEARED_KEY);
  } catch {}
  announce();
};

/** Deletes the list along with the person whose alerts they were; what others may see stays as it is. */
export const forgetInbox = async (): Promise<void> => {
  await caches.delete(INBOX.cache);
};

/** Everybody on this device has their own times of looking and clearing. */
export const takeInbox = (name: string): void => {
  const before = readText(PERSON_KEY);
  if (before === name) return;
  writeText(PERSON_KEY, name);
  if (before === null) return;
  for (const key of [SEEN_KEY, CLEARED_KEY]) {
    writeText(`${key}:${before}`, readText(key) ?? '0');
    writeText(key, readText(`${key}:${name}`) ?? '0');
  }
  announce();
};

export const unreadCount = (
  entries: readonly { ts: number }[],
  seenAt: number = inboxSeenAt(),
): number => entries.filter(({ ts }) => ts > seenAt).length;

/** Calls back whenever the inbox may have changed. Returns the way to stop. */
export const watchInbox = (onChange: () => void): (() => void) => {
  const worker = globalThis.navigator?.serviceWorker;
  const onMessage = (event: MessageEvent): void => {
    if (event.data?.type === 'inbox') onChange();
  };
  window.addEventListener(INBOX_EVENT, onChange);
  window.addEventListener('focus', onChange);
  worker?.addEventListener('message', onMessage);
  return () => {
    window.removeEventListener(INBOX_EVENT, onChange);
    window.removeEventListener('focus', onChange);
    worker?.removeEventListener('message', onMessage);
  };
};
