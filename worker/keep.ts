import type { DeviceInboxEntry } from '../src/domain/alerts/inbox';
import { inboxEntry, type PushPayload } from '../src/domain/alerts/pushPayload';
import { INBOX } from '../src/domain/alerts/workerCaches';
import { inOrder } from './inOrder';

declare const self: ServiceWorkerGlobalScope;

const KEPT = 60;
const MAX_TAG = 60;

const newId = (now: number): string =>
  now.toString(36) + Math.random().toString(36).slice(2, 5).padEnd(3, '0');

const addToInbox = async (payload: PushPayload): Promise<void> => {
  const now = Date.now();
  const tag = (payload.tag || payload.group || '').slice(0, MAX_TAG);
  const entry: DeviceInboxEntry = { id: newId(now), ...inboxEntry({ ...payload, tag }, now) };
  const cache = await caches.open(INBOX.cache);
  const stored: unknown = await (await cache.match(INBOX.path))?.json();
  const others = Array.isArray(stored) ? stored : [];
  await cache.put(INBOX.path, Response.json([entry, ...others].slice(0, KEPT)));
  for (const page of await self.clients.matchAll({ includeUncontrolled: true, type: 'window' })) {
    page.postMessage({ type: 'inbox' });
  }
};

/** Every alert is kept for the bell, shown or not. No notification depends on it. */
export const keepAlert = inOrder(payload => addToInbox(payload).catch(() => {}));
