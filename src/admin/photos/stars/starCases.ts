import type { Services } from '../../../core/services';
import type { StarCandidates } from '../../../core/stores/starPickStore';
import { isSecureLink } from '../../../domain/base/links';
import { isThisSeasonPhoto, photoStaleNote } from '../../../domain/clubs/photoAge';
import type { LoadedPictures } from '../../../domain/clubs/playerPhotos';
import {
  applyStarPicks,
  type Star,
  type StarPick,
  type StarPicks,
  type Stars,
} from '../../../domain/clubs/stars';
import type { Match } from '../../../domain/match/match';
import { teamsIn } from '../../../domain/match/teamsIn';

interface StarClub {
  id: string;
  name: string;
  crest: string | null;
  league: string;
}

export type Candidate = NonNullable<StarCandidates['list']>[number];

/** Everything that is known about a club's cover player. */
export interface StarCase {
  club: StarClub;
  /** The server's choice. */
  star?: Star;
  /** What people see, after the editors' decision. */
  shown?: Star;
  pick?: StarPick;
  cands?: StarCandidates;
  /** Why the picture may be out of date. */
  outdated: string | null;
}

/** Club id -> whether cards can cut out its star's picture, if that has been tried. */
export type Tested = Readonly<Record<string, 'ok' | 'fail'>>;

export const statusOf = ({ pick }: StarCase): 'todo' | 'approved' | 'hidden' | 'replaced' =>
  pick?.status ?? 'todo';

const isOpen = (one: StarCase): boolean => !one.pick;

const isDecided =
  (status: ReturnType<typeof statusOf>) =>
  (one: StarCase): boolean =>
    statusOf(one) === status;

export type StarFilter =
  'attention' | 'outdated' | 'todo' | 'approved' | 'replaced' | 'hidden' | 'all';

export const STAR_FILTERS: readonly (readonly [
  key: StarFilter,
  label: string,
  test: (one: StarCase, tested: Tested) => boolean,
])[] = [
  [
    'attention',
    'Needs attention',
    (one, tested) => isOpen(one) && (!one.star?.photo || tested[one.club.id] === 'fail'),
  ],
  ['outdated', 'Maybe outdated', one => one.outdated !== null],
  ['todo', 'To review', isOpen],
  ['approved', 'Approved', isDecided('approved')],
  ['replaced', 'Replaced', isDecided('replaced')],
  ['hidden', 'Hidden', isDecided('hidden')],
  ['all', 'All', () => true],
];

/** The clubs that play, by name. */
export const clubsIn = (
  leagues: readonly { name: string; matches: readonly Match[] }[],
): StarClub[] => {
  const clubs = new Map<string, StarClub>();
  for (const { name: league, matches } of leagues) {
    for (const { id, name, crest } of teamsIn(matches)) {
      const key = String(id);
      if (clubs.has(key)) continue;
      const picture = isSecureLink(crest) ? crest : null;
      clubs.set(key, { id: key, name: name || key, crest: picture, league });
    }
  }
  return [...clubs.values()].sort((a, b) => a.name.localeCompare(b.name));
};

export interface StarData {
  clubs: readonly StarClub[];
  stars: Stars;
  cands: Awaited<ReturnType<Services['starPicks']['fetchCandidates']>>;
  nationalIds: ReadonlySet<string>;
}

export const casesOf = (
  { clubs, stars, cands, nationalIds }: StarData,
  picks: StarPicks,
  blobs: LoadedPictures,
  now: number,
): StarCase[] => {
  const shownStars = applyStarPicks(stars, picks, blobs, nationalIds);
  return clubs.map(club => {
    const { id } = club;
    const [star, shown, pick] = [stars[id], shownStars[id], picks[id]];
    const outdated = photoStaleNote(pick, shown?.photo ?? star?.photo, now);
    return { club, star, shown, pick, cands: cands[id], outdated };
  });
};

/** The picture that an undecided club can take unseen: a cut-out from this season, in the club's own shirt. */
export const readyCutout = (one: StarCase, now: number): Candidate | undefined =>
  isOpen(one)
    ? one.cands?.list?.find(
        ({ url, kind, clubMatch }) => clubMatch && kind === 'cutout' && isThisSeasonPhoto(url, now),
      )
    : undefined;
