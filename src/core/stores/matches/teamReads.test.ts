import { expect, test } from 'vitest';
import { createMemoryAdapter } from '../../../domain/base/memoryAdapter';
import { createMatchesService } from '../matchesService';

const LINK = 'https://news.example/1';
const PICTURE = 'https://pictures.example/1.png';

const serviceWith = (cache_v2: unknown) => createMatchesService(createMemoryAdapter({ cache_v2 }));

test('a team knows what it is, and shows no borrowed photos', async () => {
  const player = { id: 901, name: 'Omar', photo: PICTURE, photoLinked: true };
  const matches = serviceWith({
    teams: { 801: { name: 'Egypt', leagueIds: [9005], squad: [player] } },
  });
  const egypt = {
    name: 'Egypt',
    leagueIds: [9005],
    national: true,
    squad: [{ ...player, national: true, photo: null }],
  };
  expect(await matches.fetchTeam(801)).toEqual(egypt);
  expect(await matches.fetchAllTeams()).toEqual({ 801: egypt });
  expect(await matches.fetchTeam(57)).toBeNull();
});

test('news and videos are about football, and safe to open', async () => {
  const headline = { title: 'Omar signs', link: LINK };
  const items = [
    headline,
    { title: 'Basketball cup won', link: LINK },
    { title: 'Omar leaves', link: 'http://news.example' },
    { link: LINK },
  ];
  const videos = [
    { id: 'abcdefghijk', title: 'Goals' },
    { id: 'short', title: 'Goals' },
    { id: 'abcdefghijk', title: 'Handball final' },
  ];
  const matches = serviceWith({
    news: { 57: { items, ts: 3 } },
    videos: { 57: { items: videos }, 61: { miss: true } },
  });
  expect(await matches.fetchNews(57)).toEqual({ items: [headline], ts: 3 });
  expect((await matches.fetchVideos(57)).items).toEqual([
    {
      id: 'abcdefghijk',
      title: 'Goals',
      ts: null,
      thumb: expect.stringContaining('/vi/abcdefghijk/'),
      url: expect.stringContaining('v=abcdefghijk'),
    },
  ]);
  expect((await matches.fetchVideos(61)).items).toEqual([]);
});

test("a player's news come from club and country", async () => {
  const about = (link: string) => ({ items: [{ title: 'Omar Said scores', link }] });
  const matches = serviceWith({
    teams: { 801: { name: 'Egypt', national: true } },
    news: { 57: about(LINK), 801: about(LINK) },
  });
  const player = { name: 'Omar Said', nationality: 'Egypt' };
  const club = { label: 'Arsenal', kind: 'club' };
  const [item] = await matches.fetchPlayerNews(player, { id: 57, name: 'Arsenal' });
  expect(item?.via).toEqual([club, { label: 'Egypt', kind: 'national' }]);
  const asNational = await matches.fetchPlayerNews(player, { id: 801, name: 'Egypt' });
  expect(asNational[0]?.via).toEqual([{ label: 'Egypt', kind: 'club' }]);
});

const none = { badge: null, banner: null, jersey: null, stadiumPhoto: null, fanart: [], links: {} };

test.each([
  ['only a stadium', null, { stadiumPhoto: PICTURE }, { ...none, stadiumPhoto: PICTURE }],
  ['a badge alone', { badge: PICTURE }, null, null],
  ['nothing found', { miss: true, banner: PICTURE }, null, null],
  [
    'unsafe links',
    {
      badge: 'http://a.example',
      fanart: ['x', PICTURE],
      links: { x: LINK, website: 'javascript:' },
    },
    null,
    { ...none, fanart: [PICTURE], links: { x: LINK } },
  ],
])('art of a club: %s', async (_, teamart, wdart, art) => {
  const matches = serviceWith({ teamart: { 57: teamart }, wdart: { 57: wdart } });
  expect(await matches.fetchTeamArt(57)).toEqual(art);
});

test('the map of art has the best picture of each club', async () => {
  const [fan, banner, stadium] = ['f', 'b', 's'].map(name => `${PICTURE}?${name}`);
  const matches = serviceWith({
    teamart: { 57: { banner, fanart: ['x', fan] }, 61: { banner }, 64: { miss: true } },
    wdart: { 57: { stadiumPhoto: stadium }, 64: { stadiumPhoto: stadium } },
    stars: { 57: { name: 'Omar', photo: PICTURE }, 61: { name: 'Sami', photo: 'x' } },
  });
  expect(await matches.fetchArtMap()).toEqual({ 57: fan, 61: banner, 64: stadium });
  expect(await matches.fetchStars()).toEqual({ 57: { name: 'Omar', photo: PICTURE } });
});
