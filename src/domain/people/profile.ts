import { withoutTowers } from '../base/accents';
import { asNumber } from '../base/asNumber';
import { asText } from '../base/asText';
import { cleanText, isId } from '../base/idRules';
import { isRecord } from '../base/isRecord';
import { isSecureLink } from '../base/links';
import { pictureSize } from '../base/pictureSize';
import { toList } from '../base/toList';
import { presetById } from './avatarPresets';

export const MAX_BIO = 140;
export const MAX_INTERESTS = 6;
/** Of clubs and of players, each. */
export const MAX_FAVOURITES = 25;

export const MAX_PHOTO_CHARS = 40_000;
/** Of a photo's width and height. The app makes smaller ones. */
const MAX_PHOTO_POINTS = 512;
const MAX_NAME = 60;
/** Eight characters of scheme, then 3 to 300. */
const LINK_SHAPE = /^[^\s<>"]{11,308}$/;
const WEB_ADDRESS = /(?:https?:\/\/|www\.)\S*/gi;

export const INTERESTS = [
  { key: 'predictions', label: 'Predictions' },
  { key: 'transfers', label: 'Transfers' },
  { key: 'tactics', label: 'Tactics' },
  { key: 'stats', label: 'Stats & data' },
  { key: 'youth', label: 'Young talents' },
  { key: 'legends', label: 'Football history' },
  { key: 'fantasy-banter', label: 'Banter' },
  { key: 'derbies', label: 'Derbies' },
  { key: 'women', label: "Women's football" },
  { key: 'national', label: 'National teams' },
  { key: 'stadiums', label: 'Stadiums' },
  { key: 'kits', label: 'Kits' },
] as const;
export type Interest = (typeof INTERESTS)[number]['key'];

/** The picture itself is stored apart from the profile. */
type AvatarChoice = { type: 'photo' } | { type: 'preset'; id: string };

/** A favourite club or player. */
export interface Favourite {
  id: string;
  name: string;
  club?: string;
  crest?: string;
  photo?: string;
}

export interface ProfileRecord {
  avatar: AvatarChoice;
  bio: string;
  interests: Interest[];
  favClubs: Favourite[];
  favPlayers: Favourite[];
  /** Time of the last save in ms. */
  ts?: number;
}

/** Worn by whoever chose no face, or had to lose theirs. */
export const PLAIN_AVATAR = { type: 'preset', id: 'p1' } as const;

export const isAvatarPhoto = (value: unknown): value is string =>
  typeof value === 'string' &&
  value.length <= MAX_PHOTO_CHARS &&
  /^data:image\/(?:webp|jpeg|png);base64,/.test(value) &&
  !pictureSize(value)?.some(points => points > MAX_PHOTO_POINTS);

const cleanName = (value: unknown): string =>
  withoutTowers(asText(value)).replace(/[<>]/g, '').slice(0, MAX_NAME);

const pictureLink = (value: unknown): string | undefined =>
  isSecureLink(value) && LINK_SHAPE.test(value) ? value : undefined;

export const normalizeFavourite = (raw: unknown): Favourite | null => {
  if (!isRecord(raw) || !isId(raw.id)) return null;
  const crest = pictureLink(raw.crest);
  const photo = pictureLink(raw.photo);
  return {
    id: String(raw.id),
    name: cleanName(raw.name),
    // The database takes no field without a value.
    ...(raw.club ? { club: cleanName(raw.club) } : {}),
    ...(crest ? { crest } : {}),
    ...(photo ? { photo } : {}),
  };
};

/** `older` is the single favourite that early profiles had. */
const favouritesOf = (list: unknown, older: unknown): Favourite[] => {
  const byId = new Map<string, Favourite>();
  for (const raw of [...toList(list), older]) {
    const favourite = normalizeFavourite(raw);
    if (favourite && !byId.has(favourite.id)) byId.set(favourite.id, favourite);
  }
  return [...byId.values()].slice(0, MAX_FAVOURITES);
};

const avatarOf = (raw: unknown): AvatarChoice => {
  const avatar = isRecord(raw) ? raw : {};
  if (avatar.type === 'photo') return { type: 'photo' };
  const preset = presetById(avatar.id);
  return preset ? { type: 'preset', id: preset.id } : PLAIN_AVATAR;
};

const interestsOf = (raw: unknown): Interest[] => {
  const chosen = toList(raw).flatMap(key => INTERESTS.find(row => row.key === key)?.key ?? []);
  return [...new Set(chosen)].slice(0, MAX_INTERESTS);
};

/** Brackets go first, or they could hide an address that appears once they are gone. */
const cleanBio = (raw: unknown): string =>
  cleanText(asText(raw).replace(/[<>]/g, '').replace(WEB_ADDRESS, ''), MAX_BIO);

export const normalizeProfile = (raw: unknown): ProfileRecord => {
  const stored = isRecord(raw) ? raw : {};
  return {
    avatar: avatarOf(stored.avatar),
    bio: cleanBio(stored.bio),
    interests: interestsOf(stored.interests),
    favClubs: favouritesOf(stored.favClubs, stored.favClub),
    favPlayers: favouritesOf(stored.favPlayers, stored.favPlayer),
  };
};

export const normalizeProfileWithTs = (raw: unknown): ProfileRecord & { ts: number } => ({
  ...normalizeProfile(raw),
  ts: (isRecord(raw) && asNumber(raw.ts)) || 0,
});

/** Removes the favourite, or adds it at the end. A full list stays as it is. */
export const toggleFavourite = (list: Favourite[], item: { id: number | string }): Favourite[] => {
  const id = String(item.id);
  if (list.some(favourite => favourite.id === id)) {
    return list.filter(favourite => favourite.id !== id);
  }
  const added = list.length < MAX_FAVOURITES ? normalizeFavourite(item) : null;
  return added ? [...list, added] : list;
};
