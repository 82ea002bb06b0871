import { isSecureLink } from '../base/links';
import { nameKey } from '../base/nameKey';
import { isPictureBlob } from '../base/pictures';
import { lastNameKey } from '../people/followedPlayers';
import { acceptChosenPhoto, isAcceptablePhoto, isLeaguePlayerPng } from './photoLinks';
import {
  choosePlayerPhoto,
  findPhotoEntry,
  type LoadedPictures,
  type PhotoPlayer,
  type PlayerPhotoIndex,
  resolvePlayerPhoto,
} from './playerPhotos';

/** A club's cover player. */
export interface Star {
  name: string;
  goals?: number | null;
  photo?: string | null;
  /** The picture is known to be clean and shown as it is; others may be cut out by the card. */
  trusted?: boolean;
  /** The former picture, where a better one took its place. */
  alt?: string | null;
}
/** Team id -> its star. */
export type Stars = Record<string, Star>;

/** The editors' decision about a club's star. */
export interface StarPick {
  status?: 'approved' | 'hidden' | 'replaced';
  name?: string;
  url?: string;
  blob?: boolean;
  bytes?: number;
  by?: string;
  ts?: number;
}
export type StarPicks = Record<string, StarPick>;

export type Squads = Record<string, readonly PhotoPlayer[]>;

const NO_IDS: ReadonlySet<string> = new Set();

/** Names alone don't tell a player's club from the national team; this does. */
const starPlayer = (team: string, star: Star, nationalIds: ReadonlySet<string>): PhotoPlayer => ({
  name: star.name,
  national: nationalIds.has(team),
  photo: star.photo,
});

const openStars = (stars: Stars, picks: StarPicks | null | undefined): [string, Star][] =>
  Object.entries(stars).filter(([team, star]) => !picks?.[team] && star.name);

/** First step: what the editors chose for a club. A new picture also goes to the same player's other stars. */
export const applyStarPicks = (
  stars: Stars,
  picks: StarPicks | null | undefined,
  pictures: LoadedPictures | null | undefined,
  nationalIds: ReadonlySet<string> = NO_IDS,
): Stars => {
  const shown: Stars = { ...stars };
  const nameOf = (team: string, name?: string): string => {
    const key = nameKey(name);
    return key && `${nationalIds.has(team) ? 'n' : 'c'}:${key}`;
  };
  const pictureByName = new Map<string, string>();
  for (const [team, pick] of Object.entries(picks ?? {})) {
    if (pick.status === 'hidden') delete shown[team];
    if (pick.status !== 'replaced') continue;
    const stored = pictures?.[team];
    const photo = pick.blob
      ? isPictureBlob(stored) && stored
      : isSecureLink(pick.url) && acceptChosenPhoto(pick.url);
    if (!photo) continue;
    const star = shown[team];
    shown[team] = {
      ...star,
      name: pick.name || star?.name || '',
      goals: star?.goals ?? null,
      photo,
      trusted: true,
    };
    pictureByName.set(nameOf(team, pick.name), photo);
  }
  for (const [team, star] of openStars(shown, picks)) {
    const name = nameOf(team, star.name);
    const photo = name && pictureByName.get(name);
    if (photo && photo !== star.photo) shown[team] = { ...star, photo, trusted: true };
  }
  return shown;
};

/** Second step: what the owner decided about the player, found by name. */
export const applyPhotoOverrides = (
  stars: Stars,
  picks: StarPicks | null | undefined,
  index: PlayerPhotoIndex | null | undefined,
  pictures: LoadedPictures | null | undefined,
  nationalIds: ReadonlySet<string> = NO_IDS,
): Stars => {
  const shown: Stars = { ...stars };
  for (const [team, star] of openStars(stars, picks)) {
    const player = starPlayer(team, star, nationalIds);
    if (findPhotoEntry(player, index)?.p.status === 'hidden') {
      delete shown[team];
      continue;
    }
    const photo = resolvePlayerPhoto(player, index, pictures);
    if (photo && photo !== star.photo) shown[team] = { ...star, photo, trusted: true };
  }
  return shown;
};

const MIN_SURNAME = 3;

/** A star's squad player: by full name, else by surname and first letter when only one fits. */
export const findSquadPlayer = <P extends PhotoPlayer>(
  name: string | null | undefined,
  squad: readonly P[] | null | undefined,
): P | null => {
  const full = nameKey(name);
  if (!full || !squad) return null;
  const same = squad.find(player => nameKey(player.name) === full);
  if (same) return same;
  const surname = lastNameKey(name);
  if (surname.length < MIN_SURNAME) return null;
  const similar = squad.filter(
    player => lastNameKey(player.name) === surname && nameKey(player.name)[0] === full[0],
  );
  return similar.length === 1 ? similar[0]! : null;
};

/** Third step: a better picture through the club's squad. */
export const matchStarsToSquads = (
  stars: Stars,
  picks: StarPicks | null | undefined,
  squads: Squads,
  extra: Record<string, { photo?: string | null }> | null | undefined,
  index: PlayerPhotoIndex | null | undefined,
  pictures: LoadedPictures | null | undefined,
): Stars => {
  const shown: Stars = { ...stars };
  for (const [team, star] of openStars(stars, picks)) {
    const player = star.trusted ? null : findSquadPlayer(star.name, squads[team]);
    if (!player) continue;
    if (findPhotoEntry(player, index)?.p.status === 'hidden') {
      delete shown[team];
      continue;
    }
    const own = { ...player, photo: choosePlayerPhoto(player, extra) };
    const photo = resolvePlayerPhoto(own, index, pictures);
    if (!isAcceptablePhoto(photo) || photo === star.photo) continue;
    const trusted = isPictureBlob(photo) || isLeaguePlayerPng(photo);
    shown[team] = { ...star, photo, trusted, alt: star.photo ?? null };
  }
  return shown;
};

const storedPictureKeys = (
  players: (PhotoPlayer | null)[],
  index: PlayerPhotoIndex | null | undefined,
): string[] => {
  const keys = players
    .map(player => findPhotoEntry(player, index))
    .filter(found => found?.p.status === 'replaced' && found.p.blob)
    .map(found => found!.key);
  return [...new Set(keys)];
};

/** Keys of the stored pictures that the second step needs. */
export const replacedBlobKeys = (
  stars: Stars,
  picks: StarPicks | null | undefined,
  index: PlayerPhotoIndex | null | undefined,
  nationalIds: ReadonlySet<string> = NO_IDS,
): string[] =>
  storedPictureKeys(
    openStars(stars, picks).map(([team, star]) => starPlayer(team, star, nationalIds)),
    index,
  );

/** Keys of the stored pictures that the third step needs. */
export const replacedBlobKeysBySquad = (
  stars: Stars,
  picks: StarPicks | null | undefined,
  squads: Squads,
  index: PlayerPhotoIndex | null | undefined,
): string[] =>
  storedPictureKeys(
    openStars(stars, picks).map(([team, star]) => findSquadPlayer(star.name, squads[team])),
    index,
  );
