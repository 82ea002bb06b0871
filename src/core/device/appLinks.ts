import { routeFromLink } from '../../domain/alerts/notificationRoutes';
import { loadNativePlugin, nativeApp, type PluginListener } from './nativeBridge';

/** The calls of the wrapper's "App" plugin that say which link opened the app. */
export interface AppPlugin {
  addListener(
    event: 'appUrlOpen',
    onOpen: (opened: { url?: string }) => void,
  ): PluginListener | Promise<PluginListener>;
  getLaunchUrl(): Promise<{ url?: string } | null | undefined>;
}

interface Options {
  native?(): boolean;
  plugin?(): AppPlugin | null;
}

/** Shows the page that a link names; any other link changes nothing. */
const openAppLink = (link: unknown): void => {
  const route = routeFromLink(link);
  if (route && route !== location.hash) location.hash = route;
};

const openLaunchLink = async (app: AppPlugin): Promise<void> => {
  try {
    openAppLink((await app.getLaunchUrl())?.url);
  } catch {}
};

const listenForLinks = async (app: AppPlugin): Promise<PluginListener | null> => {
  try {
    return await app.addListener('appUrlOpen', ({ url }) => openAppLink(url));
  } catch {
    return null;
  }
};

/** Inside the Android wrapper, opens links to the app in the app. Returns the way to stop. */
export const startAppLinks = async ({
  native = nativeApp,
  plugin = () => loadNativePlugin<AppPlugin>('App'),
}: Options = {}): Promise<() => void> => {
  try {
    const app = native() ? plugin() : null;
    if (!app) return () => {};
    const listener = await listenForLinks(app);
    await openLaunchLink(app);
    return () => {
      try {
        listener?.remove();
      } catch {}
    };
  } catch {
    return () => {};
  }
};
