import { isRecord } from '../base/isRecord';
import { isSecureLink } from '../base/links';
import { isPictureBlob } from '../base/pictures';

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

export const isCleanLink = (url: unknown): url is string =>
  isSecureLink(url) && !flaggedPhotos.has(url);

export const isAllowedPhotoUrl = (url: unknown): url is string =>
  isCleanLink(url) && (chosenPhotos.has(url) || !isEncyclopediaLink(url));

export const isAcceptablePhoto = (value: unknown): value is string =>
  isPictureBlob(value) || isAllowedPhotoUrl(value);
