import { requireId } from '../base/idRules';
import { isRecord } from '../base/isRecord';
import { isSecureLink } from '../base/links';
import { nameKey } from '../base/nameKey';
import { isPictureBlob } from '../base/pictures';

/** The owner's decision about a player's picture; a missing entry leaves the picture as it comes. */
export interface PlayerPhotoEntry {
  status?: 'replaced' | 'hidden';
  name?: string;
  url?: string;
  /** The new picture is stored apart, under the same key. */
  blob?: boolean;
  bytes?: number;
  by?: string;
  national?: boolean;
  ts?: number;
}
export type PlayerPhotoIndex = Record<string, PlayerPhotoEntry>;
/** Stored pictures loaded so far, by key. */
export type LoadedPictures = Record<string, string>;

export interface PhotoPlayer {
  id?: number | string;
  name?: string;
  national?: boolean;
  photo?: string | null;
}

/** Which outside sources this deployment refuses, and which it knows to be cut out already. */
interface PhotoSources {
  /** Domains of a public encyclopedia and its media library: any picture of a person may be there. */
  encyclopedias: readonly string[];
  /** PNG pictures of players on clear ground: the English top league's own. */
  cutouts: RegExp;
}

const sources: PhotoSources = {
  encyclopedias: ['wikipedia.org', 'wikimedia.org'],
  cutouts:
    /^https:\/\/resources\.premierleague\.com\/premierleague\d*\/photos\/players\/[^?#]+\.png$/i,
};

export const setPhotoSources = (changes: Partial<PhotoSources>): void => {
  Object.assign(sources, changes);
};

const MAX_LINK = 800;

export const isPhotoLink = (value: unknown): value is string =>
  isSecureLink(value) && value.length <= MAX_LINK;

/** Why a link is no photo link, in words for the screen. */
export const photoLinkFault = (link: unknown, notSecure: string): string =>
  isSecureLink(link)
    ? `This link is too long: it can have up to ${MAX_LINK} characters.`
    : notSecure;

export const isEncyclopediaLink = (url: unknown): boolean => {
  const address = `.${String(url ?? '').replace(/^https?:\/\//i, '')}`.toLowerCase();
  return sources.encyclopedias.some(domain => address.includes(`.${domain}`));
};

export const isLeaguePlayerPng = (url: unknown): boolean =>
  isSecureLink(url) && sources.cutouts.test(url);

let flaggedPhotos: ReadonlySet<unknown> = new Set();

/** Takes the pictures that people reported as wrong: player id -> link. */
export const setFlaggedPhotos = (flags: unknown): void => {
  const links = isRecord(flags) ? Object.values(flags) : [];
  flaggedPhotos = new Set(links.filter(link => typeof link === 'string'));
};

/** Links that editors put in the automatic one's place, wherever they come from. */
const chosenPhotos = new Set<unknown>();

/** An editor has looked at this picture: it may be shown even though its source is refused. */
export const acceptChosenPhoto = (url: string): string => {
  chosenPhotos.add(url);
  return url;
};

const isCleanLink = (url: unknown): url is string => isSecureLink(url) && !flaggedPhotos.has(url);

export const isAllowedPhotoUrl = (url: unknown): url is string =>
  isCleanLink(url) && (chosenPhotos.has(url) || !isEncyclopediaLink(url));

export const isAcceptablePhoto = (value: unknown): value is string =>
  isPictureBlob(value) || isAllowedPhotoUrl(value);

/** A player's picture from the statistics (`extra`), else from the squad, as far as it may be shown. */
export const choosePlayerPhoto = (
  player: PhotoPlayer | null | undefined,
  extra?: Record<string, { photo?: string | null }> | null,
): string | null => {
  const other = extra?.[String(player?.id)]?.photo;
  if (isCleanLink(other)) return other;
  return isAllowedPhotoUrl(player?.photo) ? player.photo : null;
};

/** Where a player's entry lies; empty without an id. Somebody who plays for club and country has one for each. */
export const playerPhotoKey = (player: PhotoPlayer | string): string => {
  if (typeof player === 'string') return player;
  if (!player.id) return '';
  return player.national ? `n_${player.id}` : String(player.id);
};

export const checkPlayerId = (key: unknown): string => requireId(key, 'Invalid player id');

const nameAndSide = (player: PhotoPlayer): string =>
  `${player.national ? 'n' : 'c'}:${nameKey(player.name)}`;

/** Keys by name for each index, because long lists of players are looked up in the same one. */
const keysByName = new WeakMap<PlayerPhotoIndex, Map<string, string>>();

const keyByName = (player: PhotoPlayer, index: PlayerPhotoIndex): string | undefined => {
  let keys = keysByName.get(index);
  if (!keys) {
    keys = new Map();
    for (const [key, entry] of Object.entries(index)) {
      const name = nameAndSide(entry);
      if (nameKey(entry.name) && !keys.has(name)) keys.set(name, key);
    }
    keysByName.set(index, keys);
  }
  return keys.get(nameAndSide(player));
};

/** A player's entry by id, else by name among players of the same side (club or country). */
export const findPhotoEntry = (
  player: PhotoPlayer | null | undefined,
  index: PlayerPhotoIndex | null | undefined,
): { key: string; p: PlayerPhotoEntry } | null => {
  if (!player || !index) return null;
  const ownKey = playerPhotoKey(player);
  const key = Object.hasOwn(index, ownKey) ? ownKey : keyByName(player, index);
  const p = key === undefined ? undefined : index[key];
  return p ? { key: key!, p } : null;
};

/** Where the pictures lie that were uploaded for these players. */
export const uploadedPhotoKeys = (
  players: readonly PhotoPlayer[],
  index: PlayerPhotoIndex,
): string[] =>
  players.flatMap(player => {
    const found = findPhotoEntry(player, index);
    return found?.p.blob ? [found.key] : [];
  });

/** The picture to show after the owner's decision; null hides it. */
export const resolvePlayerPhoto = (
  player: PhotoPlayer,
  index: PlayerPhotoIndex | null | undefined,
  blobs?: LoadedPictures | null,
): string | null => {
  const own = player.photo ?? null;
  const found = findPhotoEntry(player, index);
  if (!found) return own;
  const { key, p } = found;
  if (p.status === 'hidden') return null;
  if (p.status !== 'replaced') return own;
  if (p.blob) return isPictureBlob(blobs?.[key]) ? blobs[key] : own;
  return isPhotoLink(p.url) ? acceptChosenPhoto(p.url) : own;
};
