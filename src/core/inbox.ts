import type { InboxEntry } from '../domain/user';
import { readNumber, writeText } from './deviceStorage';

/** An alert that reached this device, as the background worker keeps it. */
export interface DeviceInboxEntry extends InboxEntry {
  id: string;
}

const CACHE = 'trovalo-inbox';
const ENTRY = '/inbox';
const SEEN_KEY = 'zq_inbox_seen';
const CLEARED_KEY = 'zq_inbox_cleared';

/** Raised on the window when the inbox was looked at or cleared. */
export const INBOX_EVENT = 'trovalo-inbox';

const storeNow = (key: string): void => writeText(key, String(Date.now()));

const announce = (): void => void window.dispatchEvent(new Event(INBOX_EVENT));

export const readInbox = async (): Promise<DeviceInboxEntry[]> => {
  try {
    const cache = await caches.open(CACHE);
    const list: unknown = await (await cache.match(ENTRY))?.json();
    return Array.isArray(list) ? list : [];
  } catch {
    return [];
  }
};

export const inboxSeenAt = (): number => readNumber(SEEN_KEY);

/** Alerts from before this time are shown no more, wherever they are kept. */
export const inboxClearedAt = (): number => readNumber(CLEARED_KEY);

export const markInboxSeen = (): void => {
  storeNow(SEEN_KEY);
  announce();
};

export const clearInbox = async (): Promise<void> => {
  try {
    await caches.delete(CACHE);
    storeNow(CLEARED_KEY);
  } catch {}
  announce();
};

export const unreadCount = (
  entries: readonly { ts: number }[],
  seenAt: number = inboxSeenAt(),
): number => entries.filter(({ ts }) => ts > seenAt).length;
