import { useRef, useState } from 'preact/hooks';
import { pageNow } from '../../core/page/pageClock';
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { videoCoverage } from '../../providers/videoCoverage';
import {
  channelKey,
  cleanVideoSources,
  DEFAULT_VIDEO_SOURCES,
  isExcludedChannel,
  normalizeChannelUrl,
  type VideoSource,
} from '../../providers/youtube';
import { createTurns } from '../ui/createTurns';
import type { Say } from '../ui/useAnswer';
import { useArrivals } from '../ui/useArrivals';

type Football = Pick<
  Services['matches'],
  'fetchVideoSources' | 'saveVideoSources' | 'fetchSourceFeeds'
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

/** Why a channel is not in the list that it was added to. */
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
  const list = stored.value;
  const latest = useRef(list);
  latest.current = list;
  useArrivals(stored, football.fetchVideoSources);
  const [takeTurn] = useState(createTurns);
  /** Each change is made to the list that the one before has left. */
  const inTurn = (change: () => Promise<boolean>): Promise<boolean> => takeTurn('list', change);

  /** Answers whether it was stored. */
  const save = async (next: readonly VideoSource[], done: string): Promise<boolean> => {
    say('');
    try {
      await football.saveVideoSources(next);
    } catch (error) {
      say(NOT_SAVED, 'bad', error);
      return false;
    }
    const clean = cleanVideoSources(next);
    // Without a list of its own, the app reads the starting one.
    latest.current = clean.length ? clean : DEFAULT_VIDEO_SOURCES;
    stored.set(latest.current);
    say(done);
    return true;
  };

  return {
    list,
    status: feeds.value?.status ?? [],
    coverage: feeds.value?.coverage,
    hasFailed: Boolean(stored.error || feeds.error),
    retry: () => {
      if (stored.error) stored.reload();
      if (feeds.error) feeds.reload();
    },

    /** Answers whether it is in the list now. */
    add: ({ channel, label, lang }: NewChannel): Promise<boolean> =>
      inTurn(async () => {
        const url = normalizeChannelUrl(channel);
        const now = latest.current;
        if (!url || !now) {
          say(NOT_A_CHANNEL, 'bad');
          return false;
        }
        const next = cleanVideoSources([...now, { url, label, lang }]);
        if (next.length === now.length) {
          say(whyLeftOut(now, url, label), 'bad');
          return false;
        }
        return save(next, 'Added. Its videos appear within the hour.');
      }),

    remove: (url: string): Promise<boolean> =>
      inTurn(() => {
        const next = latest.current?.filter(source => source.url !== url) ?? [];
        return save(
          next,
          next.length
            ? 'Removed.'
            : 'Removed. That was the last one, so the starting list is back.',
        );
      }),

    reset: (): Promise<boolean> =>
      inTurn(() => save(DEFAULT_VIDEO_SOURCES, 'Back to the starting list.')),
  };
};
