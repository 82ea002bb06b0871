import { ALERT_LEVELS } from '../../src/domain/alerts/alertPrefs';
import { BRAND_ICON_SIZES, isLogoDataUrl } from '../../src/domain/app/brand';
import { CARD_BORDERS, CARD_PRESETS } from '../../src/domain/app/cardStyles';
import { FX_BLENDS, FX_LAYER_WHEN } from '../../src/domain/app/fxAssets';
import { isRivalryBlob } from '../../src/domain/app/rivalryMedia';
import { isWavDataUrl } from '../../src/domain/app/soundMeta';
import { isId } from '../../src/domain/base/idRules';
import type { Json } from '../../src/domain/base/jsonTree';
import { isSecureLink } from '../../src/domain/base/links';
import { isPictureBlob } from '../../src/domain/base/pictures';
import { STAR_LOG_ACTIONS } from '../../src/domain/clubs/starLog';
import { MAX_MATCH_VIDEOS } from '../../src/domain/match/matchVideoLinks';
import { AVATAR_PRESETS } from '../../src/domain/people/avatarPresets';
import { INTERESTS, MAX_BIO, MAX_FAVOURITES, MAX_INTERESTS } from '../../src/domain/people/profile';
import type { NotificationPrefs } from '../../src/domain/people/user';
import { isCelebrationPicture, MAX_CELEBRATION_PICS } from '../../src/domain/rooms/celebrations';
import { REPORT_KINDS, REPORT_REASONS } from '../../src/domain/rooms/communityReports';
import { SLOW_MODES } from '../../src/domain/rooms/roomWindow';

/** What the records that people write look like. Every field may be missing, and there are no others. */
export type Shape = (value: Json) => boolean;

const MAX_LINK = 2000;
const PLACE = /^\d{1,3}$/;
const ANDROID = /^fcm:\/\/android\/[\w-]{8,64}$/;

const text =
  (max: number): Shape =>
  value =>
    typeof value === 'string' && value.length <= max;
const number: Shape = value => typeof value === 'number';
const whole: Shape = value => Number.isSafeInteger(value);
const flag: Shape = value => typeof value === 'boolean';
const link: Shape = value => isSecureLink(value) && value.length <= MAX_LINK;
const color: Shape = value => typeof value === 'string' && /^#[0-9a-f]{6}$/i.test(value);
const oneOf =
  (...values: readonly Json[]): Shape =>
  value =>
    values.includes(value);
const idsOf = <T>(rows: readonly { id: T }[]): T[] => rows.map(({ id }) => id);

/** A list with holes, and one that came back as keyed record, count as well. */
const entriesOf = (value: Json): [string, Json][] =>
  typeof value === 'object' && value
    ? Object.entries(value).filter(([, entry]) => entry !== null)
    : [];

const record =
  (fields: Readonly<Record<string, Shape>>): Shape =>
  value =>
    typeof value === 'object' &&
    !Array.isArray(value) &&
    entriesOf(value).every(([key, entry]) => Object.hasOwn(fields, key) && fields[key]!(entry));

const many =
  (most: number, shape: Shape): Shape =>
  value =>
    typeof value === 'object' &&
    entriesOf(value).length <= most &&
    entriesOf(value).every(([key, entry]) => key.length <= 80 && shape(entry));

/** Its keys are places: nobody can write a word there. */
const list =
  (most: number, shape: Shape): Shape =>
  value =>
    many(most, shape)(value) && entriesOf(value).every(([key]) => PLACE.test(key));

const either =
  (...shapes: readonly Shape[]): Shape =>
  value =>
    shapes.some(fits => fits(value));

const NAME = text(40);
const TITLE = text(60);
const STAMP = { by: NAME, ts: number };
const PICTURE = {
  status: oneOf('approved', 'hidden', 'replaced'),
  name: TITLE,
  url: link,
  blob: flag,
  bytes: number,
  ...STAMP,
};

const HOURS = { from: number, to: number, tz: number };
const ADDRESS = text(400);
const FAVOURITES = list(
  MAX_FAVOURITES,
  record({ id: isId, name: TITLE, club: TITLE, crest: ADDRESS, photo: ADDRESS }),
);

/** A browser's subscription, or the Android app's. */
const DEVICE = {
  endpoint: either(link, value => typeof value === 'string' && ANDROID.test(value)),
  keys: record({ p256dh: text(200), auth: text(200) }),
  key: text(120),
  fcm: text(400),
  platform: oneOf('android'),
  ua: NAME,
  qpv: oneOf(1),
  chv: oneOf(1),
  ts: number,
};

const CARD_STYLE = record({
  preset: oneOf(...idsOf(CARD_PRESETS)),
  intensity: oneOf(1, 2, 3),
  c1: color,
  c2: color,
  border: oneOf(...idsOf(CARD_BORDERS)),
  bolt: flag,
  sparks: flag,
  edge: flag,
  flash: flag,
  lock: flag,
  ...STAMP,
});

const VIDEO_LINKS = many(
  MAX_MATCH_VIDEOS,
  record({
    url: link,
    kind: oneOf('highlights', 'goal', 'clip'),
    title: text(200),
    ts: number,
    who: TITLE,
    min: number,
  }),
);

const CONTROLS = record({
  banner: record({
    text: text(200),
    tone: oneOf('info', 'warn'),
    id: NAME,
    pinned: flag,
    until: number,
  }),
  maintenance: record({ on: flag, text: text(200) }),
  off: many(40, flag),
});

export const SHAPES = {
  time: number,
  leagues: list(100, whole),
  ownTeams: many(100, list(100, whole)),
  quiet: record(HOURS),
  follow: record({ goals: flag, trovalo: flag, fulltime: flag }),
  preferences: record({
    upcomingMatches: flag,
    results: flag,
    achievements: flag,
    matchweek: flag,
    monthly: flag,
    friends: flag,
    clubAlerts: flag,
    reminders: flag,
    missed: flag,
    level: oneOf(...ALERT_LEVELS.map(({ key }) => key)),
    pausedUntil: number,
    quiet: record({ on: flag, ...HOURS }),
  } satisfies Record<keyof NotificationPrefs, Shape>),
  device: record(DEVICE),
  profile: record({
    avatar: record({ type: oneOf('photo', 'preset'), id: oneOf(...idsOf(AVATAR_PRESETS)) }),
    bio: text(MAX_BIO),
    interests: list(MAX_INTERESTS, oneOf(...INTERESTS.map(({ key }) => key))),
    favClubs: FAVOURITES,
    favPlayers: FAVOURITES,
    ts: number,
    // The app's own check saves it beside the others, and removes it.
    __check: NAME,
  }),
  followedPlayer: record({
    name: TITLE,
    club: TITLE,
    clubId: isId,
    photo: ADDRESS,
    ts: number,
  }),
  names: many(10_000, NAME),
  reportMeta: record({
    type: oneOf(...Object.keys(REPORT_KINDS)),
    owner: NAME,
    text: text(80),
    ts: number,
  }),
  reportVote: record({ reason: oneOf(...idsOf(REPORT_REASONS)), ts: number, about: text(MAX_BIO) }),
  reportState: record({
    status: oneOf('hidden', 'removed', 'cleared'),
    about: text(MAX_BIO),
    ...STAMP,
  }),
  roomControl: record({
    closed: flag,
    slow: oneOf(...SLOW_MODES.map(([seconds]) => seconds)),
    ...STAMP,
  }),
  roomMute: record({ until: number, ...STAMP }),
  roomLeague: record({ off: flag, ...STAMP }),
  photoReport: record({
    name: TITLE,
    club: TITLE,
    photo: link,
    reason: oneOf('wrong', 'outdated'),
    status: oneOf('open', 'kept', 'removed'),
    by: many(1000, number),
    ts: number,
    resolvedBy: NAME,
  }),
  photoFlag: record({ bad: flag, photo: link, ...STAMP }),
  playerPhoto: record({ ...PICTURE, national: flag }),
  starPick: record(PICTURE),
  starLog: many(
    100,
    record({ action: oneOf(...Object.keys(STAR_LOG_ACTIONS)), name: TITLE, ...STAMP }),
  ),
  clubArt: record(PICTURE),
  clubFacts: record({
    venue: text(80),
    capacity: number,
    founded: number,
    colors: TITLE,
    address: text(120),
    website: link,
    coachName: TITLE,
    coachNationality: NAME,
    ...STAMP,
  }),
  celebration: record({
    name: TITLE,
    pics: many(MAX_CELEBRATION_PICS, record({ v: number, by: NAME })),
  }),
  celebrationPictures: many(MAX_CELEBRATION_PICS + 1, isCelebrationPicture),
  picture: isPictureBlob,
  cardStyle: CARD_STYLE,
  cardStyles: many(1000, CARD_STYLE),
  effect: record({
    url: link,
    kind: oneOf('video', 'image'),
    name: TITLE,
    v: number,
    by: NAME,
    blend: oneOf(...idsOf(FX_BLENDS)),
    opacity: number,
    when: oneOf(...idsOf(FX_LAYER_WHEN)),
  }),
  rivalry: record({ url: link, blob: flag, ...STAMP }),
  rivalryPicture: isRivalryBlob,
  sounds: many(100, record({ on: flag, v: number, vol: number, name: NAME })),
  clip: isWavDataUrl,
  branding: record({
    name: text(24),
    color,
    hasLogo: flag,
    v: number,
    ...STAMP,
    control: CONTROLS,
    videosources: many(24, record({ url: link, label: NAME, lang: text(10) })),
    matchvideos: many(10_000, VIDEO_LINKS),
  }),
  matchVideos: VIDEO_LINKS,
  icons: record(Object.fromEntries(BRAND_ICON_SIZES.map(size => [size, isLogoDataUrl]))),
} as const;
