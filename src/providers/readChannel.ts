import type { DbAdapter } from '../domain/base/dbAdapter';
import { isRecord } from '../domain/base/isRecord';
import { DAY_MS } from '../domain/base/time';
import { toList } from '../domain/base/toList';
import { isOtherSport } from '../domain/clubs/names/otherSports';
import {
  type ChannelRef,
  channelFeedPath,
  channelIdFromPage,
  type FeedVideo,
  fetchChannelFeed,
  isChannelId,
  mergeVideos,
  parseChannelUrl,
  parseVideoFeed,
  type ReadText,
  type VideoApi,
  type VideoSource,
} from './youtube';

/** Where the videos of all channels are kept, each under its key. */
export const CHANNELS_PATH = 'cache_v2/videos/_src';
/** Ids of the videos that were seen last, so that a channel with nothing new costs no look at its list. */
const KNOWN_IDS = 'cache_v2/meta/vidids';

const FEED_LENGTH = 15;
const MAX_KNOWN_IDS = 120;
const MAX_ERROR = 120;

export interface ChannelTools {
  fetchText: ReadText;
  db: Pick<DbAdapter, 'get' | 'set'>;
  /** The run's time, ms. */
  at: number;
  keepDays: number;
  /** Most videos that a channel keeps. */
  keep: number;
  /** HTTP status of a look at a video as other pages embed it. */
  probe?(videoId: string): Promise<number>;
  api: VideoApi | null;
  /** To be called before each look at the site. */
  count(): void;
}

export interface KnownChannel {
  source: VideoSource;
  key: string;
  /** Last success and last failure, 0 when there was none. */
  ts: number;
  errTs: number;
}

interface ChannelNews {
  /** Football videos in the feed, and those of them that are new. */
  found: number;
  fresh: number;
  isQuick: boolean;
  channelId: string | null;
}

const messageOf = (error: unknown): string =>
  error instanceof Error ? error.message : String(error);

/** A channel's id from its page, else from the programming interface. */
export const resolveChannelId = async (
  fetchText: ReadText,
  ref: ChannelRef & { page: string },
  api?: VideoApi | null,
): Promise<string | null> => {
  let failure: unknown;
  const page = await fetchText(ref.page).catch(error => {
    failure = error;
    return null;
  });
  const id = channelIdFromPage(page) ?? (await api?.resolve(ref).catch(() => null)) ?? null;
  if (!id && failure) throw failure;
  return id;
};

/** Whether other pages may play the video; undefined when nobody can tell. */
export const probeEmbeddable = async (
  videoId: string | undefined,
  probe: ChannelTools['probe'],
): Promise<boolean | undefined> => {
  if (!videoId || !probe) return undefined;
  const status = await probe(videoId).catch(() => 0);
  if (status === 401 || status === 403) return false;
  return status === 200 || undefined;
};

const loadFeed = async (
  { fetchText, api, count }: ChannelTools,
  ref: ChannelRef,
  storedId: string | null,
): Promise<{ found: FeedVideo[]; channelId: string | null }> => {
  let channelId = storedId;
  if (!channelId && 'page' in ref) {
    count();
    channelId = await resolveChannelId(fetchText, ref, api);
  }
  const path = channelFeedPath(channelId ? { channelId } : ref);
  if (!path) throw new Error('channel not found');
  count();
  const feed = await fetchChannelFeed(fetchText, { path, channelId, ref }, api);
  const videos = parseVideoFeed(feed.text, FEED_LENGTH);
  return {
    found: videos.filter(({ title }) => !isOtherSport(title)),
    channelId: feed.channelId ?? channelId,
  };
};

/** Brings the stored videos of a channel up to date. A failure is noted in its record, and thrown. */
export const readChannel = async (
  tools: ChannelTools,
  { source: { url, label, lang }, key, ts, errTs }: KnownChannel,
): Promise<ChannelNews> => {
  const { db, at, keepDays, keep, probe } = tools;
  const path = `${CHANNELS_PATH}/${key}`;
  const facts = { label, lang: lang ?? null };
  const isRecent = (video: FeedVideo): boolean => !video.ts || at - video.ts < keepDays * DAY_MS;

  let record: Record<string, unknown> | undefined;
  const readRecord = async (): Promise<Record<string, unknown>> => {
    const stored = record ?? (await db.get(path));
    record = isRecord(stored) ? stored : {};
    return record;
  };

  const knowsAll = async (found: readonly FeedVideo[]): Promise<boolean> => {
    // The record still tells of the last failure, and has to be written anew.
    if (!ts || errTs || !found.length) return false;
    const ids = await db.get(`${KNOWN_IDS}/${key}`);
    const known = new Set(typeof ids === 'string' ? ids.split(',') : []);
    return found.every(({ id }) => known.has(id));
  };

  /** Answers how many videos are new. */
  const save = async (found: readonly FeedVideo[], channelId: string | null): Promise<number> => {
    const { items, emb: before } = await readRecord();
    const saved = toList<FeedVideo>(items);
    const kept = mergeVideos(found, saved)
      .filter(video => isRecent(video) && !isOtherSport(video.title))
      .slice(0, keep);
    const emb =
      (await probeEmbeddable(kept[0]?.id, probe)) ??
      (typeof before === 'boolean' ? before : undefined);
    await db.set(path, {
      ...facts,
      channelId,
      items: kept,
      ts: at,
      found: found.length,
      ...(emb === undefined ? {} : { emb }),
    });
    const ids = [...new Set([...kept, ...found].map(({ id }) => id))].slice(0, MAX_KNOWN_IDS);
    // Without them, the next reading costs a little more.
    await db.set(`${KNOWN_IDS}/${key}`, ids.join(',')).catch(() => {});
    return found.filter(video => isRecent(video) && !saved.some(({ id }) => id === video.id))
      .length;
  };

  try {
    const ref = parseChannelUrl(url)!;
    const stored = 'channelId' in ref ? ref.channelId : await db.get(`${path}/channelId`);
    const storedId = isChannelId(stored) ? stored : null;
    const { found, channelId } = await loadFeed(tools, ref, storedId);
    const isQuick = await knowsAll(found);
    if (isQuick) {
      const changes = { ...facts, ts: at, found: found.length };
      const learnt = channelId === storedId ? {} : { channelId };
      for (const [field, value] of Object.entries({ ...changes, ...learnt })) {
        await db.set(`${path}/${field}`, value);
      }
    }
    const fresh = isQuick ? 0 : await save(found, channelId);
    return { found: found.length, fresh, isQuick, channelId };
  } catch (error) {
    const {
      channelId = null,
      items = null,
      ts: lastTs = null,
    } = await readRecord().catch(() => {
      throw new UnreadChannel(messageOf(error));
    });
    const failure = { error: messageOf(error).slice(0, MAX_ERROR), errTs: at };
    await db.set(path, { ...facts, channelId, items, ts: lastTs, ...failure }).catch(cause => {
      throw new LostNote(messageOf(cause));
    });
    throw error;
  }
};

/** Not even the saved videos could be read, so nothing was written over them. */
export class UnreadChannel extends Error {}

/** The failure could not be noted: the database is gone, and the run with it. */
export class LostNote extends Error {}
