import { DAY_MS } from '../../../src/domain/base/time';
import { seasonStart } from '../../../src/domain/clubs/photoAge';
import { type Club, clubOfCode } from '../clubs';
import type { Football } from '../football';
import type { Links } from './links';

/** Clubs whose stars have pictures in another source. */
const COVERED: readonly string[] = ['RSO', 'TOT', 'SEV', 'NAP', 'EVE', 'SMO'];
/** A club that the source mistakes for another one. */
const MISTAKEN = 'LIV';
const FORWARD = 10;

const fileOf = (uploaded: number): string => `cut${Math.round(uploaded / 1000)}`;

/** Pictures of a club's cover player: a new one, one in last season's shirt, somebody else's, and one without a date. */
export const candidatesOf = (
  football: Football,
  club: Club,
  star: { id: number; name: string },
  now: number,
  links: Links,
): object | null => {
  if (!COVERED.includes(club.tla)) return null;
  const start = seasonStart(now);
  const own = { club: club.short, clubMatch: true };
  const other = clubOfCode(MISTAKEN);
  const stranger = football.squad(other.id)[FORWARD]!;
  const picture = (folder: string, id: number, file: string): string =>
    links.file(`${folder}/${id}/${file}.png`);
  const list = [
    { url: picture('players', star.id, fileOf(start + DAY_MS / 2)), kind: 'cutout', ...own },
    { url: picture('oldkits', star.id, fileOf(start - 100 * DAY_MS)), kind: 'render', ...own },
    {
      url: picture('players', stranger.id, fileOf(start + DAY_MS / 2)),
      kind: 'cutout',
      club: other.short,
      clubMatch: false,
    },
  ];
  const undated = { url: picture('players', star.id, 'render'), kind: 'render', ...own };
  // The first of these clubs has only undated pictures.
  return { name: star.name, list: club.tla === COVERED[0] ? list : [undated, ...list.slice(0, 2)] };
};
