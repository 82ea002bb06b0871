import { expect, test } from 'vitest';
import { createMemoryAdapter } from '../../../domain/base/memoryAdapter';
import type { MatchVideoLink } from '../../../domain/match/matchVideoLinks';
import { createMatchesService } from '../matchesService';

const link = (n: number): MatchVideoLink => ({
  url: `https://videos.example/${n}.mp4`,
  kind: 'goal',
  title: 'Goal clip',
  ts: n,
});
const links = (count: number) => Array.from({ length: count }, (_, n) => link(n));

const setUp = () => {
  const db = createMemoryAdapter();
  return { db, matches: createMatchesService(db) };
};

test('if several moderators change the list at once, all changes are kept', async () => {
  const { matches } = setUp();
  await matches.saveMatchVideos(501, links(2));
  await Promise.all([
    matches.addMatchVideo(501, link(7)),
    matches.removeMatchVideo(501, link(0).url),
    matches.addMatchVideo(501, link(8)),
  ]);
  expect(await matches.fetchMatchVideos(501)).toEqual([link(1), link(7), link(8)]);
});

test('a full list says so instead of dropping a link', async () => {
  const { matches } = setUp();
  await matches.saveMatchVideos(501, links(25));
  expect(await matches.fetchMatchVideos(501)).toEqual(links(20));
  await expect(matches.addMatchVideo(501, link(30))).rejects.toThrow(
    'A match can have 20 video links. Remove one first.',
  );
  await matches.saveMatchVideos(501, []);
  expect(await matches.fetchMatchVideos(501)).toEqual([]);
});

test.each(['', '1/2', '..'])('the links of all other matches are safe from the id %j', async id => {
  const { db, matches } = setUp();
  const refusal = 'Invalid match id';
  await expect(matches.saveMatchVideos(id, [])).rejects.toThrow(refusal);
  await expect(matches.addMatchVideo(id, link(1))).rejects.toThrow(refusal);
  await expect(matches.removeMatchVideo(id, '')).rejects.toThrow(refusal);
  expect(await matches.fetchMatchVideos(id)).toEqual([]);
  expect([...db.writes, ...db.reads]).toEqual([]);
});
