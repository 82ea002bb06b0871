/** The host names of this deployment: the current one, then a paused one that old links still name. */
export const APP_HOSTS: readonly [string, string] = [
  // Only a build has settings.
  import.meta.env?.VITE_APP_HOST || 'trovalo.example',
  import.meta.env?.VITE_PAUSED_APP_HOST || 'paused.trovalo.example',
];

export const PUBLIC_BASE_URL = `https://${APP_HOSTS[0]}`;

const MAX_LINK = 500;
const MAX_HASH = 200;
const APP_ROUTE = /^#\/[\w\-./:]+(\?[\w\-.=&:]*)?$/;
const NOTIFICATION_ROUTE = /^\/?#(\/[\w/?=&.%-]{0,199})$/;
const HTTPS_ORIGIN = /^https:\/\/[a-z0-9.-]+$/;

const parseLink = (link: string): URL | null => {
  try {
    return new URL(link);
  } catch {
    return null;
  }
};

/** The address that links in messages start with: the one given, unless it is unusable or paused. */
export const normalizeBaseUrl = (text: unknown): string => {
  const base = String(text ?? '')
    .trim()
    .replace(/\/+$/, '')
    .toLowerCase();
  return HTTPS_ORIGIN.test(base) && base !== `https://${APP_HOSTS[1]}` ? base : PUBLIC_BASE_URL;
};

/** The page that a link to the app opens, such as "#/room/2021/345"; null for any other link. */
export const routeFromLink = (
  link: unknown,
  hosts: readonly string[] = APP_HOSTS,
): string | null => {
  if (typeof link !== 'string' || link.length > MAX_LINK) return null;
  const url = parseLink(link);
  if (url?.protocol !== 'https:' || url.username || url.password) return null;
  const { hash } = url;
  if (!hosts.includes(url.hostname) || hash.length > MAX_HASH) return null;
  return APP_ROUTE.test(hash) && !/\/\/|\.\./.test(hash) ? hash : null;
};

/** The page that a tapped notification opens; null when its address is not a page of the app. */
export const notifHashRoute = (address: unknown): string | null => {
  const text = String(address ?? '');
  if (text === '' || text === '/') return '#/notifications';
  const path = NOTIFICATION_ROUTE.exec(text)?.[1];
  return path ? `#${path}` : null;
};

/** The page that a message in the inbox points to; null when it is only there to be read. */
export const messageRoute = (message: { url?: unknown } | null | undefined): string | null => {
  const url = message?.url;
  return typeof url === 'string' && url.startsWith('/#/') && url !== '/#/notifications'
    ? url.slice(1)
    : null;
};
