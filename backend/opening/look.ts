/*
 * Collects by path how the app has been dressed up: a banner, card styles, sounds, an effect,
 * celebrations, rivalry media and uploaded pictures. The fixtures serve twice: to find a final
 * that is drawn but not yet played, which gets a style of its own, and to find the running match
 * for the celebrations. Without such a final, only the league style is set. Files that are linked
 * rather than stored get their address from `links`. The parts that encode pictures are awaited
 * one after another, and all are merged into one map.
 */
import { makeBanner } from '../../src/domain/app/brand';
import { normalizeCardStyle } from '../../src/domain/app/cardStyles';
import { OWNER_NAME } from '../../src/domain/people/owner';
import { openingMatch } from '../football/calendar/opening.data';
import { type Club, clubOfCode } from '../football/clubs';
import { type Fixture, isDrawn } from '../football/fixture';
import type { Football } from '../football/football';
import type { Links } from '../football/records/links';
import { drawBanner } from '../pictures/art';
import { drawPlayer } from '../pictures/portrait';
import { drawRivalry } from '../pictures/rivalry';
import { toWebpData } from '../pictures/webp';
import { celebrationsAtOpening } from './celebrations';
import { makeSounds } from './sounds';

type Writes = Record<string, unknown>;

const RIVALRY_EDITOR = 'Karim';
const PHOTO_EDITOR = 'Lina';

/** Uploaded pictures: portraits by club and place in the squad, cover players and banners by club. */
const PORTRAITS = [
  ['LIV', 6],
  ['ARS', 9],
  ['AHL', 7],
  ['BAR', 10],
  ['CHE', 8],
  ['ZAM', 9],
] as const;
const STARS = ['MUN', 'RMA', 'PYR'];
const BANNERS = ['ARS', 'CHE', 'ZAM'];
/**
 * An index from 0, so the tenth in the squad. Each club in `STARS` needs a squad at least that
 * long.
 */
const FORWARD = 9;

const uploads = async (football: Football, now: number): Promise<Writes> => {
  const writes: Writes = {};
  const store = async (
    [index, blobs]: readonly [string, string],
    id: number,
    name: string,
    drawing: string,
    width: number,
  ): Promise<void> => {
    // The record states the length of the encoded picture, so the encoding must be done first.
    // Record and picture then go to two areas under the same id.
    const picture = await toWebpData(drawing, width);
    const stamp = { by: PHOTO_EDITOR, ts: now };
    const entry = { status: 'replaced', name, blob: true, bytes: picture.length, ...stamp };
    writes[`app_data/${index}/${id}`] = entry;
    writes[`app_data/${blobs}/${id}`] = picture;
  };
  const player = (club: Club, place: number) => football.squad(club.id)[place]!;
  // The pictures are made side by side and land in `writes` as they finish. The order doesn't
  // matter, because each kind has its own pair of areas. Portraits go by the player's id, cover
  // players and banners by the club's.
  await Promise.all([
    ...PORTRAITS.map(([tla, place]) => {
      const club = clubOfCode(tla);
      const { id, name } = player(club, place);
      const drawing = drawPlayer(player(club, place), club);
      return store(['playerphotos', 'playerblobs'], id, name, drawing, 240);
    }),
    ...STARS.map(clubOfCode).map(club => {
      const star = player(club, FORWARD);
      // The id is the club's but the name is the player's, so a club has one cover player, and a
      // second upload would replace the first.
      return store(['starpicks', 'starblobs'], club.id, star.name, drawPlayer(star, club), 400);
    }),
    ...BANNERS.map(clubOfCode).map(club =>
      store(['clubart', 'clubartblobs'], club.id, club.short, drawBanner(club), 560),
    ),
  ]);
  return writes;
};

const rivalries = async (links: Links, now: number): Promise<Writes> => {
  const stamp = { by: RIVALRY_EDITOR, ts: now };
  // This derby's picture is stored, under the same name as its record, which says `blob: true`.
  // The other derby has only a record with the address of a clip.
  const cairo = drawRivalry(clubOfCode('AHL'), clubOfCode('ZAM'));
  return {
    'app_data/rivalrymedia/cairo-derby': { blob: true, ...stamp },
    'app_data/rivalryblobs/cairo-derby': await toWebpData(cairo, 640),
    'app_data/rivalrymedia/north-west-derby': { url: links.file('clips/1.webm'), ...stamp },
  };
};

/**
 * Each slot becomes two entries that share its name, the clip and its settings, so 3 slots would
 * give 6 paths. `flatMap` takes away one level of nesting, and that leaves the plain pairs that
 * `Object.fromEntries` needs.
 */
const sounds = (now: number): Writes =>
  Object.fromEntries(
    Object.entries(makeSounds()).flatMap(([slot, { name, clip }]) => [
      [`app_data/sounds/${slot}`, clip],
      [`app_data/soundmeta/${slot}`, { on: true, v: now, vol: 0.8, name }],
    ]),
  );

/** Derbies keep the built-in look: no style is set for them or for all. */
const cardStyles = (final: Fixture | undefined, now: number): Writes => ({
  'app_data/cardstyles': {
    leagues: { 9001: normalizeCardStyle({ preset: 'gold' }) },
    ...(final
      ? { matches: { [final.id]: normalizeCardStyle({ preset: 'storm', border: 'pulse' }) } }
      : {}),
    by: PHOTO_EDITOR,
    ts: now,
  },
});

/** What the owner and helpers had already done to the app at the season's first moment, by path. */
export const lookAtOpening = async (
  football: Football,
  fixtures: readonly Fixture[],
  links: Links,
  now: number,
): Promise<Writes> => ({
  'app_data/branding/control/banner': makeBanner(
    'Derbies are worth more: a right pick pays +0.5 PP, an away win another +0.5.',
    'info',
    now,
    'pin',
  ),
  ...cardStyles(
    fixtures.find(
      fixture => fixture.stage === 'FINAL' && fixture.kickOff > now && isDrawn(fixture, now),
    ),
    now,
  ),
  ...sounds(now),
  'app_data/fxassets/layer1': {
    url: links.file('effects/1.png'),
    kind: 'image',
    name: 'Golden rays',
    v: now,
    by: OWNER_NAME,
    blend: 'screen',
    opacity: 0.5,
    when: 'lock',
  },
  ...(await celebrationsAtOpening(football, openingMatch(fixtures), now)),
  ...(await rivalries(links, now)),
  ...(await uploads(football, now)),
});
