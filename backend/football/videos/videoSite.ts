/*
 * Imitates a video site on top of the simulated matches. Text requests get channel pages, feeds
 * and embed details, while interface requests get objects; both draw on the same list of a
 * channel's newest videos, so they agree with each other. The clock and the clips on demand are
 * asked anew for each such list, so new videos appear as time moves on, without any stored state
 * here.
 */
import { createHash } from 'node:crypto';
import type { FeedVideo, ReadText } from '../../../src/providers/youtube';
import { CLUBS } from '../clubs';
import type { Fixture } from '../fixture';
import type { Football } from '../football';
import { CHANNELS, type Channel, channelAddress } from './channels.data';
import { videoId } from './videoIds';
import { findVideo, type ShownVideo, uploadsOf } from './videos';

const FEED_LENGTH = 15;

/** What the season's video site shows. */
export interface VideoSite {
  /**
   * Its pages and feeds as text, under the paths of the real site. It also refuses in the same way, with an error such
   * as "HTTP 404".
   */
  read: ReadText;
  /** Its programming interface, under the addresses of the real site. */
  ask(url: string): Promise<unknown>;
  find(id: string): ShownVideo | null;
}

interface Options {
  football: Football;
  fixtures: readonly Fixture[];
  clock(): number;
  /** Clips that were made on demand, by their id: when each came online. */
  clips(): Readonly<Record<string, number>>;
}

/**
 * Returns never, so it can stand in for a missing value after ?? or in a conditional without
 * widening the type.
 */
const refuse = (status: number): never => {
  throw new Error(`HTTP ${status}`);
};

const ID_LENGTH = 22;
/**
 * Hashed from the handle alone, so it stays the same between runs but changes with the handle. The
 * result has 24 characters, "UC" and 22 of the hash.
 */
const channelId = ({ handle }: Channel): string =>
  `UC${createHash('sha1').update(handle).digest('base64url').slice(0, ID_LENGTH)}`;

/**
 * The ampersand has to go first, or "<" would end up as "&amp;lt;".
 */
const escaped = (text: string): string =>
  text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;');

/**
 * The canonical link is how a reader gets from a handle to the channel's id, which the feeds ask
 * for.
 */
const channelPage = (channel: Channel): string =>
  `<!doctype html><title>${escaped(channel.label)}</title><link rel="canonical" href="https://www.youtube.com/channel/${channelId(channel)}">`;

/** The video that a channel began with, long ago, so that none is empty. */
const welcomeVideo = (channel: Channel): FeedVideo => ({
  id: videoId({ kind: 'club', place: 0, of: CLUBS[0]!.id, part: CHANNELS.indexOf(channel) }),
  title: `Welcome to ${channel.label}`,
  ts: Date.UTC(2020, 0, 1),
});

/**
 * Every video needs a time here: without one the date is invalid and toISOString throws.
 */
const feed = (videos: readonly FeedVideo[]): string => {
  const entries = videos.map(
    ({ id, title, ts }) =>
      `<entry><yt:videoId>${id}</yt:videoId><title>${escaped(title)}</title><published>${new Date(ts!).toISOString()}</published></entry>`,
  );
  return `<?xml version="1.0" encoding="UTF-8"?><feed>${entries.join('')}</feed>`;
};

export const createVideoSite = ({ football, fixtures, clock, clips }: Options): VideoSite => {
  const find = (id: string): ShownVideo | null => findVideo(football, fixtures, id, clock());

  const newestOf = (channel: Channel): FeedVideo[] => {
    // Clips on demand come from the first channel.
    const extra = channel === CHANNELS[0] ? Object.entries(clips()) : [];
    // A clip whose id finds no video stays in the list with an empty title.
    const videos = [
      ...extra.flatMap(([id, ts]) => ({ id, ts, title: find(id)?.title ?? '' })),
      ...uploadsOf(football, fixtures, channel, clock()),
      welcomeVideo(channel),
    ];
    // Sorted before the cut, so the oldest drop out. The welcome video of 2020 goes as soon as 15
    // newer ones exist.
    return videos.sort((a, b) => b.ts! - a.ts!).slice(0, FEED_LENGTH);
  };

  // A channel that is gone is refused with the same 404 as one that was never listed.
  const channelWhere = (fits: (channel: Channel) => boolean): Channel => {
    const channel = CHANNELS.find(fits);
    return channel && !channel.gone ? channel : refuse(404);
  };

  // The id counts only as eleven characters at the very end of the address. A video that isn't
  // found gives 404, one that refuses embedding 401.
  const readEmbed = (address: string | null): string => {
    const id = /[?&]v=([\w-]{11})$/.exec(address ?? '')?.[1] ?? '';
    const video = find(id) ?? refuse(404);
    if (video.refused === 'embedding') refuse(401);
    return JSON.stringify({ type: 'video', version: '1.0', title: video.title });
  };

  return {
    find,
    read: async path => {
      // The base is there only so that a bare path can be parsed; its host is never looked at.
      const { pathname, searchParams } = new URL(path, 'http://video.site');
      if (pathname === '/oembed') return readEmbed(searchParams.get('url'));
      // The playlist of a channel's uploads has the channel's id with "UU" in place of "UC", so
      // both ways of asking lead to one id.
      const asked =
        searchParams.get('channel_id') ?? searchParams.get('playlist_id')?.replace(/^UU/, 'UC');
      const channel = channelWhere(channel =>
        pathname === '/feeds/videos.xml'
          ? channelId(channel) === asked
          : new URL(channelAddress(channel)).pathname === pathname,
      );
      return asked ? feed(newestOf(channel)) : channelPage(channel);
    },
    ask: async url => {
      const { pathname, searchParams } = new URL(url);
      if (pathname.endsWith('/channels')) {
        // An unknown or gone channel gives an empty list here, whereas the playlist request below
        // throws a 404.
        const channel = CHANNELS.find(({ handle }) => handle === searchParams.get('forHandle'));
        return { items: channel && !channel.gone ? [{ id: channelId(channel) }] : [] };
      }
      const asked = searchParams.get('playlistId')?.replace(/^UU/, 'UC');
      // Without a playlist id this compares with undefined, which no channel matches, and ends in
      // the 404 too.
      const channel = channelWhere(channel => channelId(channel) === asked);
      return {
        items: newestOf(channel).map(({ id, title, ts }) => ({
          snippet: { title },
          contentDetails: { videoId: id, videoPublishedAt: new Date(ts!).toISOString() },
        })),
      };
    },
  };
};
