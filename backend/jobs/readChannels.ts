/*
 * Brings the stored videos of each configured channel up to date, one channel after the other. A
 * channel's feed is merged with what is stored for it, and the outcome goes into a shared set of
 * writes that reaches the database in one call at the end, with a summary of the run. A channel
 * that fails keeps its old videos and adds an error, and the next one is still read. New videos
 * are counted across the channels, and that count decides whether open pages are told.
 */
import { isRecord } from '../../src/domain/isRecord';
import { sameJson } from '../../src/domain/sameJson';
import { toList } from '../../src/domain/toList';
import {
  channelFeedPath,
  channelIdFromPage,
  channelKey,
  effectiveVideoSources,
  type FeedVideo,
  fetchChannelFeed,
  mergeVideos,
  parseChannelUrl,
  parseVideoFeed,
  type ReadText,
  type VideoSource,
} from '../../src/providers/channelFeeds';
import type { Database } from '../database/database';

const DAY_MS = 86_400_000;
const KEPT_MS = 10 * DAY_MS;
const MOST_KEPT = 80;
const FEED_LENGTH = 15;

const CHANNELS = 'cache_v2/videos/_src';
const RUN = 'cache_v2/meta/videosrc';
/** Open pages read the channels' videos again when this number rises. */
const STAMP = 'cache_v2/meta/vidver';

export interface ChannelRun {
  /** Videos that the channels' feeds listed. */
  videos: number;
  errors: string[];
}

const messageOf = (error: unknown): string =>
  error instanceof Error ? error.message : String(error);

const loadFeed = async (
  read: ReadText,
  { url }: VideoSource,
  knownId: unknown,
): Promise<{ videos: FeedVideo[]; channelId: string }> => {
  // If the address can't be parsed, the `in` test below throws. `readOne` catches that, so it
  // counts as an error of this channel alone.
  const ref = parseChannelUrl(url)!;
  // The cheapest source comes first: an id in the address, then the one stored by an earlier run.
  // Only without both is the channel's page fetched, which costs one more request.
  const channelId =
    'channelId' in ref
      ? ref.channelId
      : typeof knownId === 'string'
        ? knownId
        : 'page' in ref && channelIdFromPage(await read(ref.page));
  if (!channelId) throw new Error('channel not found');
  const path = channelFeedPath({ channelId })!;
  const { text } = await fetchChannelFeed(read, { path, channelId, ref });
  return { videos: parseVideoFeed(text, FEED_LENGTH), channelId };
};

/** Whether other pages may play a channel's videos, by the newest of them. */
const mayEmbed = async (read: ReadText, video: FeedVideo | undefined): Promise<boolean> => {
  if (!video) return true;
  const page = encodeURIComponent(`https://www.youtube.com/watch?v=${video.id}`);
  // Only a failure that names 401 or 403 as a whole number means no. Any other, such as a timeout
  // or a 404, leaves the videos playable.
  const error = await read(`/oembed?format=json&url=${page}`).then(() => '', messageOf);
  return !/\b40[13]\b/.test(error);
};

/** Brings the stored videos of every channel up to date, and tells open pages when there are new ones. */
export const readChannels = async (
  database: Database,
  read: ReadText,
  now: number,
  isHot: boolean,
): Promise<ChannelRun> => {
  const sources = effectiveVideoSources(database.read('app_data/branding/videosources'));
  const writes: Record<string, unknown> = {};
  const errors: string[] = [];
  let videos = 0;
  let fresh = 0;

  const readOne = async (source: VideoSource): Promise<void> => {
    const path = `${CHANNELS}/${channelKey(source.url)}`;
    const { label, lang = null } = source;
    const stored = database.read(path);
    const saved = isRecord(stored) ? stored : {};
    const items = toList<FeedVideo>(saved.items);
    try {
      const found = await loadFeed(read, source, saved.channelId);
      const kept = mergeVideos(found.videos, items)
        .filter(({ ts }) => !ts || ts > now - KEPT_MS)
        .slice(0, MOST_KEPT);
      videos += found.videos.length;
      // Counted after the cut by age and number, so a video that is dropped at once is not news.
      // With a and b stored and c and a kept, this adds 1.
      fresh += kept.filter(({ id }) => !items.some(item => item.id === id)).length;
      // With nothing new, only the time is written, and the embed request is spared. After a
      // failure the whole record has to be written even when the videos are the same, or its old
      // `error` would stay.
      if (saved.ts && !saved.error && sameJson(items, kept)) {
        writes[`${path}/ts`] = now;
        return;
      }
      const facts = { label, lang, channelId: found.channelId, found: found.videos.length };
      writes[path] = { ...facts, items: kept, emb: await mayEmbed(read, kept[0]), ts: now };
    } catch (error) {
      const message = messageOf(error);
      errors.push(`${label}: ${message}`);
      // The time of the last success is carried over, so `ts` tells how old the videos are and
      // `errTs` when reading them failed.
      const { channelId = null, ts = null } = saved;
      writes[path] = { label, lang, channelId, items, ts, error: message, errTs: now };
    }
  };
  for (const source of sources) await readOne(source);

  const total = sources.length;
  const failed = errors.length;
  writes[RUN] = {
    ts: now,
    ok: total - failed,
    failed,
    total,
    batch: total,
    fresh,
    hot: isHot,
    api: false,
    outage: false,
    err: errors[0] ?? null,
    lastOk: now,
  };
  // The stamp has to rise even when the clock is behind it: with 105 stored and a `now` of 100, it
  // becomes 106.
  if (fresh) writes[STAMP] = Math.max(now, Number(database.read(STAMP)) + 1);
  await database.writeAll(writes);
  return { videos, errors };
};
