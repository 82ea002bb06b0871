import { beforeEach, expect, test, vi } from 'vitest';
import { createMemoryAdapter, type MemoryAdapter } from '../../domain/base/memoryAdapter';
import { brokenStorage, createTestStorage } from '../device/testStorage';
import { createChannelFeeds, VIDEO_RUN_PATH, VIDEO_STAMP_PATH } from './channelFeeds';
import { createFeedMemory, SOURCE_FEEDS_KEY } from './feedMemory';

const MINUTE = 60_000;
const FEEDS_PATH = 'cache_v2/videos/_src';
const channel = (...ids: string[]) => ({
  label: 'One',
  items: ids.map(id => ({ id, title: 'Goals' })),
});

let db: MemoryAdapter;
let storage: ReturnType<typeof createTestStorage>;
let time: number;
const now = () => time;
const open = () => createChannelFeeds(db, { memory: createFeedMemory(storage), now });
const fullReads = () => db.reads.filter(path => path === FEEDS_PATH).length;

beforeEach(() => {
  time = 1_000_000;
  storage = createTestStorage();
  db = createMemoryAdapter({
    cache_v2: { meta: { vidver: 1 }, videos: { _src: { one: channel('aaaaaaaaaa1') } } },
  });
});

test('the feeds are read once, and again only if something has changed or an hour has passed', async () => {
  const feeds = open();
  expect(feeds.peekSourceFeeds()).toBeNull();
  const [first, second] = await Promise.all([feeds.fetchSourceFeeds(), feeds.fetchSourceFeeds()]);
  expect(second).toBe(first);
  expect(fullReads()).toBe(1);

  time += 9 * MINUTE;
  expect(await feeds.fetchSourceFeeds()).toBe(first);
  expect(db.reads).toHaveLength(2); // the stamp and the feeds, both at the start
  time += 11 * MINUTE;
  expect(await feeds.fetchSourceFeeds()).toBe(first);
  expect(fullReads()).toBe(1);

  const nextVisit = open();
  expect(nextVisit.peekSourceFeeds()).toEqual(first);
  time += 41 * MINUTE;
  await nextVisit.fetchSourceFeeds();
  expect(fullReads()).toBe(2);

  await db.set(VIDEO_STAMP_PATH, 2);
  time += 11 * MINUTE;
  await nextVisit.fetchSourceFeeds();
  expect(fullReads()).toBe(3);
  await nextVisit.fetchSourceFeeds({ force: true });
  expect(fullReads()).toBe(4);
});

test('after a failed read, the known feeds stay, and it is tried again', async () => {
  const feeds = open();
  const known = await feeds.fetchSourceFeeds();
  const get = vi.spyOn(db, 'get').mockRejectedValue(new Error('offline'));
  await expect(feeds.fetchSourceFeeds({ force: true })).rejects.toThrow('offline');
  expect(feeds.peekSourceFeeds()).toBe(known);
  get.mockRestore();
  expect(await feeds.fetchSourceFeeds({ force: true })).toEqual(known);
});

test('a page that stays open is told of new videos until it is left', async () => {
  const feeds = open();
  await feeds.fetchSourceFeeds();
  const heard: number[] = [];
  const stop = feeds.watchSourceFeeds(({ items }) => heard.push(items.length));
  await vi.waitFor(() => expect(db.reads.length).toBe(2));
  expect(heard).toEqual([]); // nothing new yet

  await db.set(`${FEEDS_PATH}/one`, channel('aaaaaaaaaa1', 'aaaaaaaaaa2'));
  await db.set(VIDEO_STAMP_PATH, 2);
  await vi.waitFor(() => expect(heard).toEqual([2]));
  expect(fullReads()).toBe(2);

  stop();
  await db.set(VIDEO_STAMP_PATH, 3);
  await feeds.fetchSourceFeeds();
  expect(heard).toEqual([2]);
});

test("the server's last visit is reported in numbers", async () => {
  const runs: unknown[] = [];
  open().subscribeVideoRun(run => runs.push(run));
  await vi.waitFor(() => expect(runs).toEqual([null]));
  await db.set(VIDEO_RUN_PATH, { ts: 5, ok: 3, total: 'x', hot: true });
  await db.set(VIDEO_RUN_PATH, { startedAt: 6 });
  expect(runs).toEqual([null, { ts: 5, ok: 3, failed: 0, total: 0, hot: true }, null]);
});

test('the starting list of channels is used until another is saved, and that is cleaned first', async () => {
  const feeds = open();
  expect(await feeds.fetchVideoSources()).toHaveLength(14);
  await feeds.saveVideoSources([
    { url: '@LaLiga', label: 'LaLiga', extra: 1 },
    { url: 'nonsense' },
  ]);
  expect(await feeds.fetchVideoSources()).toEqual([
    { url: 'https://www.youtube.com/@LaLiga', label: 'LaLiga' },
  ]);
});

test('broken storage does no harm, and a foreign record doesn’t count', async () => {
  const feeds = createChannelFeeds(db, { memory: createFeedMemory(brokenStorage), now });
  expect((await feeds.fetchSourceFeeds()).items).toHaveLength(1);
  storage = createTestStorage({ [SOURCE_FEEDS_KEY]: '{"t":1,"v":{"items":[]}}' });
  expect(open().peekSourceFeeds()).toBeNull();
});
