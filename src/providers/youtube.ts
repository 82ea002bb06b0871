import { type ChannelRef, isChannelId } from './channelLinks';
import { isVideoId } from './videoSite';

export * from './channelLinks';
export * from './sourceFeeds';
export * from './videoSite';
export * from './videoSources';

/** Reads a path of the video site. Its error names the answer's status, as in "HTTP 404". */
export type ReadText = (path: string) => Promise<string>;

/** The site's programming interface, the way round when its feeds fail. */
export interface VideoApi {
  feed(channelId: string): Promise<string | null>;
  resolve(ref: ChannelRef): Promise<string | null>;
}

export interface FeedVideo {
  id: string;
  title: string;
  /** Time of publication, ms. */
  ts: number | null;
}

export const channelFeedPath = (ref: ChannelRef): string | null => {
  if ('channelId' in ref) return `/feeds/videos.xml?channel_id=${ref.channelId}`;
  return 'user' in ref ? `/feeds/videos.xml?user=${encodeURIComponent(ref.user)}` : null;
};

/** The same videos as the list of a channel's uploads, which often answers when its feed does not. */
export const altFeedPath = (channelId: unknown): string | null =>
  isChannelId(channelId) ? `/feeds/videos.xml?playlist_id=UU${channelId.slice(2)}` : null;

const CHANNEL_ID_IN_PAGE = [
  /<link\b(?=[^>]*\brel="canonical")[^>]*\bhref="[^"]*\/channel\/(UC[\w-]{22})(?![\w-])/,
  /"(?:externalId|channelId)"\s*:\s*"(UC[\w-]{22})"/,
  /\bitemprop="(?:identifier|channelId)"[^>]*\bcontent="(UC[\w-]{22})"/,
];

export const channelIdFromPage = (html: unknown): string | null => {
  const page = String(html ?? '');
  for (const pattern of CHANNEL_ID_IN_PAGE) {
    const found = pattern.exec(page)?.[1];
    if (found) return found;
  }
  return null;
};

const messageOf = (error: unknown): string =>
  error instanceof Error ? error.message : String(error);
const isGone = (error: unknown): boolean => /\b4(?:04|10)\b/.test(messageOf(error));
const isServerFault = (error: unknown): boolean => /\b5\d\d\b/.test(messageOf(error));

/** The first way that gives a text; failures on the way are passed over. */
const firstText = async (
  ways: (() => Promise<string | null> | null | undefined)[],
): Promise<string | null> => {
  for (const way of ways) {
    try {
      const text = await way();
      if (text) return text;
    } catch {}
  }
  return null;
};

/** A feed's text. Only a missing feed or a fault of the site is worth another way; a refusal is not. */
export const feedText = async (
  read: ReadText,
  path: string,
  channelId?: string | null,
  api?: VideoApi | null,
): Promise<string> => {
  try {
    return await read(path);
  } catch (error) {
    if (!isGone(error) && !isServerFault(error)) throw error;
    const uploads = altFeedPath(channelId);
    const text = await firstText([
      () => (uploads ? read(uploads) : null),
      () => (isChannelId(channelId) ? api?.feed(channelId) : null),
    ]);
    if (text === null) throw error;
    return text;
  }
};

export const fetchChannelFeed = async (
  read: ReadText,
  { path, channelId, ref }: { path: string; channelId?: string | null; ref?: ChannelRef | null },
  api?: VideoApi | null,
): Promise<{ text: string; channelId: string | null }> => {
  try {
    return { text: await feedText(read, path, channelId, api), channelId: channelId ?? null };
  } catch (error) {
    if (!api || channelId || !ref || !isGone(error)) throw error;
    const resolved = await firstText([() => api.resolve(ref)]);
    const text = resolved && (await firstText([() => api.feed(resolved)]));
    if (!text) throw error;
    return { text, channelId: resolved };
  }
};

const ENTITIES: Readonly<Record<string, string>> = {
  '&amp;': '&',
  '&lt;': '<',
  '&gt;': '>',
  '&quot;': '"',
  '&#39;': "'",
  '&apos;': "'",
};

export const decodeXmlText = (text: unknown): string =>
  String(text ?? '')
    .replace(/<!\[CDATA\[([\s\S]*?)\]\]>/g, '$1')
    .replace(/&(?:amp|lt|gt|quot|#39|apos);/g, entity => ENTITIES[entity]!)
    .trim();

const MAX_TITLE = 140;

const parseEntry = (entry: string): FeedVideo => {
  const published = Date.parse(/<published>([^<]*)<\/published>/i.exec(entry)?.[1]?.trim() ?? '');
  const title = /<title(?:\s[^>]*)?>([\s\S]*?)<\/title>/i.exec(entry)?.[1];
  return {
    id: /<yt:videoId>([^<]*)<\/yt:videoId>/i.exec(entry)?.[1]?.trim() ?? '',
    title: decodeXmlText(title).slice(0, MAX_TITLE),
    ts: Number.isNaN(published) ? null : published,
  };
};

/** Several lists as one, each video once, newest first. */
export const mergeVideos = <T extends { id?: string | null; ts?: number | null }>(
  ...lists: readonly (readonly T[])[]
): T[] => {
  const byId = new Map<string, T>();
  for (const video of lists.flat()) {
    if (video.id && !byId.has(video.id)) byId.set(video.id, video);
  }
  return [...byId.values()].sort((a, b) => (b.ts ?? 0) - (a.ts ?? 0));
};

/** The newest videos of a channel's feed. */
export const parseVideoFeed = (text: unknown, limit = 12): FeedVideo[] => {
  const entries = String(text ?? '').matchAll(/<entry>([\s\S]*?)<\/entry>/gi);
  const videos = Array.from(entries, ([, entry]) => parseEntry(entry!));
  return mergeVideos(videos.filter(({ id, title }) => isVideoId(id) && title)).slice(0, limit);
};
