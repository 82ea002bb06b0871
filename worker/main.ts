import { allowPictureOrigin } from '../src/domain/base/links';
import { dropOffer, showAlert, showMatchUpdate } from './alerts';
import { keepAlert } from './keep';
import { readPayload } from './payload';
import { renewSubscription } from './renew';
import { takeSharedPhoto } from './share';
import { onTap } from './taps';

/** The background worker: alerts with the app closed. It keeps no copies of the app's files. */
declare const self: ServiceWorkerGlobalScope;

/** Lets requests pass without waking the worker, where the browser can do that. */
interface RoutableInstall extends ExtendableEvent {
  addRoutes?(route: { condition: { requestMethod: string }; source: 'network' }): Promise<void>;
}

// On one machine, the server that sent this script also draws the pictures.
allowPictureOrigin(self.location.origin, true);

// It takes over at once, so that open pages never talk to an older one.
self.addEventListener('install', (event: RoutableInstall) => {
  void self.skipWaiting();
  event.addRoutes?.({ condition: { requestMethod: 'get' }, source: 'network' }).catch(() => {});
});
self.addEventListener('activate', event => event.waitUntil(self.clients.claim()));

self.addEventListener('push', event => {
  const payload = readPayload(event.data);
  const show = payload.group && payload.line ? showMatchUpdate : showAlert;
  event.waitUntil(Promise.allSettled([keepAlert(payload), show(payload), dropOffer(payload)]));
});

self.addEventListener('notificationclick', event => event.waitUntil(onTap(event).catch(() => {})));

self.addEventListener('pushsubscriptionchange', event =>
  event.waitUntil(renewSubscription(event).catch(() => {})),
);

self.addEventListener('fetch', event => {
  const { method, url } = event.request;
  if (method === 'POST' && new URL(url).pathname === '/share-target') {
    event.respondWith(takeSharedPhoto(event.request));
  }
});
