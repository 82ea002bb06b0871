import type { DbAdapter, Stop } from '../../domain/base/dbAdapter';
import { isRecord } from '../../domain/base/isRecord';
import { HOUR_MS, isYounger, MINUTE_MS } from '../../domain/base/time';
import {
  cleanVideoSources,
  DEFAULT_VIDEO_SOURCES,
  readSourceFeedsNode,
  type SourceFeeds,
  type VideoSource,
} from '../../providers/youtube';
import { createFeedMemory, type FeedsRecord } from './feedMemory';

/** A number that the server raises whenever a channel has something new. */
export const VIDEO_STAMP_PATH = 'cache_v2/meta/vidver';
export const VIDEO_RUN_PATH = 'cache_v2/meta/videosrc';
const FEEDS_PATH = 'cache_v2/videos/_src';
const SOURCES_PATH = 'app_data/branding/videosources';

const CHECK_MS = 10 * MINUTE_MS;
const FULL_READ_MS = HOUR_MS;
const MAX_ROUNDS = 3;

/** The server's last visit to the channels. */
export interface VideoRun {
  ts: number;
  ok: number;
  failed: number;
  total: number;
  hot: boolean;
}

const numberOr0 = (value: unknown): number =>
  typeof value === 'number' && Number.isFinite(value) ? value : 0;

const readRun = (value: unknown): VideoRun | null =>
  isRecord(value) && numberOr0(value.ts)
    ? {
        ts: numberOr0(value.ts),
        ok: numberOr0(value.ok),
        failed: numberOr0(value.failed),
        total: numberOr0(value.total),
        hot: Boolean(value.hot),
      }
    : null;

/** If no list is stored, the app uses the starting one. */
const readSources = (stored: unknown): VideoSource[] =>
  stored === null ? [...DEFAULT_VIDEO_SOURCES] : cleanVideoSources(stored);

/** The channels and their videos, as a part of the matches service. */
export const createChannelFeeds = (
  db: Pick<DbAdapter, 'get' | 'set' | 'transact' | 'subscribe'>,
  { memory = createFeedMemory(), now = Date.now } = {},
) => {
  const { held } = memory;
  let reading: Promise<SourceFeeds> | null = null;

  const keep = (next: FeedsRecord): SourceFeeds => {
    memory.keep(next);
    return next.v;
  };

  const readVideoStamp = (): Promise<number> => db.get(VIDEO_STAMP_PATH).then(numberOr0, () => 0);

  const readSourceFeeds = async ({ fresh = false } = {}): Promise<SourceFeeds> =>
    readSourceFeedsNode(await db.get(FEEDS_PATH, fresh ? { fresh } : undefined));

  const refreshFeeds = async (force: boolean): Promise<SourceFeeds> => {
    const last = held();
    const isDue = force || !last || !isYounger(last.r ?? last.t, FULL_READ_MS, now());
    // What is read anyway is asked for at once. The stamp is requested first, so it is never the newer one.
    const [stamp, read] = await Promise.all([
      readVideoStamp(),
      isDue ? readSourceFeeds({ fresh: true }) : null,
    ]);
    if (!read && last && stamp !== 0 && stamp === last.stamp) return keep({ ...last, t: now() });
    // A changed stamp means that every older copy lacks something, even the read cache's.
    const v = read ?? (await readSourceFeeds({ fresh: true }));
    return keep({ t: now(), r: now(), v, stamp });
  };

  const fetchSourceFeeds = ({ force = false } = {}): Promise<SourceFeeds> => {
    const last = held();
    if (!force && last && isYounger(last.t, CHECK_MS, now())) return Promise.resolve(last.v);
    if (!force && reading) return reading;
    const mine = refreshFeeds(force).finally(() => {
      if (reading === mine) reading = null;
    });
    reading = mine;
    return mine;
  };

  const watchSourceFeeds = (onFeeds: (feeds: SourceFeeds) => void): Stop => {
    let latest = 0;
    let isStopped = false;
    let isRefreshing = false;

    const isBehind = (): boolean => latest !== 0 && latest !== held()?.stamp;

    const refresh = async (): Promise<void> => {
      if (isRefreshing) return;
      isRefreshing = true;
      try {
        for (let round = 0; round < MAX_ROUNDS; round++) {
          await reading?.catch(() => null);
          if (isStopped || !isBehind()) break;
          const feeds = await fetchSourceFeeds({ force: true });
          if (!isStopped) onFeeds(feeds);
          if ((held()?.stamp || latest) >= latest) break;
        }
      } catch {
        // The next stamp tries again.
      } finally {
        isRefreshing = false;
      }
    };

    const stop = db.subscribe(
      VIDEO_STAMP_PATH,
      stamp => {
        latest = Math.max(latest, numberOr0(stamp));
        if (latest) void refresh();
      },
      () => {},
    );
    return () => {
      isStopped = true;
      stop();
    };
  };

  return {
    readVideoStamp,
    readSourceFeeds,
    fetchSourceFeeds,
    watchSourceFeeds,

    /** What the device already knows, at once and without a read. */
    peekSourceFeeds: (): SourceFeeds | null => held()?.v ?? null,

    subscribeVideoRun: (onRun: (run: VideoRun | null) => void): Stop =>
      db.subscribe(
        VIDEO_RUN_PATH,
        value => onRun(readRun(value)),
        () => onRun(null),
      ),

    fetchVideoSources: async (): Promise<VideoSource[]> => readSources(await db.get(SOURCES_PATH)),

    saveVideoSources: (list: unknown): Promise<void> =>
      db.set(SOURCES_PATH, cleanVideoSources(list)),

    /** Makes the new list from the one that is stored now, and returns it as it was stored. */
    changeVideoSources: async (
      change: (list: readonly VideoSource[]) => readonly object[],
    ): Promise<VideoSource[]> => {
      const { value } = await db.transact(SOURCES_PATH, stored =>
        cleanVideoSources(change(readSources(stored))),
      );
      return readSources(value);
    },
  };
};
