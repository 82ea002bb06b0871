/*
 * Turns stored channel records into one flat list of videos and one status row per channel.
 * readSourceFeedsNode drops excluded channels and entries that aren't records, then readChannel
 * filters and completes the videos of those left. Thumbnails and links are built from the video
 * id, so the id check has to come first.
 */
import { isRecord } from '../domain/base/isRecord';
import { toList } from '../domain/base/toList';
import { isOtherSport } from '../domain/clubs/names/otherSports';
import { isVideoId, videoThumb, videoWatchUrl } from './videoSite';
import { isExcludedChannel } from './videoSources';

export interface SourceVideo {
  id: string;
  title: string;
  ts: number | null;
  thumb: string;
  url: string;
  channel: string;
  lang: string | null;
  /** False when the channel forbids playing its videos elsewhere. */
  emb?: false;
}

export interface SourceStatus {
  key: string;
  label: string;
  count: number;
  ts: number | null;
  error: string | null;
}

/** The videos of all channels, and how each channel was last read. */
export interface SourceFeeds {
  items: SourceVideo[];
  status: SourceStatus[];
}

/**
 * A time of 0 counts as unknown, like an absent one.
 */
const timeOrNull = (value: unknown): number | null =>
  typeof value === 'number' && value ? value : null;

/**
 * The count covers the videos that pass the filter, not those stored. Without a label the status
 * row shows the key, while the videos keep an empty channel name.
 */
const readChannel = (key: string, channel: Record<string, unknown>): SourceFeeds => {
  const label = String(channel.label ?? '');
  const items = toList(channel.items).flatMap((item): SourceVideo[] => {
    if (!isRecord(item) || !isVideoId(item.id)) return [];
    const { id, title } = item;
    if (typeof title !== 'string' || !title || isOtherSport(title)) return [];
    return [
      {
        id,
        title,
        ts: timeOrNull(item.ts),
        thumb: videoThumb(id),
        url: videoWatchUrl(id),
        channel: label,
        lang: /^[a-z]{2,3}$/.test(String(channel.lang)) ? String(channel.lang) : null,
        ...(channel.emb === false ? { emb: false } : {}),
      },
    ];
  });
  const error = channel.error ? String(channel.error) : null;
  return {
    items,
    status: [{ key, label: label || key, count: items.length, ts: timeOrNull(channel.ts), error }],
  };
};

/** The server's channel records as the pages use them. */
export const readSourceFeedsNode = (node: unknown): SourceFeeds => {
  // Label and key are both tested, so an excluded channel stays out even under another label.
  const channels = Object.entries(isRecord(node) ? node : {}).flatMap(([key, channel]) =>
    isRecord(channel) && !isExcludedChannel(channel.label) && !isExcludedChannel(key)
      ? [readChannel(key, channel)]
      : [],
  );
  return {
    items: channels.flatMap(channel => channel.items),
    status: channels.flatMap(channel => channel.status),
  };
};
