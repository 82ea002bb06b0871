import type { BrowserContext, Page } from 'playwright-core';
import type { TestPhone } from '../../backend/push/testPhones';
import type { PushPayload } from '../../src/domain/alerts/pushPayload';

/** The browser would subscribe with a push service on the internet; everything else is its own. */
export const takePhone = async (context: BrowserContext, phone: TestPhone): Promise<void> => {
  await context.grantPermissions(['notifications']);
  const { endpoint, keys } = phone.record;
  await context.addInitScript(
    ({ endpoint, keys }) => {
      const stored = (): string | null => localStorage.getItem('test-subscription');
      const subscription = {
        endpoint,
        toJSON: () => ({ endpoint, keys }),
        unsubscribe: async () => {
          localStorage.removeItem('test-subscription');
          return true;
        },
      };
      Object.assign(PushManager.prototype, {
        getSubscription: async () => (stored() ? subscription : null),
        subscribe: async () => {
          localStorage.setItem('test-subscription', 'on');
          return subscription;
        },
      });
    },
    { endpoint, keys },
  );
};

/** The background worker of a page's browser, and what DevTools can do with it. */
export const workerOf = async (page: Page) => {
  const context = page.context();
  const worker = context.serviceWorkers()[0] ?? (await context.waitForEvent('serviceworker'));
  const devTools = await context.newCDPSession(page);
  const registered = new Promise<string>(found => {
    devTools.on('ServiceWorker.workerRegistrationUpdated', ({ registrations }) => {
      if (registrations[0]) found(registrations[0].registrationId);
    });
  });
  await devTools.send('ServiceWorker.enable');
  const registrationId = await registered;
  // To a worker that is still being installed, nothing is delivered.
  await page.evaluate('navigator.serviceWorker.ready.then(() => {})');
  const { origin } = new URL(page.url());
  return {
    push: (payload: PushPayload) =>
      devTools.send('ServiceWorker.deliverPushMessage', {
        origin,
        registrationId,
        data: JSON.stringify(payload),
      }),
    /** What the phone shows. */
    shown: (): Promise<{ tag: string; title: string; body: string }[]> =>
      worker.evaluate(`registration.getNotifications().then(all =>
        all.map(({ tag, title, body }) => ({ tag, title, body })))`),
    /** Presses a notification, or a button of it. Only the browser's own events can be waited for. */
    tap: (tag: string, action = ''): Promise<void> =>
      worker.evaluate(`(async () => {
        const [notification] = await registration.getNotifications({ tag: '${tag}' });
        const tap = new NotificationEvent('notificationclick', { notification, action: '${action}' });
        let done;
        tap.waitUntil = work => { done = work };
        dispatchEvent(tap);
        await done;
      })()`),
  };
};
