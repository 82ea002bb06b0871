/*
 * Feeds made-up records to the checks and compares the colour and part of the wording. Each test
 * finds a check by its id and runs it with fake services that hold only the methods it needs, so
 * no server or database is involved. Most cases sit in tables, where a row gives the record and
 * the expected answer. Ages are counted back from the real clock, which is why rows are chosen by
 * whole minutes or hours.
 */
import { describe, expect, test, vi } from 'vitest';
import type { CheckContext, SystemCheckDef } from '../check';
import { sampleMatch, videoAfter } from '../sampleMatches';
import channelVideos from './channelVideos';
import recaps from './recaps';
import serverWatch from './serverWatch';

/** The checks that judge stored records: the record decides the colour. */

const CHECKS: readonly SystemCheckDef[] = [...channelVideos, ...recaps, ...serverWatch];
const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
/**
 * The tables call this while the file loads, so a record is slightly older by the time its test
 * runs. The rounding in the server checks absorbs that.
 */
const ago = (ms: number): number => Date.now() - ms;

/**
 * An id that matches no check makes run fail on undefined, which fails the test. The cast allows a
 * context with only a few members, and others can add more, such as fetch.
 */
const runOn = async (id: string, matches: object, others: object = {}) =>
  CHECKS.find(check => check.id === id)!.run({
    services: { matches },
    ...others,
  } as unknown as CheckContext);

interface Row {
  label: string;
  count: number;
  ts: number | null;
  error: string | null;
}
const read = (label: string, age = 20 * MINUTE): Row => ({
  label,
  count: 9,
  ts: ago(age),
  error: null,
});
/**
 * A channel that could not be read: nothing counted, an old time and an error text.
 */
const refused = (label: string, error = 'HTTP 429'): Row => ({
  label,
  count: 0,
  ts: ago(9 * HOUR),
  error,
});

// The colour depends on how many channels fail. One refusal beside a working channel gives a
// warning, while refusals from all of them give a failure that quotes the errors.
test.each<[Row[], string, string]>([
  [[], 'warn', '2 channels are set but none has been read yet'],
  [[read('A'), read('B')], 'pass', '2 channels read, 1 videos, last 20 min ago'],
  [[read('A'), refused('B')], 'warn', '1 channels work (1 videos). Not working: B'],
  [[read('A', 5 * HOUR)], 'warn', 'the last read was 5 h ago'],
  [['A', 'B', 'C', 'D'].map(label => refused(label)), 'fail', 'every channel (HTTP 429), so no'],
  [['A', 'B', 'C'].map(label => refused(label)), 'fail', 'A: HTTP 429 · B: HTTP 429'],
  [[refused('A'), refused('B', 'channel not found')], 'fail', 'B: channel not found'],
])('channels %#: %s', async (status, colour, words) => {
  const answer = await runOn('videoFeeds', {
    // Always one item, whatever the rows say. The "1 videos" in the expected words comes from here
    // and not from the 9 in each row.
    fetchSourceFeeds: async () => ({ status, items: [{}] }),
    // Two sources are set, which is where "2 channels are set" comes from when the status list is
    // empty.
    fetchVideoSources: async () => [{}, {}],
  });
  expect(answer.status).toBe(colour);
  expect(answer.detail).toContain(words);
});

// The second column names the service method to replace. The liveBeat rows sit on both sides of
// the 10 minute limit, and the 7 hour row is the first full hour past the limit of 6. The level
// 'variant' shows that a fresh level the judge does not single out passes.
test.each<[string, string, unknown, string, string]>([
  [
    'videoApiKey',
    'fetchYtApiState',
    { probe: { ok: true, count: 12, ts: ago(2 * HOUR) }, keySet: true },
    'pass',
    '12 videos 2 h ago',
  ],
  ['videoApiKey', 'fetchYtApiState', { probe: { ok: false }, keySet: true }, 'fail', 'unknown'],
  ['egyptSource', 'fetchEgyptProbe', null, 'warn', 'has not run yet'],
  ['egyptSource', 'fetchEgyptProbe', { verdict: 'none' }, 'warn', 'neither'],
  ['egyptSource', 'fetchEgyptProbe', { verdict: 'sap' }, 'pass', 'sap has the Egyptian'],
  ['espnSelf', 'fetchEspnSelf', null, 'warn', 'No check recorded'],
  ['espnSelf', 'fetchEspnSelf', { ts: ago(0), level: 'variant' }, 'pass', 'within the hour'],
  ['espnSelf', 'fetchEspnSelf', { ts: ago(7 * HOUR), level: 'ok' }, 'warn', '7 h ago'],
  ['espnSelf', 'fetchEspnSelf', { ts: ago(0), level: 'partial', text: 'Half' }, 'fail', 'Half'],
  ['liveBeat', 'fetchTickRun', { ts: ago(10 * MINUTE) }, 'pass', '0 active matches, 0 without'],
  ['liveBeat', 'fetchTickRun', { ts: ago(11 * MINUTE) }, 'warn', '11 min ago'],
])('%s: %s gives %j', async (id, read, record, colour, words) => {
  // The computed key creates just the one method under test. Here read is the method's name from
  // the table and hides the helper of the same name.
  const answer = await runOn(id, { [read]: async () => record });
  expect(answer.status).toBe(colour);
  expect(answer.detail).toContain(words);
});

describe('the recaps of the last week', () => {
  // The same match at a chosen age. 48 hours is counted, 3 hours is too soon to expect a video,
  // and 300 hours is 12.5 days and so outside the week.
  const played = (hours: number) =>
    sampleMatch({
      leagueId: 2021,
      utcDate: new Date(ago(hours * HOUR)).toISOString(),
      home: 'Sunderland AFC',
      away: 'Chelsea FC',
    });
  const match = played(48);
  const right = videoAfter(match, 4, 'Sunderland vs Chelsea | HIGHLIGHTS');
  // Differs from the right video only in its title, so a different result must come from matching
  // the names.
  const stray = videoAfter(match, 4, 'Lens vs Marseille | HIGHLIGHTS');

  test.each([
    ['a video for the match', match, right, 'pass', '1 recent finished'],
    ['a quiet week', played(300), stray, 'pass', '0 recent finished'],
    ['too early for a video', played(3), stray, 'pass', '0 recent finished'],
    ['none of the videos fits', match, stray, 'warn', 'but none for the 1 matches'],
  ])('%s', async (_, finished, video, colour, words) => {
    const answer = await runOn('recapData', {
      fetchSourceFeeds: async () => ({ items: [video] }),
      // Only league 2021 returns the match. If each league did, the count in the expected words
      // would be higher than 1.
      fetchFixtures: async (id: number) => ({ matches: id === 2021 ? [finished] : [] }),
    });
    // Compared as a pair, so a failing row shows the colour and the wording together.
    expect([answer.status, answer.detail]).toEqual([colour, expect.stringContaining(words)]);
  });

  // The videos can be read here and only the fixtures fail. The error must come through, because
  // treating it as zero matches would look like a quiet week and pass.
  test('nothing is green when no league could be read', async () => {
    const matches = {
      fetchSourceFeeds: async () => ({ items: [right] }),
      fetchFixtures: vi.fn().mockRejectedValue(new Error('no line')),
    };
    await expect(runOn('recapData', matches)).rejects.toThrow('no line');
    await expect(runOn('recapSpeed', matches)).rejects.toThrow('no line');
  });
});

test('the list of videos counts as cached if it is the very same one', async () => {
  // One object made outside the fake, so every call returns the very same one. The second fake
  // builds a new, equal object per call, which must fail: identity counts, not content.
  const feeds = {};
  expect(await runOn('feedCache', { fetchSourceFeeds: async () => feeds })).toMatchObject({
    status: 'pass',
  });
  expect(await runOn('feedCache', { fetchSourceFeeds: async () => ({}) })).toMatchObject({
    status: 'fail',
  });
});

// Only the refusal passes. A 500 also keeps the videos back, but it does not show that strangers
// are turned away.
test.each([
  [401, 'pass'],
  [200, 'fail'],
  [500, 'fail'],
])('a stranger who gets %i from the videos: %s', async (status, colour) => {
  // Makes a new Response on each call, since a body can be read only once.
  const fetch = async () => new Response('{}', { status });
  expect(await runOn('fetchVideosGuard', {}, { fetch })).toMatchObject({ status: colour });
});
