/*
 * Checks how channel videos reach the app, in two ways. Some checks ask the services and the
 * server through the context and judge what comes back; those readers may be absent, so each one
 * is tested before it is called. The others run the feed reader and the channel job on made-up
 * replies, an in-memory database and a clock that is handed in, so the result doesn't depend on
 * what YouTube answers today. For these, refusing() makes a reader that always fails and
 * messageOf() turns a failure into text that can be compared.
 */
import { pageNow } from '../../../core/page/pageClock';
import type { Services } from '../../../core/services';
import { createMemoryAdapter } from '../../../domain/base/memoryAdapter';
import { HOUR_MS, MINUTE_MS } from '../../../domain/base/time';
import { runChannelJob } from '../../../providers/channelJob';
import type { SourceStatus } from '../../../providers/sourceFeeds';
import { altFeedPath, feedText, parseVideoFeed } from '../../../providers/youtube';
import { judgeYoutubeApiState, makeYoutubeApiClient } from '../../../providers/youtubeApi';
import { FOR_OWNER, fail, feature, pass, warn } from '../answers';
import type { CheckAnswer, CheckContext, SystemCheckDef } from '../check';
import { asking } from '../early';
import { minutesAgo } from '../minutesAgo';
import { VIDEO_ID } from '../sampleMatches';
import { postJson } from '../serverReply';

/** The channels are read every hour at the latest. */
const LATE_MS = 4 * HOUR_MS;
/** If more channels than this fail with the same words, it isn't chance. */
const FEW_CHANNELS = 3;
/**
 * The most channels that a failure message lists by name.
 */
const NAMED_FAILURES = 3;
/**
 * In milliseconds: the longest that a remembered answer may take.
 */
const QUICK_MS = 200;

/**
 * Has the form of a channel id, UC and 22 characters, so that altFeedPath can turn it into an
 * uploads list.
 */
const CHANNEL = `UC${'a'.repeat(22)}`;
const FEED = `/feeds/videos.xml?channel_id=${CHANNEL}`;
const NOT_FOUND = 'HTTP 404';
const REFUSED = 'HTTP 429 too many requests';

/** What this build can read about the matches; parts may be missing. */
const readsOf = ({ services }: CheckContext): Partial<Services['matches']> => services.matches;

/**
 * Makes a reader that rejects at each call. The status stands only in the message, so feedText has
 * to tell 404 from 429 by the text.
 */
const refusing = (message: string) => async (): Promise<never> => {
  throw new Error(message);
};

/**
 * Null means that the promise was fulfilled; its value is dropped.
 */
const messageOf = (answer: Promise<unknown>): Promise<string | null> =>
  answer.then(
    () => null,
    error => String((error as Error).message),
  );

/* ---- What the server has read ---- */

const judgeFailures = (failing: readonly SourceStatus[], lastRead: string): CheckAnswer => {
  const reasons = new Set(failing.map(({ error }) => error));
  // Both conditions are needed. Four channels with the same error point to YouTube as a whole;
  // three with the same error are still listed by name. With an empty list the set has size 0, so
  // failing[0] is only read when it exists.
  if (reasons.size === 1 && failing.length > FEW_CHANNELS) {
    return fail(
      `YouTube refused every channel (${failing[0]!.error}), so no new videos arrive. Saved videos stay on screen; last good read ${lastRead}. The hourly job tries again by itself.`,
    );
  }
  const failures = failing.slice(0, NAMED_FAILURES).map(({ label, error }) => `${label}: ${error}`);
  return fail(`No channel could be read. ${failures.join(' · ')}`);
};

const judgeFeeds = async (ctx: CheckContext): Promise<CheckAnswer> => {
  const { fetchSourceFeeds, fetchVideoSources } = readsOf(ctx);
  if (!fetchSourceFeeds) return warn('This build has no video feed reader.');
  // If the build has no fetchVideoSources, the second result is undefined and the default makes it
  // an empty list.
  const [{ status, items }, sources = []] = await Promise.all([
    fetchSourceFeeds({ force: true }),
    fetchVideoSources?.(),
  ]);
  // Has to come before the times are compared, as Math.max of an empty list is -Infinity.
  if (!status.length) {
    return warn(
      `${sources.length} channels are set but none has been read yet (the hourly job runs soon after a change).`,
    );
  }
  const failing = status.filter(({ error }) => error);
  // A channel that answers without an error but with no videos counts as neither working nor
  // failing. Of five channels, with three that have videos, one error and one empty, three work
  // and one fails.
  const working = status.filter(({ error, count }) => !error && count > 0).length;
  // The newest read of any channel. A missing time counts as 0, which is then told as 'never'.
  const lastRead = Math.max(...status.map(({ ts }) => ts ?? 0));
  const now = pageNow();
  const ago = lastRead ? minutesAgo(lastRead, now) : 'never';
  if (!working) return judgeFailures(failing, ago);
  // Comes after the test for no working channel, so a total failure is never softened to a
  // warning. Single failing channels are named only if the last read is recent enough.
  if (now - lastRead > LATE_MS) {
    return warn(
      `${working} channels, ${items.length} videos, but the last read was ${ago} (should be hourly).`,
    );
  }
  return failing.length
    ? warn(
        `${working} channels work (${items.length} videos). Not working: ${failing.map(({ label }) => label).join(', ')}`,
      )
    : pass(`${working} channels read, ${items.length} videos, last ${ago}`);
};

const judgeKey = async (ctx: CheckContext): Promise<CheckAnswer> => {
  const { fetchYtApiState } = readsOf(ctx);
  if (!fetchYtApiState) return warn('This build cannot read the YouTube API record.');
  const now = pageNow();
  // The judge hands over an age, while minutesAgo wants a moment, so the age is turned back into
  // one: now - age.
  return judgeYoutubeApiState(await fetchYtApiState(), now, age => minutesAgo(now - age, now));
};

const judgeMemory = async (ctx: CheckContext): Promise<CheckAnswer> => {
  const { fetchSourceFeeds } = readsOf(ctx);
  if (!fetchSourceFeeds) return warn('Not available in this build.');
  // Fills the memory if it is still empty, so only the second call is timed.
  const first = await fetchSourceFeeds();
  const start = performance.now();
  const second = await fetchSourceFeeds();
  const ms = Math.round(performance.now() - start);
  // Compares the object itself and not its contents: a second download of the very same videos is
  // a new object and fails, however quick it was.
  return second === first && ms <= QUICK_MS
    ? pass(`second read answered from memory in ${ms} ms`)
    : fail(
        `the second read took ${ms} ms and was not the remembered copy, so every screen downloads the list again.`,
      );
};

/* ---- The ways round a failing feed ---- */

const API_REPLY = {
  items: [
    {
      snippet: {
        title: 'Goal & more',
        publishedAt: '2026-11-15T07:00:00Z',
        resourceId: { videoId: VIDEO_ID },
      },
      contentDetails: { videoId: VIDEO_ID, videoPublishedAt: '2026-11-15T07:00:00Z' },
    },
  ],
};

const proveApi = async (): Promise<CheckAnswer> => {
  const fetchJson = async () => API_REPLY;
  const api = makeYoutubeApiClient({ key: 'sample', fetchJson });
  const withoutKey = makeYoutubeApiClient({ key: '', fetchJson });
  // Each feed route gets a 404 here, which leaves the API as the only source of videos. Its reply
  // has to come back as feed text, because the next step parses it like any other feed.
  const feed = await feedText(refusing(NOT_FOUND), FEED, CHANNEL, api).catch(() => '');
  const videos = parseVideoFeed(feed);
  // Noted after the API has done its work, so the 429 below can be shown to add no call.
  const calls = api?.calls;
  const isRefused = (await messageOf(feedText(refusing(REFUSED), '/x', CHANNEL, api))) !== null;
  // Two things must hold: the refusal reaches the caller, and the API was not asked again.
  const hasStopped = isRefused && api?.calls === calls;
  const [video] = videos;
  // The sample title has an '&' in it, which must come through the feed text and the parser
  // unchanged.
  const isFound =
    videos.length === 1 &&
    video?.id === VIDEO_ID &&
    video.title === API_REPLY.items[0]!.snippet.title;
  return isFound && withoutKey === null && hasStopped
    ? pass(
        'after both feed routes answer 404 the API supplies the videos; with no key there is no API route; 429 never uses it',
      )
    : fail(
        `unexpected: got=${JSON.stringify(videos)} noKey=${withoutKey} stoppedOn429=${hasStopped}`,
      );
};

const proveUploadsList = async (): Promise<CheckAnswer> => {
  const paths: string[] = [];
  // Fails only for the address with channel_id, so the second route gets an answer. An error would
  // become text through String, which fails the comparison below without stopping the check.
  const text = await feedText(
    async path => {
      paths.push(path);
      if (path.includes('channel_id')) throw new Error(NOT_FOUND);
      return '<feed/>';
    },
    FEED,
    CHANNEL,
  ).catch(String);
  // Counts the requests after a 429. It must stay at one, since a second try would only add to the
  // too many requests.
  let refusals = 0;
  await messageOf(
    feedText(
      async () => {
        refusals += 1;
        throw new Error(REFUSED);
      },
      '/x',
      CHANNEL,
    ),
  );
  const last = await messageOf(feedText(refusing(NOT_FOUND), '/y', CHANNEL));
  const uploads = altFeedPath(CHANNEL);
  // Exactly two requests, the second one for the uploads list. That list has the channel's id with
  // UU in place of UC, and a name that is no channel id must give null.
  const isRetried =
    text === '<feed/>' &&
    paths.length === 2 &&
    paths[1] === uploads &&
    uploads === `/feeds/videos.xml?playlist_id=UU${'a'.repeat(22)}` &&
    altFeedPath('nope') === null;
  return isRetried && refusals === 1 && last === NOT_FOUND
    ? pass(
        '404 -> second route (uploads list) used; 429 -> no retry; both failing -> the first error is reported',
      )
    : fail(`fallback behaves wrongly: ${JSON.stringify({ paths, refusals, last })}`);
};

/* ---- The job that reads the channels ---- */

const START = Date.parse('2026-11-21T18:00:00Z');
const ROUND_MS = 20 * MINUTE_MS;
/**
 * Where the job keeps what it knows about this channel; the saved videos are under /items.
 */
const RECORD = `cache_v2/videos/_src/${CHANNEL}`;
/**
 * The number that has to move when a new video is saved, and only then.
 */
const STAMP = 'cache_v2/meta/vidver';

/**
 * Writes a feed with the newest video first: place 0 was published one hour before START, place 1
 * two hours before. Title and time depend on the place and not on the id.
 */
const feedOf = (ids: readonly string[]): string => {
  const entries = ids.map((id, place) => {
    const published = new Date(START - (place + 1) * HOUR_MS).toISOString();
    return `<entry><yt:videoId>${id}</yt:videoId><title>HIGHLIGHTS | Alpha ${place}-0 Beta</title><published>${published}</published></entry>`;
  });
  return `<feed>${entries.join('')}</feed>`;
};

/**
 * Runs the job three times on one database: a first video, then nothing new, then a second video.
 * The runs must stay in this order, as each one is judged by what the one before it saved.
 */
const proveFreshness = async (): Promise<CheckAnswer> => {
  const url = `https://www.youtube.com/channel/${CHANNEL}`;
  const db = createMemoryAdapter({
    app_data: { branding: { videosources: [{ url, label: 'One' }] } },
  });
  // Does one run at the given time and reads the stamp after the job is done, so both belong to
  // the same run.
  const runAt = async (now: number, ids: readonly string[]) => {
    const summary = await runChannelJob({ fetchText: async () => feedOf(ids), db, now: () => now });
    return { ...summary, stamp: await db.get(STAMP) };
  };
  const first = await runAt(START, ['aaaaaaaaaa1']);
  // Marks the end of the first run's reads, so that the slice below holds only later ones.
  const before = db.reads.length;
  const second = await runAt(START + ROUND_MS, ['aaaaaaaaaa1']);
  // Worked out before the third run, whose own reads would otherwise be counted too. The read of
  // the stamp in runAt is another path and doesn't matter here.
  const isRead = db.reads.slice(before).includes(RECORD);
  const hasMoved = second.stamp !== first.stamp;
  // The known video now stands second, so feedOf gives it another title and an earlier time. Only
  // its id is the same, and still just one video may count as new.
  const third = await runAt(START + 2 * ROUND_MS, ['aaaaaaaaaa2', 'aaaaaaaaaa1']);
  const saved = await db.get(`${RECORD}/items`);
  // Anything that is not a list counts as no videos, so the check fails with a count of 0 and
  // doesn't throw.
  const count = Array.isArray(saved) ? saved.length : 0;

  // A stamp equal to the time of the run shows that this run set it. The third run must likewise
  // leave START plus 40 minutes.
  const isAnnounced = first.fresh === 1 && first.stamp === START;
  // A run counts as cheap only if the channel was handled the quick way, its record was not read
  // and the stamp stayed where it was.
  const isCheap = second.quick >= 1 && !isRead && !hasMoved;
  const isNoticed = third.fresh === 1 && third.stamp === START + 2 * ROUND_MS && count === 2;
  return isAnnounced && isCheap && isNoticed
    ? pass(
        "a channel with nothing new is not re-read or re-saved and phones are not told; a new video is saved and the 'new video' number moves, so open Recap screens refresh by themselves",
      )
    : fail(
        `first run announced ${first.fresh}, nothing-new run quick ${second.quick} / read the saved list ${isRead} / number moved ${hasMoved}, new-video run announced ${third.fresh}, stored ${count} videos`,
      );
};

const askAsStranger = async ({ fetch }: CheckContext): Promise<CheckAnswer> => {
  const { status } = await fetch('/api/fetch-videos', postJson({}));
  // Only a clear refusal passes. A 404 or a 500 fails just as a 200 does, because neither shows
  // that the sign-in was asked for.
  return status === 401 || status === 403
    ? pass(`a stranger is refused (HTTP ${status})`)
    : fail(
        `Without a sign-in the endpoint answered HTTP ${status} (must be 401/403).`,
        'The fetch endpoint answered a stranger. Tell me at once; nothing was fetched by this check.',
      );
};

export default [
  feature({
    id: 'videoFeeds',
    label: 'Video channels are being read (Recap, highlights, player and club videos)',
    fix: 'Open Control room > App controls > Video channels: a channel with a warning has a wrong name (remove it or paste the right link). If none was read, the hourly job has not run: open API health and check the jobs line.',
    ...asking(judgeFeeds),
  }),
  feature({
    id: 'videoApiKey',
    label: 'The YouTube API key works (backup route for channel videos)',
    fix: 'Add or fix YOUTUBE_API_KEY in Vercel (Settings > Environment Variables), restrict the key to YouTube Data API v3, enable that API in the Google project, then redeploy. The channel job tests the key about every 6 hours (cache_v2/meta/ytapi).',
    ...asking(judgeKey),
  }),
  feature({
    id: 'videoApiFallback',
    label:
      'When YouTube refuses the channel feeds, the official YouTube API (if a key is set) supplies the videos instead',
    fix: 'Pure code check. If it fails, src/providers/youtube feedText or src/providers/youtubeApi was changed. To switch the backup route ON, add the free YOUTUBE_API_KEY in Vercel (Settings > Environment Variables).',
    run: proveApi,
  }),
  feature({
    id: 'videoFeedFallback',
    label:
      "A YouTube channel feed that answers 404 is retried through the channel's uploads list (never on 429)",
    fix: 'Pure code check. If it fails, the channel reader in src/providers/youtube was changed: restore feedText/altFeedPath.',
    run: proveUploadsList,
  }),
  feature({
    id: 'feedCache',
    label: 'The channel video list is remembered (read once, not on every screen)',
    run: judgeMemory,
  }),
  feature({
    id: 'recapFresh',
    label:
      'Recap: the channel job is cheap when a channel has nothing new, and tells phones the moment a new video is saved (so the Recap updates by itself)',
    run: proveFreshness,
  }),
  feature({
    id: 'fetchVideosGuard',
    ...FOR_OWNER,
    label: 'Fetch videos now: the server refuses anyone who is not the signed-in admin (admin)',
    ...asking(askAsStranger),
  }),
] satisfies SystemCheckDef[];
