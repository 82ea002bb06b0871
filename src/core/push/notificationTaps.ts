import { notifHashRoute } from '../../domain/alerts/notificationRoutes';
import { resetTokenFromUrl } from '../../domain/base/links';
import { nativeApp, type PluginListener } from '../device/nativeBridge';
import { pushPlugin } from './nativePhone';

const showRoute = (route: string): void => {
  location.hash = route;
};

const openReset = (token: string): void => location.assign(`/?reset=${token}`);

/** Inside the Android wrapper, a tapped notification opens its page. Returns the way to stop. */
export const initNative = (navigate = showRoute, reset = openReset): (() => void) => {
  const push = nativeApp() ? pushPlugin() : null;
  if (!push) return () => {};
  const open = (address: unknown): void => {
    const route = notifHashRoute(address);
    const token = resetTokenFromUrl(address);
    try {
      if (route) navigate(route);
      else if (token) reset(token);
    } catch {}
  };
  const listen = async (): Promise<PluginListener> =>
    push.addListener('pushNotificationActionPerformed', ({ notification }) =>
      open(notification?.data?.url),
    );
  const listening = listen();
  listening.catch(() => {});
  return () => void listening.then(listener => listener.remove()).catch(() => {});
};
