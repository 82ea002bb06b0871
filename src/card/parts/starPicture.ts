import { isSecureLink } from '../../domain/base/links';
import { isLeaguePlayerPng } from '../../domain/clubs/photoLinks';
import type { Star } from '../../domain/clubs/stars';

/** How a side's star is shown: by a picture as it is, or by one to be cut out, with another to fall back on. */
export type StarPicture =
  { kind: 'plain'; src: string } | { kind: 'cut'; src: string; otherwise: StarPicture | null };

/** Null leaves the place to the club's crest. */
export const starPicture = (star: Star | null | undefined): StarPicture | null => {
  const { photo, trusted, alt } = star ?? {};
  if (photo && (trusted || isLeaguePlayerPng(photo))) return { kind: 'plain', src: photo };
  if (!isSecureLink(photo)) return null;
  return { kind: 'cut', src: photo, otherwise: starPicture({ name: '', photo: alt }) };
};
