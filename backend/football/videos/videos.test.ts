import { expect, test } from 'vitest';
import { firstSeason } from '../calendar/season';
import { clubOfCode } from '../clubs';
import { createFootball } from '../football';
import { CHANNELS } from './channels.data';
import { readVideoId, videoId } from './videoIds';
import { clubVideos, findVideo, uploadsOf } from './videos';

const NOW = Date.parse('2027-01-01T12:00:00Z');
const DAY = 86_400_000;

const football = createFootball(1);
const fixtures = firstSeason(football, NOW);

test.each([
  { kind: 'highlights', place: 3, of: 540_123, part: 0 },
  { kind: 'goal', place: 0, of: 1_679_615, part: 77 },
  { kind: 'club', place: 2, of: 5111, part: 20_819 },
] as const)('the id of a video tells that it shows %o', key => {
  expect(videoId(key)).toMatch(/^[\w-]{11}$/);
  expect(readVideoId(videoId(key))).toEqual(key);
});

test('a big match comes in English, in Arabic, and once on a channel that can’t be embedded', () => {
  const derby = fixtures.find(({ plan }) => plan === 'full')!;
  const later = NOW + DAY;
  const shown = CHANNELS.flatMap(channel =>
    uploadsOf(football, [derby], channel, later).map(({ id }) => ({
      lang: channel.lang,
      refused: findVideo(football, fixtures, id, later)?.refused,
    })),
  );
  expect(shown).toEqual(
    expect.arrayContaining([
      { lang: 'en', refused: undefined },
      { lang: 'ar', refused: undefined },
      { lang: 'en', refused: 'embedding' },
    ]),
  );
  expect(CHANNELS.flatMap(channel => uploadsOf(football, [derby], channel, NOW))).toEqual([]);
  expect(clubOfCode('LIV').id).toBe(derby.home);
});

test('a club’s own videos are a day older tomorrow', () => {
  const club = clubOfCode('LIV');
  const [today, tomorrow] = [NOW, NOW + DAY].map(now => clubVideos(football, club, now)!);
  expect(tomorrow).toEqual(expect.arrayContaining(today!.slice(0, 3)));
  for (const { id, title } of today!) {
    expect(findVideo(football, fixtures, id, NOW)?.title).toBe(title);
  }
});
