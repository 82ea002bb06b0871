import { isRecord } from '../domain/base/isRecord';
import { DAY_MS, MINUTE_MS } from '../domain/base/time';
import { type ChannelRef, isChannelId } from './channelLinks';
import { isVideoId } from './videoSite';
import type { VideoApi } from './youtube';

/** The video site's programming interface: the way round when its public feeds fail. */

const API = 'https://www.googleapis.com/youtube/v3';
const FEED_LENGTH = 15;
const MAX_ERROR = 80;

export interface YoutubeApiClient extends VideoApi {
  /** Requests so far, failed ones too. */
  readonly calls: number;
  readonly lastError: string | null;
}

type Fields = Readonly<Record<string, unknown>>;
const fieldsOf = (value: unknown): Fields => (isRecord(value) ? value : {});
const itemsOf = (reply: unknown): Fields[] => {
  const { items } = fieldsOf(reply);
  return Array.isArray(items) ? items.map(fieldsOf) : [];
};

export const escapeXml = (text: unknown): string =>
  String(text ?? '')
    .replaceAll('&', '&amp;')
    .replaceAll('<', '&lt;')
    .replaceAll('>', '&gt;');

const LOST_TITLES: readonly unknown[] = ['Private video', 'Deleted video'];

/** A list of uploads in the form of the channel's feed. */
export const playlistToFeedXml = (reply: unknown): string => {
  const entries = itemsOf(reply).map(item => {
    const snippet = fieldsOf(item.snippet);
    const details = fieldsOf(item.contentDetails);
    const id = details.videoId || fieldsOf(snippet.resourceId).videoId;
    const { title } = snippet;
    if (!isVideoId(id) || !title || LOST_TITLES.includes(title)) return '';
    const time = details.videoPublishedAt || snippet.publishedAt;
    const published = time ? `<published>${escapeXml(time)}</published>` : '';
    return `<entry><yt:videoId>${id}</yt:videoId><title>${escapeXml(title)}</title>${published}</entry>`;
  });
  return `<feed>${entries.join('')}</feed>`;
};

export const apiPlaylistUrl = (channelId: string, key: string): string =>
  `${API}/playlistItems?part=snippet,contentDetails&maxResults=${FEED_LENGTH}&playlistId=UU${channelId.slice(2)}&key=${encodeURIComponent(key)}`;

/** Null for a channel that can't be asked for by name. */
export const apiChannelLookupUrl = (ref: ChannelRef, key: string): string | null => {
  const name =
    'user' in ref
      ? `forUsername=${encodeURIComponent(ref.user)}`
      : 'page' in ref && ref.page.startsWith('/@')
        ? `forHandle=${encodeURIComponent(ref.page.slice(1))}`
        : null;
  return name && `${API}/channels?part=id&${name}&key=${encodeURIComponent(key)}`;
};

/** What went wrong, without the key that is in the address. */
const errorText = (error: unknown): string =>
  (error instanceof Error ? error.message : String(error))
    .replace(/key=[^&\s"')]*/gi, 'key=…')
    .slice(0, MAX_ERROR);

export const makeYoutubeApiClient = ({
  key,
  fetchJson,
}: {
  key?: string | null;
  /** Answers the parsed reply, or throws. */
  fetchJson?: ((url: string) => Promise<unknown>) | null;
}): YoutubeApiClient | null => {
  if (!key || typeof fetchJson !== 'function') return null;
  let calls = 0;
  let lastError: string | null = null;

  const ask = async (url: string): Promise<unknown> => {
    calls += 1;
    try {
      return await fetchJson(url);
    } catch (error) {
      lastError = errorText(error);
      throw error;
    }
  };

  return {
    get calls() {
      return calls;
    },
    get lastError() {
      return lastError;
    },
    feed: async channelId =>
      isChannelId(channelId) ? playlistToFeedXml(await ask(apiPlaylistUrl(channelId, key))) : null,
    resolve: async ref => {
      const url = apiChannelLookupUrl(ref, key);
      const id = url && itemsOf(await ask(url))[0]?.id;
      return isChannelId(id) ? id : null;
    },
  };
};

/** How the last test of the key went, at `cache_v2/meta/ytapi`. */
export interface YoutubeApiTest {
  ts: number;
  ok: boolean;
  /** Videos that came back. */
  count: number;
  err: string | null;
}

/** What the stored test says about the key, in the form of a check's answer. */
export const judgeYoutubeApiState = (
  state: { probe: Partial<YoutubeApiTest> | null; keySet: boolean } | null | undefined,
  now = Date.now(),
  ago = (ms: number): string => `${Math.round(ms / MINUTE_MS)} min ago`,
): { status: 'pass' | 'warn' | 'fail'; detail: string } => {
  if (!state) {
    return { status: 'warn', detail: 'Could not read the YouTube API record right now.' };
  }
  const { probe, keySet } = state;
  if (probe?.ok === false) {
    return {
      status: 'fail',
      detail: `The YouTube API key is set but its test failed: ${probe.err || 'unknown error'}. Check that the key is restricted to YouTube Data API v3 only, that the API is enabled in the Google project and that the daily quota (10,000) is not used up.`,
    };
  }
  if (probe?.ok === true) {
    const age = now - (probe.ts ?? 0);
    return age > DAY_MS
      ? {
          status: 'warn',
          detail: `The key worked ${ago(age)}, but it has not been tested since (the channel job should test it every 6 hours).`,
        }
      : {
          status: 'pass',
          detail: `The key works: the API returned ${probe.count ?? 0} videos ${ago(age)}.`,
        };
  }
  return {
    status: 'warn',
    detail: keySet
      ? 'A key is set; its first test runs within about 6 hours.'
      : 'No YouTube API key is set. If YouTube refuses the channel feeds again (about 9 hours on Nov 14 and again on Nov 15) no new videos arrive. Add YOUTUBE_API_KEY in Vercel (free).',
  };
};
