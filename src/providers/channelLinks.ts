export const CHANNEL_ID_PATTERN = /^UC[A-Za-z0-9_-]{22}$/;

export const isChannelId = (value: unknown): value is string =>
  typeof value === 'string' && CHANNEL_ID_PATTERN.test(value);

/** A channel as its address names it: by id, by an old user name, or by a page such as "/@handle". */
export type ChannelRef = { channelId: string } | { user: string } | { page: string };

const HOST = 'youtube.com';
const ADDRESS = `https://www.${HOST}/`;
const HANDLE = /^@[A-Za-z0-9._-]{2,40}$/;
const NO_CHANNEL_PAGES = new Set(['watch', 'playlist', 'results', 'feed', 'shorts', 'embed']);
const MAX_KEY = 60;

const parseAddress = (text: unknown): URL | null => {
  try {
    return new URL(String(text ?? ''));
  } catch {
    return null;
  }
};

const segmentsOf = (url: URL): string[] => url.pathname.split('/').filter(Boolean);

export const parseChannelUrl = (address: unknown): ChannelRef | null => {
  const url = parseAddress(address);
  if (!url || url.hostname.replace(/^www\./, '') !== HOST) return null;
  const [first, second, ...others] = segmentsOf(url);
  if (!first) return null;
  if (first === 'channel' && isChannelId(second)) return { channelId: second };
  if (first === 'user' && second) return { user: second };
  if (first.startsWith('@') && first.length > 1) return { page: `/${first}` };
  if (first === 'c' && second) return { page: `/c/${second}` };
  const isAlone = !second && !others.length;
  return isAlone && !NO_CHANNEL_PAGES.has(first) ? { page: `/${first}` } : null;
};

const addressOf = (input: string): string | null => {
  if (isChannelId(input)) return `${ADDRESS}channel/${input}`;
  if (HANDLE.test(input)) return ADDRESS + input;
  const url = /^https?:\/\//i.test(input) ? parseAddress(input) : null;
  if (!url || url.hostname.replace(/^(?:www|m)\./, '') !== HOST) return null;
  const segments = segmentsOf(url);
  const kept = /^(?:channel|user|c)$/i.test(segments[0] ?? '') ? 2 : 1;
  return ADDRESS + segments.slice(0, kept).join('/');
};

/** The one address of a channel, from whatever a person pastes: a link, a handle or a channel id. */
export const normalizeChannelUrl = (input: unknown): string | null => {
  const address = addressOf(String(input ?? '').trim());
  return address && parseChannelUrl(address) ? address : null;
};

/** What the canonical address says after the site's name. */
export const channelPath = (address: string): string => address.slice(ADDRESS.length);

/** The name under which the database keeps a channel's videos. */
export const channelKey = (address: unknown): string | null => {
  const ref = parseChannelUrl(address);
  if (!ref) return null;
  const name =
    'channelId' in ref ? ref.channelId : 'user' in ref ? `user-${ref.user}` : `page-${ref.page}`;
  return name.replace(/[^A-Za-z0-9_-]+/g, '_').slice(0, MAX_KEY) || null;
};
