import type { Player } from '../../src/domain/match/match';
import { CLUBS, type Club, clubOfCode } from './clubs';
import { COMPLETE_CLUBS } from './clubs.data';
import { LEAGUE_ORIGINS, ORIGINS } from './names.data';
import { between, pick, type Random, randomFor, shuffled } from './random';

export type Line = 'GK' | 'DEF' | 'MID' | 'FWD';

export interface Footballer extends Required<Omit<Player, 'photo' | 'photoLinked' | 'id'>> {
  id: number;
  line: Line;
}

export type Squads = ReadonlyMap<number, readonly Footballer[]>;

type Place = readonly [Line, position: string, shirt: number];

/** The places of a squad in the order of its player ids; the first eleven are the starters of a 4-3-3. */
const ELEVEN: readonly Place[] = [
  ['GK', 'Goalkeeper', 1],
  ['DEF', 'Left-Back', 3],
  ['DEF', 'Centre-Back', 4],
  ['DEF', 'Centre-Back', 5],
  ['DEF', 'Right-Back', 2],
  ['MID', 'Defensive Midfield', 6],
  ['MID', 'Central Midfield', 8],
  ['MID', 'Attacking Midfield', 10],
  ['FWD', 'Left Winger', 11],
  ['FWD', 'Centre-Forward', 9],
  ['FWD', 'Right Winger', 7],
];
const BENCH: readonly Place[] = [
  ['GK', 'Goalkeeper', 13],
  ['DEF', 'Centre-Back', 15],
  ['MID', 'Central Midfield', 18],
];
const RESERVES: readonly Place[] = [
  ['FWD', 'Centre-Forward', 19],
  ['MID', 'Attacking Midfield', 20],
  ['DEF', 'Left-Back', 21],
  ['DEF', 'Right-Back', 22],
  ['FWD', 'Right Winger', 17],
  ['MID', 'Defensive Midfield', 16],
  ['GK', 'Goalkeeper', 31],
  ['MID', 'Central Midfield', 14],
  ['DEF', 'Centre-Back', 24],
  ['FWD', 'Left Winger', 27],
  ['MID', 'Central Midfield', 33],
];

/** So many of a squad, its first, can play on a day: eleven start, the others sit on the bench. */
export const MATCH_SQUAD = 20;

/** Plays for club and country under one id, and is named in the headlines of both. */
export const INTERNATIONAL = { club: 'AHL', country: 'EGY', place: 9 } as const;

/** A player's id begins with that of his club. */
export const IDS_PER_CLUB = 100;
const OLDEST_BIRTH_YEAR = 1991;
const YOUNGEST_BIRTH_YEAR = 2008;

const surname = (name: string): string => name.slice(name.indexOf(' ') + 1);

/** Gives out the names of each country, none of them twice. */
const nameSource = (seed: number) => {
  const mix = (country: string, purpose: string, families: string): string[] => {
    const names = ORIGINS[country]!.first.split(' ').flatMap(first =>
      families.split(',').map(last => `${first} ${last}`),
    );
    return shuffled(randomFor(seed, purpose, country), names);
  };
  const lists = new Map(
    Object.entries(ORIGINS).map(([country, { last }]) => [country, mix(country, 'names', last)]),
  );

  return {
    next: (country: string, teammates: readonly Footballer[]): string => {
      const names = lists.get(country)!;
      // A goal clip tells the scorer by the surname alone.
      const taken = new Set(teammates.map(player => surname(player.name)));
      const place = names.findIndex(name => !taken.has(surname(name)));
      return names.splice(Math.max(0, place), 1)[0] ?? `${country} Player`;
    },
    /** A whole squad needs more family names than a first eleven. */
    addOthers: (): void => {
      for (const [country, names] of lists) {
        names.push(...mix(country, 'other names', ORIGINS[country]!.others));
      }
    },
  };
};

const birthday = (random: Random): string => {
  const day = Date.UTC(
    between(random, OLDEST_BIRTH_YEAR, YOUNGEST_BIRTH_YEAR),
    between(random, 0, 11),
    between(random, 1, 28),
  );
  return new Date(day).toISOString().slice(0, 10);
};

const originsOf = (club: Club, place: number): string[] => {
  if (club.national) return [club.name];
  if (club.tla === INTERNATIONAL.club && place === INTERNATIONAL.place) {
    return [clubOfCode(INTERNATIONAL.country).name];
  }
  return LEAGUE_ORIGINS[club.leagueIds[0]!]!.split(' ');
};

/** Everybody who plays, by club. All squads are made together, so that no name comes twice. */
export const makeSquads = (seed: number): Squads => {
  const names = nameSource(seed);
  const squads = new Map<number, Footballer[]>(CLUBS.map(({ id }) => [id, []]));
  // Clubs come before countries, so the one who plays for both is already there.
  const starOf = (club: Club): Footballer | undefined =>
    club.tla === INTERNATIONAL.country
      ? squads.get(clubOfCode(INTERNATIONAL.club).id)![INTERNATIONAL.place]
      : undefined;

  const fill = (club: Club, places: readonly Place[], purpose: string): void => {
    const random = randomFor(seed, purpose, club.id);
    const squad = squads.get(club.id)!;
    const star = starOf(club);
    for (const [line, position, shirtNumber] of places) {
      const place = squad.length;
      if (star && place === INTERNATIONAL.place) {
        squad.push(star);
        continue;
      }
      const nationality = pick(random, originsOf(club, place));
      squad.push({
        id: club.id * IDS_PER_CLUB + place,
        name: names.next(nationality, star ? [...squad, star] : squad),
        line,
        position,
        shirtNumber,
        dateOfBirth: birthday(random),
        nationality,
      });
    }
  };

  const isComplete = ({ tla }: Club): boolean => COMPLETE_CLUBS.includes(tla);
  for (const club of CLUBS) {
    fill(club, [...ELEVEN, ...BENCH, ...(isComplete(club) ? RESERVES : [])], 'squad');
  }
  // Whoever nobody knows yet is named last: a longer squad changes no familiar name.
  names.addOthers();
  for (const club of CLUBS) if (!isComplete(club)) fill(club, RESERVES, 'reserves');
  return squads;
};
