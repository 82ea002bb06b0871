import { expect, test } from 'vitest';
import { createMemoryAdapter } from '../domain/base/memoryAdapter';
import { type ChannelJobOptions, runChannelJob } from './channelJob';
import { judgeYoutubeApiState, makeYoutubeApiClient } from './youtubeApi';

const T0 = Date.parse('2026-11-21T18:00:00Z');
const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;
const idOf = (letter: string): string => `UC${letter.repeat(22)}`;
const saved = (letters: string) => ({
  app_data: {
    branding: {
      videosources: [...letters].map(letter => ({
        url: `https://www.youtube.com/channel/${idOf(letter)}`,
        label: letter,
      })),
    },
  },
});
const feed = (videos: Record<string, number>): string =>
  Object.entries(videos)
    .map(([id, ts]) => {
      const time = new Date(ts).toISOString();
      return `<entry><yt:videoId>${id.padEnd(11, '_')}</yt:videoId><title>Highlights ${id}</title><published>${time}</published></entry>`;
    })
    .join('');

/** Channel letter -> what its feed answers; the three fixed channels have no page here. */
const run = (
  db: ChannelJobOptions['db'],
  feeds: Record<string, string | Error>,
  now: number,
  more: Partial<ChannelJobOptions> = {},
) => {
  const asked: string[] = [];
  const fetchText = async (path: string) => {
    const letter = /=UC(.)/.exec(path)?.[1];
    if (!letter) throw new Error('HTTP 404');
    asked.push(letter);
    const answer = feeds[letter] ?? new Error('HTTP 403');
    if (answer instanceof Error) throw answer;
    return answer;
  };
  return runChannelJob({ db, fetchText, now: () => now, ...more }).then(summary => ({
    ...summary,
    asked: asked.join(''),
  }));
};

test('a channel with nothing new costs little; a new video moves the stamp', async () => {
  const db = createMemoryAdapter(saved('a'));
  const stamp = () => db.get('cache_v2/meta/vidver');
  const record = `cache_v2/videos/_src/${idOf('a')}`;
  const old = { old: T0 - 11 * DAY };
  expect(await run(db, { a: feed({ one: T0 - 1, ...old }) }, T0)).toMatchObject({ fresh: 1 });
  expect(await stamp()).toBe(T0);

  db.reads.length = 0;
  const quiet = await run(db, { a: feed({ one: T0 - 1 }) }, T0 + 20 * MINUTE);
  expect(quiet).toMatchObject({ quick: 1, fresh: 0 });
  expect(db.reads).not.toContain(record);
  expect(await stamp()).toBe(T0);

  // The failure costs nothing but a note, and after it the channel is read in full once.
  await run(db, { a: new Error('HTTP 500') }, T0 + 30 * MINUTE);
  expect(await db.get(record)).toMatchObject({
    error: 'HTTP 500',
    items: [{ title: 'Highlights one' }],
  });
  const next = await run(db, { a: feed({ two: T0, one: T0 - 1 }) }, T0 + 40 * MINUTE, {
    probe: async () => 401,
  });
  expect(next).toMatchObject({ fresh: 1, quick: 0 });
  expect(await stamp()).toBe(T0 + 40 * MINUTE);
  const stored = (await db.get(record)) as Record<string, unknown>;
  expect(stored).toMatchObject({ emb: false, found: 2, items: [{}, {}] });
  expect(stored.error).toBeUndefined();
});

test('whoever waited longest comes first, and a refusal ends the run', async () => {
  const db = createMemoryAdapter(saved('abc'));
  const all = { a: feed({ a: T0 }), b: feed({ b: T0 }), c: feed({ c: T0 }) };
  const first = await run(db, { ...all, b: new Error('HTTP 429 too many requests') }, T0);
  expect(first).toMatchObject({ asked: 'ab', channels: 1 });
  const second = await run(db, all, T0 + MINUTE, { batch: 2 });
  expect(second).toMatchObject({ skipped: 4, asked: 'c' });

  const refused = createMemoryAdapter(saved('abcd'));
  await refused.set('cache_v2/meta/videosrc', { ts: 1, startedAt: 2, lastOk: 7 });
  expect(await run(refused, {}, T0)).toMatchObject({ outage: true, asked: 'ab' });
  const summary = await refused.get('cache_v2/meta/videosrc');
  expect(summary).toMatchObject({ ok: 0, failed: 5, total: 7, outage: true, lastOk: 7 });
  // The run before was cut off, so nobody knows what it had saved.
  expect(await refused.get('cache_v2/meta/vidver')).toBe(T0);
});

test('the interface finds what the site hides, is tested now and then, and never tells its key', async () => {
  const db = createMemoryAdapter(saved('a'));
  let isDown = false;
  const makeApi = () =>
    makeYoutubeApiClient({
      key: 'secret&key',
      fetchJson: async url => {
        if (isDown) throw new Error(`HTTP 400 for ${url.replace(/^[^?]+\?/, '')}`);
        if (url.includes('/channels?')) return { items: [{ id: idOf('x') }] };
        const details = { videoId: 'abcdefghijk', videoPublishedAt: new Date(T0).toISOString() };
        return {
          items: [
            { snippet: { title: 'Goal & more' }, contentDetails: details },
            { snippet: { title: 'Private video' }, contentDetails: { videoId: 'bbbbbbbbbbb' } },
          ],
        };
      },
    });
  const lost = { a: new Error('HTTP 404'), x: new Error('HTTP 404') };
  expect(makeYoutubeApiClient({ key: '', fetchJson: async () => null })).toBeNull();
  expect(await run(db, lost, T0, { api: makeApi() })).toMatchObject({
    channels: 4,
    failed: [],
  });
  expect(await db.get(`cache_v2/videos/_src/${idOf('a')}/items/0/title`)).toBe('Goal & more');
  const state = async () =>
    judgeYoutubeApiState(
      { probe: (await db.get('cache_v2/meta/ytapi')) as { ok: boolean }, keySet: true },
      T0,
    );
  expect(await state()).toMatchObject({ status: 'pass' });

  isDown = true;
  await run(db, { a: feed({ a: T0 }) }, T0 + 6 * 60 * MINUTE, { api: makeApi() });
  expect((await state()).status).toBe('fail');
  expect(JSON.stringify(db.dump())).not.toContain('secret');
});
