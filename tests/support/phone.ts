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

/** The background worker of a page's browser. */
export const workerOf = async (page: Page) => {
  const context = page.context();
  const worker = context.serviceWorkers()[0] ?? (await context.waitForEvent('serviceworker'));
  // A worker that is still being installed can't show anything.
  await page.evaluate('navigator.serviceWorker.ready.then(() => {})');
  /**
   * Waits for all that the worker does about an event, which only works for events that we raise ourselves. Asking
   * what is shown while something is being shown makes Chromium forget it.
   */
  const tell = (event: string): Promise<void> =>
    worker.evaluate(`(async () => {
      const event = ${event};
      let done;
      event.waitUntil = work => { done = work };
      dispatchEvent(event);
      await done;
    })()`);
  return {
    push: (payload: PushPayload): Promise<void> =>
      tell(`new PushEvent('push', { data: ${JSON.stringify(JSON.stringify(payload))} })`),
    /** What the phone shows. */
    shown: (): Promise<{ tag: string; title: string; body: string }[]> =>
      worker.evaluate(`registration.getNotifications().then(all =>
        all.map(({ tag, title, body }) => ({ tag, title, body })))`),
    /** Presses a notification, or a button of it. */
    tap: (tag: string, action = ''): Promise<void> =>
      tell(`new NotificationEvent('notificationclick', {
        notification: (await registration.getNotifications({ tag: '${tag}' }))[0],
        action: '${action}',
      })`),
  };
};
