import type { DbAdapter } from '../domain/base/dbAdapter';
import { isRecord } from '../domain/base/isRecord';
import { HOUR_MS } from '../domain/base/time';
import {
  CHANNELS_PATH,
  type ChannelTools,
  type KnownChannel,
  LostNote,
  readChannel,
  UnreadChannel,
} from './readChannel';
import {
  channelKey,
  effectiveVideoSources,
  parseChannelUrl,
  parseVideoFeed,
  type ReadText,
  type VideoSource,
} from './youtube';
import type { YoutubeApiClient, YoutubeApiTest } from './youtubeApi';

const SOURCES = 'app_data/branding/videosources';
const RUN = 'cache_v2/meta/videosrc';
const API_TEST = 'cache_v2/meta/ytapi';
/** Open pages read the channels' videos again when this number moves. */
const STAMP = 'cache_v2/meta/vidver';

const STAMPS_AT_ONCE = 12;
/** This many failures before the first success mean that the site refuses everybody. */
const OUTAGE_FAILURES = 5;
const REFUSED = /429|too many/i;
const TEST_EVERY_MS = 6 * HOUR_MS;
const TEST_LENGTH = 12;
const MAX_RUN_ERROR = 100;
const MAX_TEST_ERROR = 80;

export interface ChannelJobOptions
  extends Partial<Pick<ChannelTools, 'keepDays' | 'keep' | 'probe'>> {
  /** Reads a path of the video site. Its error names the answer's status, as in "HTTP 404". */
  fetchText: ReadText;
  db: Pick<DbAdapter, 'get' | 'set'>;
  now?(): Date | number;
  /** No further channel is begun after this long. */
  budgetMs?: number;
  /** Most channels in one run. */
  batch?: number;
  api?: YoutubeApiClient | null;
  /** Matches are on, so the channels are read often. */
  hot?: boolean;
}

export interface ChannelJobSummary {
  mode: 'videosources';
  /** Pages and feeds that were asked for. */
  calls: number;
  channels: number;
  /** Football videos in the feeds, and those that are new. */
  videos: number;
  fresh: number;
  /** Channels with nothing new. */
  quick: number;
  failed: string[];
  errors: string[];
  /** Channels that were not read for want of time. */
  skipped?: number;
  outage?: true;
}

type Db = ChannelJobOptions['db'];

const numberOr0 = (value: unknown): number =>
  typeof value === 'number' && Number.isFinite(value) ? value : 0;

const messageOf = (error: unknown): string =>
  error instanceof Error ? error.message : String(error);

const stampsOf = async (db: Db, source: VideoSource): Promise<KnownChannel[]> => {
  const key = channelKey(source.url);
  if (!key) return [];
  const reads = ['ts', 'errTs'].map(field => db.get(`${CHANNELS_PATH}/${key}/${field}`));
  const [ts, errTs] = await Promise.all(reads).catch(() => []);
  return [{ source, key, ts: numberOr0(ts), errTs: numberOr0(errTs) }];
};

/** The channels in the order of their last visit, beginning with those never read. */
const byLastVisit = async (db: Db, sources: readonly VideoSource[]): Promise<KnownChannel[]> => {
  const known: KnownChannel[] = [];
  for (let from = 0; from < sources.length; from += STAMPS_AT_ONCE) {
    const some = sources.slice(from, from + STAMPS_AT_ONCE);
    known.push(...(await Promise.all(some.map(source => stampsOf(db, source)))).flat());
  }
  const visited = ({ ts, errTs }: KnownChannel): number => Math.max(ts, errTs);
  return known.sort((a, b) => visited(a) - visited(b));
};

/** Tries the programming interface now and then, so that it is known to work when it is needed. */
const testApi = async (
  db: Db,
  api: YoutubeApiClient,
  channelId: string | null,
  at: number,
): Promise<void> => {
  const last = numberOr0(await db.get(`${API_TEST}/ts`));
  if (!channelId || at - last < TEST_EVERY_MS) return;
  const test = await api.feed(channelId).then(
    (feed): YoutubeApiTest => {
      const count = parseVideoFeed(feed, TEST_LENGTH).length;
      const err = count ? null : 'the API answered with no videos';
      return { ts: at, ok: count > 0, count, err };
    },
    (error): YoutubeApiTest => {
      const err = (api.lastError ?? messageOf(error)).slice(0, MAX_TEST_ERROR);
      return { ts: at, ok: false, count: 0, err };
    },
  );
  await db.set(API_TEST, test);
};

const firstChannelId = (sources: readonly VideoSource[]): string | null => {
  for (const { url } of sources) {
    const ref = parseChannelUrl(url);
    if (ref && 'channelId' in ref) return ref.channelId;
  }
  return null;
};

/** Keeps the newest football videos of every channel, and tells open pages when there are more. */
export const runChannelJob = async ({
  fetchText,
  db,
  now = Date.now,
  keepDays = 10,
  keep = 80,
  probe,
  budgetMs = 45_000,
  batch = Number.POSITIVE_INFINITY,
  api = null,
  hot = false,
}: ChannelJobOptions): Promise<ChannelJobSummary> => {
  const at = Number(now());
  const summary: ChannelJobSummary = {
    mode: 'videosources',
    calls: 0,
    channels: 0,
    videos: 0,
    fresh: 0,
    quick: 0,
    failed: [],
    errors: [],
  };
  const count = (): void => {
    summary.calls += 1;
  };
  const tools: ChannelTools = { fetchText, db, at, keepDays, keep, probe, api, count };
  let channelId: string | null = null;

  const note = (label: string, error: unknown): void => {
    summary.failed.push(label);
    summary.errors.push(`${label}: ${messageOf(error)}`);
    if (error instanceof UnreadChannel) {
      summary.errors.push(`${label}: saved videos could not be read, nothing written`);
    }
  };

  const readAll = async (channels: readonly KnownChannel[]): Promise<void> => {
    const startedAt = Date.now();
    for (const [place, channel] of channels.entries()) {
      if (Date.now() - startedAt > budgetMs) {
        summary.skipped = (summary.skipped ?? 0) + channels.length - place;
        return;
      }
      try {
        const news = await readChannel(tools, channel);
        summary.channels += 1;
        summary.videos += news.found;
        summary.fresh += news.fresh;
        summary.quick += Number(news.isQuick);
        channelId = news.channelId ?? channelId;
      } catch (error) {
        if (error instanceof LostNote) throw error;
        note(channel.source.label, error);
        // Whoever goes on asking is shut out for longer.
        if (REFUSED.test(messageOf(error))) return;
        if (!summary.channels && summary.failed.length >= OUTAGE_FAILURES) {
          summary.outage = true;
          return;
        }
      }
    }
  };

  const storeRun = async (total: number, planned: number): Promise<void> => {
    const { channels, failed, errors, quick, fresh, outage = false } = summary;
    const before = await db.get(RUN);
    await db.set(RUN, {
      ts: at,
      ok: channels,
      failed: failed.length,
      total,
      batch: planned,
      hot,
      quick,
      fresh,
      api: api !== null,
      viaApi: api?.calls ?? 0,
      apiErr: api?.lastError ?? null,
      outage: outage || (!channels && failed.length > 0),
      lastOk: channels ? at : isRecord(before) ? (before.lastOk ?? null) : null,
      err: errors[0]?.slice(0, MAX_RUN_ERROR) ?? null,
    });
  };

  const sources = effectiveVideoSources(await db.get(SOURCES));
  const wasCutOff = await db.get(RUN).then(
    run => isRecord(run) && numberOr0(run.startedAt) > numberOr0(run.ts),
    () => true,
  );
  // Nobody misses for long what can't be written from here on: the next run makes up for it.
  const ignore = (): void => {};
  await db.set(`${RUN}/startedAt`, at).catch(ignore);
  const channels = await byLastVisit(db, sources);
  const planned = channels.slice(0, batch);
  if (planned.length < channels.length) summary.skipped = channels.length - planned.length;
  await readAll(planned);
  if (summary.fresh || wasCutOff) {
    const moveStamp = (): Promise<void> => db.set(STAMP, at);
    await moveStamp().catch(moveStamp).catch(ignore);
  }
  await storeRun(sources.length, planned.length).catch(ignore);
  if (api) await testApi(db, api, channelId ?? firstChannelId(sources), at).catch(ignore);
  return summary;
};
