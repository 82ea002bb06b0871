// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { PUBLIC_BASE_URL } from '../../domain/alerts/notificationRoutes';
import { type AppPlugin, startAppLinks } from './appLinks';

type OnOpen = Parameters<AppPlugin['addListener']>[1];

/** The wrapper's plugin with one launch link; `open` is what a tapped link does later. */
const fakeApp = (launchUrl?: string) => {
  const listeners = new Set<OnOpen>();
  const plugin: AppPlugin = {
    addListener: (_, onOpen) => {
      listeners.add(onOpen);
      return { remove: () => listeners.delete(onOpen) };
    },
    getLaunchUrl: async () => (launchUrl ? { url: launchUrl } : null),
  };
  const open = (url: string) => {
    for (const onOpen of listeners) onOpen({ url });
  };
  return { plugin, open };
};

beforeEach(() => {
  location.hash = '#/home';
});
afterEach(() => vi.unstubAllGlobals());

test('opens the launch link and later ones, until it is stopped', async () => {
  const app = fakeApp(`${PUBLIC_BASE_URL}/#/predict`);
  // Like the wrapper's own: an object that has a method for every name, even `then`.
  const plugin = new Proxy(app.plugin, {
    get: (target, name) => Reflect.get(target, name) ?? (() => new Promise(() => {})),
  });
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true, Plugins: { App: plugin } });

  const stop = await startAppLinks();
  expect(location.hash).toBe('#/predict');
  app.open('https://other.example/#/clubs');
  expect(location.hash).toBe('#/predict');
  app.open(`${PUBLIC_BASE_URL}/#/clubs/57`);
  expect(location.hash).toBe('#/clubs/57');
  stop();
  app.open(`${PUBLIC_BASE_URL}/#/home`);
  expect(location.hash).toBe('#/clubs/57');
});

test.each([
  ['in a browser', { native: () => false, plugin: () => fakeApp(`${PUBLIC_BASE_URL}/#/x`).plugin }],
  ['in a wrapper without the plugin', { native: () => true, plugin: () => null }],
])('does nothing %s', async (_, options) => {
  const stop = await startAppLinks(options);
  expect(stop).not.toThrow();
  expect(location.hash).toBe('#/home');
});
