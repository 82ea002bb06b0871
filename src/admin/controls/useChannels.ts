import { pageNow } from '../../core/page/pageClock';
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { videoCoverage } from '../../providers/videoCoverage';
import {
  channelKey,
  DEFAULT_VIDEO_SOURCES,
  isExcludedChannel,
  normalizeChannelUrl,
  type VideoSource,
} from '../../providers/youtube';
import type { Say } from '../ui/useAnswer';

type Football = Pick<
  Services['matches'],
  'fetchVideoSources' | 'changeVideoSources' | 'fetchSourceFeeds'
>;

export interface NewChannel {
  /** A link, an @name or an id. */
  channel: string;
  label: string;
  lang: string;
}

const NOT_SAVED = 'Could not save. Sign in securely (Settings) and try again.';
const NOT_A_CHANNEL = 'Paste a YouTube channel link, an @name, or a channel id (UC…).';

const isSameChannel =
  (url: string) =>
  (other: VideoSource): boolean =>
    channelKey(other.url) === channelKey(url);

/** Why a channel didn't make it into the list. */
const whyLeftOut = (list: readonly VideoSource[], url: string, label: string): string => {
  if (list.some(isSameChannel(url))) return 'This channel is in the list already.';
  if (isExcludedChannel(url) || isExcludedChannel(label)) {
    return 'This channel shows no matches, so it is left out.';
  }
  return 'The list is full. Remove a channel first.';
};

/** The channels that the server reads, and how well they cover the clubs that people follow. */
export const useChannels = (football: Football, say: Say) => {
  const stored = useLoaded<readonly VideoSource[]>(football.fetchVideoSources, []);
  const feeds = useLoaded(async () => {
    const { status, items } = await football.fetchSourceFeeds({ force: true });
    return { status, coverage: videoCoverage(items, undefined, { now: pageNow() }) };
  }, []);

  /** Returns the list as it is stored afterwards, or null if nothing was stored. */
  const save = async (
    change: (list: readonly VideoSource[]) => readonly object[],
  ): Promise<readonly VideoSource[] | null> => {
    say('');
    try {
      const list = await football.changeVideoSources(change);
      stored.set(list);
      return list;
    } catch (error) {
      say(NOT_SAVED, 'bad', error);
      return null;
    }
  };

  return {
    list: stored.value,
    status: feeds.value?.status ?? [],
    coverage: feeds.value?.coverage,
    hasFailed: Boolean(stored.error || feeds.error),
    retry: () => {
      if (stored.error) stored.reload();
      if (feeds.error) feeds.reload();
    },

    /** Returns whether it is in the list now. */
    add: async ({ channel, label, lang }: NewChannel): Promise<boolean> => {
      const url = normalizeChannelUrl(channel);
      if (!url) {
        say(NOT_A_CHANNEL, 'bad');
        return false;
      }
      let before: readonly VideoSource[] = [];
      const list = await save(now => {
        before = now;
        return [...now, { url, label, lang }];
      });
      if (!list) return false;
      const isNew = list.length > before.length;
      if (isNew) say('Added. Its videos appear within the hour.');
      else say(whyLeftOut(before, url, label), 'bad');
      return isNew;
    },

    remove: async (url: string): Promise<void> => {
      let isLast = false;
      const list = await save(now => {
        const others = now.filter(source => source.url !== url);
        isLast = !others.length;
        return others;
      });
      if (!list) return;
      say(isLast ? 'Removed. That was the last one, so the starting list is back.' : 'Removed.');
    },

    reset: async (): Promise<void> => {
      if (await save(() => DEFAULT_VIDEO_SOURCES)) say('Back to the starting list.');
    },
  };
};
