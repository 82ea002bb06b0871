/*
 * Exercises the channel and video helpers that the youtube module exports, from a typed address to
 * the records that pages show. The tests follow that path: addresses are normalised and turned
 * into keys, lists are cleaned, feeds are fetched with their fallbacks, then parsed and merged.
 * Network access is replaced by plain functions, so the order of requests can be checked as well
 * as the result.
 */
import { describe, expect, test } from 'vitest';
import {
  altFeedPath,
  channelFeedPath,
  channelIdFromPage,
  channelKey,
  cleanVideoSources,
  DEFAULT_VIDEO_SOURCES,
  effectiveVideoSources,
  feedText,
  fetchChannelFeed,
  mergeVideos,
  normalizeChannelUrl,
  parseChannelUrl,
  parseVideoFeed,
  readSourceFeedsNode,
  type VideoApi,
} from './youtube';

/**
 * A channel id is UC and 22 more characters; the uploads path below reuses the same 22.
 */
const ID = `UC${'a'.repeat(22)}`;
const SITE = 'https://www.youtube.com/';

// Accepted spellings end in one address on the www host, without tab, query or fragment. Null
// marks what isn't a channel: video and playlist pages, a lookalike host, an address without a
// scheme.
test.each([
  [ID, `${SITE}channel/${ID}`],
  [`http://m.youtube.com/channel/${ID}/videos?view=0#top`, `${SITE}channel/${ID}`],
  [' @beIN.sports ', `${SITE}@beIN.sports`],
  ['https://youtube.com/@x/videos', `${SITE}@x`],
  ['https://youtube.com/user/uefa/about', `${SITE}user/uefa`],
  ['https://youtube.com/c/Goals', `${SITE}c/Goals`],
  ['https://youtube.com/LaLiga', `${SITE}LaLiga`],
  ['@x', null], // too short for a bare handle
  [`https://youtube.com/Channel/${ID}`, null],
  ['https://youtube.com/watch?v=abcdefghijk', null],
  ['https://youtube.com/playlist?list=PL1', null],
  ['https://youtube.com/', null],
  ['https://youtube.com.evil.example/@x', null],
  ['youtube.com/@name', null],
  [null, null],
])('%s is the channel %s', (input, address) => {
  expect(normalizeChannelUrl(input)).toBe(address);
});

test('a channel is named by its id, its old user name or its page', () => {
  // The mobile host is refused here, although normalizeChannelUrl accepts it in the table above,
  // so addresses need normalising before they are parsed.
  expect(parseChannelUrl('https://m.youtube.com/@x')).toBeNull();
  expect(parseChannelUrl(`${SITE}user/uefa`)).toEqual({ user: 'uefa' });
  // A channel id is its own key. Other keys carry a prefix, and both the dot and the @ become an
  // underscore.
  expect(
    [`${SITE}channel/${ID}`, `${SITE}user/ue.fa`, `${SITE}@LaLiga`, 'x'].map(channelKey),
  ).toEqual([ID, 'user-ue_fa', 'page-_LaLiga', null]);
  expect(channelFeedPath({ user: 'a b' })).toBe('/feeds/videos.xml?user=a%20b');
  // A page reference has no feed path, so such a channel needs its id looked up first.
  expect(channelFeedPath({ page: '/@x' })).toBeNull();
});

test('a channel list keeps each channel once, in bounds', () => {
  // Entries a and b are the same channel and the first wins. The label of c is empty once cleaned,
  // so its path takes over, and its unknown language is left out. The url excludes d, the label
  // excludes e.
  const cleaned = cleanVideoSources({
    a: { url: '@LaLiga', label: ' <LaLiga> ', lang: 'es' },
    b: { url: `${SITE}@LaLiga`, label: 'Again' },
    c: { url: '@serie.a', label: ' <> ', lang: 'xx' },
    d: { url: '@CBSSportsGolazo', label: 'Talk' },
    e: { url: '@other', label: 'CBS Sports Golazo' },
    f: { url: 'https://other.example/@x', label: 'Elsewhere' },
    g: null,
  });
  expect(cleaned).toEqual([
    { url: `${SITE}@LaLiga`, label: 'LaLiga', lang: 'es' },
    { url: `${SITE}@serie.a`, label: '@serie.a' },
  ]);
  const many = Array.from({ length: 30 }, (_, place) => ({ url: `@channel${place}` }));
  expect(cleanVideoSources(many)).toHaveLength(24);
  expect(cleanVideoSources('@LaLiga')).toEqual([]);
});

test('the fixed channels are always read, the starting list until another is saved', () => {
  // The starting list must pass its own cleaning unchanged, which fails if an entry is repeated,
  // excluded or not in normal form.
  expect(cleanVideoSources(DEFAULT_VIDEO_SOURCES)).toEqual(DEFAULT_VIDEO_SOURCES);
  // 3 fixed channels and 14 from the starting list make 17.
  expect(effectiveVideoSources(null)).toHaveLength(17);
  // An empty list still counts as saved: ?? replaces just null and undefined, so the 3 fixed
  // channels are what remains.
  const labels = effectiveVideoSources([]).map(source => source.label);
  expect(labels).toHaveLength(3);
  expect(labels).toContain('Sky Sports Football');
  expect(labels).toContain('Sky Sports Premier League');
});

describe('a feed that does not answer', () => {
  const api: VideoApi = { feed: async id => `api ${id}`, resolve: async () => ID };
  /** Answers these paths; every other fails with the message. */
  const reader = (message: string, answers: Record<string, string> = {}) => {
    // Records the requests in order, so that a test can also prove that no further one was made.
    const paths: string[] = [];
    const read = async (path: string): Promise<string> => {
      paths.push(path);
      const text = answers[path];
      if (text === undefined) throw new Error(message);
      return text;
    };
    return { read, paths };
  };
  // The uploads playlist has the channel's id with UU in place of UC.
  const uploads = `/feeds/videos.xml?playlist_id=UU${'a'.repeat(22)}`;

  test('is read through the uploads, then through the interface', async () => {
    expect(altFeedPath('nope')).toBeNull();
    // /x has no answer and fails with 404, which leads to the uploads path. When that fails too,
    // the interface is asked; without one the site's error reaches the caller.
    const gone = reader('HTTP 404', { [uploads]: '<feed/>' });
    expect(await feedText(gone.read, '/x', ID, api)).toBe('<feed/>');
    expect(gone.paths).toEqual(['/x', uploads]);
    expect(await feedText(reader('HTTP 503').read, '/x', ID, api)).toBe(`api ${ID}`);
    await expect(feedText(reader('HTTP 404').read, '/x', ID)).rejects.toThrow('HTTP 404');
  });

  test('is left alone when the site refuses', async () => {
    // After a 429 neither the uploads nor the interface is tried, although both are available
    // here.
    const refusing = reader('HTTP 429 too many requests');
    await expect(feedText(refusing.read, '/x', ID, api)).rejects.toThrow('429');
    expect(refusing.paths).toEqual(['/x']);
  });

  test('is looked up by name when no id is known', async () => {
    // This request has no channel id, so resolve supplies one, and the result passes it back along
    // with the text.
    const ask = { path: '/x', ref: { user: 'uefa' } };
    const { read } = reader('HTTP 404');
    expect(await fetchChannelFeed(read, ask, api)).toEqual({ text: `api ${ID}`, channelId: ID });
    await expect(fetchChannelFeed(read, ask)).rejects.toThrow('HTTP 404');
    // When the interface fails as well, the caller sees the site's 404 and not the quota error.
    const lost: VideoApi = { ...api, feed: () => Promise.reject(new Error('quota')) };
    await expect(fetchChannelFeed(read, ask, lost)).rejects.toThrow('HTTP 404');
  });
});

// The canonical link wins over a different channelId in the same page. A canonical link with just
// a handle holds no id, so the result is null.
test.each([
  [`<link href="https://x/channel/${ID}" rel="canonical">{"channelId":"UCother"}`, ID],
  [`{"externalId": "${ID}"}`, ID],
  [`<meta itemprop="identifier" content="${ID}">`, ID],
  ['<link rel="canonical" href="https://x/@name">', null],
])('the channel id in %s', (page, id) => {
  expect(channelIdFromPage(page)).toBe(id);
});

test('a feed gives its newest videos, each once, with plain titles', () => {
  // An empty date leaves out the published element altogether, as for undatedvid1.
  const entry = (id: string, title: string, published = '', tag = '<entry>') =>
    `${tag}<yt:videoId>${id}</yt:videoId><title>${title}</title>\n${published && `<published>${published}</published>`}</entry>`;
  // The channel's own title stands outside the entries and must not become a video. The second
  // newvideo_01 has a later date but loses to the first. An id of the wrong length, a blank title
  // and an entry tag with an attribute are passed over.
  const feed = [
    '<feed><title>Channel</title>',
    entry('undatedvid1', 'No date'),
    entry('oldvideo_01', 'Goals &amp; more &amp;lt;', '2026-11-15T07:00:00Z'),
    entry('newvideo_01', '<![CDATA[ 2 < 3 ]]>', '2026-11-16T07:00:00Z'),
    entry('newvideo_01', 'Repeated', '2026-11-17T07:00:00Z'),
    entry('short', 'Bad id', '2026-11-17T07:00:00Z'),
    entry('notitle_001', ' ', '2026-11-17T07:00:00Z'),
    entry('attribute01', 'Attribute', '2026-11-17T07:00:00Z', '<entry lang="en">'),
    '</feed>',
  ].join('');
  // Newest first, undated last. Entities are decoded once, so &amp;lt; becomes &lt; and not a
  // bracket.
  expect(parseVideoFeed(feed).map(video => [video.id, video.title])).toEqual([
    ['newvideo_01', '2 < 3'],
    ['oldvideo_01', 'Goals & more &lt;'],
    ['undatedvid1', 'No date'],
  ]);
  expect(parseVideoFeed(feed, 1)).toHaveLength(1);
  expect(parseVideoFeed(null)).toEqual([]);
});

test('merged lists hold each video once, the first copy', () => {
  const merged = mergeVideos<{ id: string; ts?: number; from?: string }>(
    [
      { id: 'a', ts: 1 },
      { id: 'b', ts: 2, from: 'first' },
    ],
    [{ id: 'b', ts: 3 }, { id: 'c' }, { id: '' }],
  );
  // The first b keeps ts 2 although the later copy has 3, the empty id is dropped, and c without a
  // time goes last.
  expect(merged).toEqual([{ id: 'b', ts: 2, from: 'first' }, { id: 'a', ts: 1 }, { id: 'c' }]);
});

test("the server's channel records become videos and a status for each channel", () => {
  // Items may be an object with gaps in its number keys. Of the three under One, the Euroleague
  // title is another sport and "bad" isn't a video id, which leaves a count of 1.
  const feeds = readSourceFeedsNode({
    [ID]: {
      label: 'One',
      lang: 'ar',
      emb: false,
      ts: 9,
      items: {
        0: { id: 'aaaaaaaaaa1', title: 'Goals', ts: 5 },
        2: { id: 'aaaaaaaaaa2', title: 'Euroleague final', ts: 6 },
        3: { id: 'bad', title: 'Goals' },
      },
    },
    'page-_two': {
      lang: 'Arabic',
      error: 'HTTP 404',
      items: [{ id: 'aaaaaaaaaa3', title: 'Saves' }],
    },
    'page-_CBSSportsGolazo': { label: 'Talk', items: [{ id: 'aaaaaaaaaa4', title: 'Talk' }] },
    broken: 'text',
  });
  // A channel with an error still delivers its stored videos. The excluded channel and the broken
  // entry don't even get a status row.
  expect(feeds.status).toEqual([
    { key: ID, label: 'One', count: 1, ts: 9, error: null },
    { key: 'page-_two', label: 'page-_two', count: 1, ts: null, error: 'HTTP 404' },
  ]);
  expect(feeds.items).toEqual([
    {
      id: 'aaaaaaaaaa1',
      title: 'Goals',
      ts: 5,
      thumb: 'https://i.ytimg.com/vi/aaaaaaaaaa1/hqdefault.jpg',
      url: 'https://www.youtube.com/watch?v=aaaaaaaaaa1',
      channel: 'One',
      lang: 'ar',
      emb: false,
    },
    expect.objectContaining({ id: 'aaaaaaaaaa3', channel: '', lang: null }),
  ]);
  // The field is present just when it is false; its absence means that nothing forbids embedding.
  expect(feeds.items[1]).not.toHaveProperty('emb');
  expect(readSourceFeedsNode(null)).toEqual({ items: [], status: [] });
});
