import { CLUB_ROWS, type ClubRow, GUEST_ROWS, type Pattern } from './clubs.data';

export interface Club {
  id: number;
  name: string;
  short: string;
  tla: string;
  colors: readonly [string, string, ...string[]];
  pattern: Pattern;
  strength: number;
  /** A national side. */
  national: boolean;
  /** Competitions that it plays in; the first one is its own league. */
  leagueIds: readonly number[];
  city?: string;
  venue?: string;
  capacity?: number;
  founded?: number;
}

/** So high that records keyed by ids never look like lists; each league has room for 100 clubs. */
const FIRST_ID = 5100;
const IDS_PER_LEAGUE = 100;

export const FRIENDLIES = 9005;
/** Egypt's qualifiers for the Africa Cup. */
export const QUALIFIERS = 9017;

const guestLeagues = (tla: string): number[] =>
  Object.entries(GUEST_ROWS)
    .filter(([, guests]) => guests.split(' ').includes(tla))
    .map(([league]) => Number(league));

const clubOf = (
  [name, short, tla, colors, pattern, strength, city, venue, capacity, founded]: ClubRow,
  id: number,
  leagueId: number,
): Club => ({
  id,
  name,
  short,
  tla,
  colors: colors.split(' ') as [string, string],
  pattern,
  strength,
  national: leagueId === FRIENDLIES,
  leagueIds: [leagueId, ...guestLeagues(tla)],
  city,
  venue,
  capacity,
  founded,
});

/** The order in which leagues were given their ids; new ones go to the end. */
const HOME_LEAGUES = [2021, 2014, 2002, 2019, 9001, FRIENDLIES, 2003, 2017, 9002, 9003];

export const CLUBS: readonly Club[] = HOME_LEAGUES.flatMap((leagueId, league) =>
  CLUB_ROWS[leagueId]!.map((row, place) =>
    clubOf(row, FIRST_ID + league * IDS_PER_LEAGUE + place, leagueId),
  ),
);

const byId = new Map(CLUBS.map(club => [club.id, club]));
const byTla = new Map(CLUBS.map(club => [club.tla, club]));

export const clubById = (id: unknown): Club | undefined => byId.get(Number(id));

/** By its three-letter code, as the season's own tables name it. */
export const clubOfCode = (tla: string): Club => {
  const club = byTla.get(tla);
  if (!club) throw new Error(`No club is called ${tla}`);
  return club;
};

export const clubsOf = (leagueId: number): Club[] =>
  CLUBS.filter(club => club.leagueIds.includes(leagueId));
