import { requireId } from '../base/idRules';
import { nameKey } from '../base/nameKey';
import { isPictureBlob } from '../base/pictures';
import { acceptChosenPhoto, isAllowedPhotoUrl, isCleanLink, isPhotoLink } from './photoLinks';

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
