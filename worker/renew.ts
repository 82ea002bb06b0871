import { PUSH_META, type PushMeta } from '../src/domain/alerts/workerCaches';
import { bytesFromBase64Url } from '../src/domain/base/base64Url';
import { postJson } from './postJson';

declare const self: ServiceWorkerGlobalScope;

/** The browser replaced the subscription: the server hears of the new one. */
export const renewSubscription = async ({
  newSubscription,
}: PushSubscriptionChangeEvent): Promise<void> => {
  const cache = await caches.open(PUSH_META.cache);
  const meta: PushMeta | undefined = await (await cache.match(PUSH_META.path))?.json();
  if (!meta?.name || !meta.id || !meta.key) return;
  const { name, id: oldId, key } = meta;
  const subscription =
    newSubscription ??
    (await self.registration.pushManager.subscribe({
      userVisibleOnly: true,
      applicationServerKey: bytesFromBase64Url(key),
    }));
  const { ok, id } = await postJson('/api/push-resub', { name, oldId, key, subscription });
  if (ok && id) await cache.put(PUSH_META.path, Response.json({ name, id, key }));
};
