import type { Player } from '../../src/domain/match';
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

/** The places of a squad in the order of its player ids; the first eleven are the starters of a 4-3-3. */
const ELEVEN: readonly [Line, position: string, shirt: number][] = [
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
const BENCH: readonly [Line, position: string, shirt: number][] = [
  ['GK', 'Goalkeeper', 13],
  ['DEF', 'Centre-Back', 15],
  ['MID', 'Central Midfield', 18],
];
const RESERVES: readonly [Line, position: string, shirt: number][] = [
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

/** Plays for club and country under one id, and is named in the headlines of both. */
export const INTERNATIONAL = { club: 'AHL', country: 'EGY', place: 9 } as const;

/** A player's id begins with that of his club. */
export const IDS_PER_CLUB = 100;
const OLDEST_BIRTH_YEAR = 1991;
const YOUNGEST_BIRTH_YEAR = 2008;

/** Gives out the names of each country, none of them twice. */
const nameSource = (seed: number) => {
  const lists = new Map<string, string[]>();
  const namesOf = (country: string): string[] => {
    const origin = ORIGINS[country]!;
    const names = origin.first
      .split(' ')
      .flatMap(first => origin.last.split(',').map(last => `${first} ${last}`));
    return shuffled(randomFor(seed, 'names', country), names);
  };
  const surname = (name: string): string => name.slice(name.indexOf(' ') + 1);

  return (country: string, teammates: readonly Footballer[]): string => {
    const names = lists.get(country) ?? namesOf(country);
    lists.set(country, names);
    // A goal clip tells the scorer by the surname alone.
    const taken = new Set(teammates.map(player => surname(player.name)));
    const place = names.findIndex(name => !taken.has(surname(name)));
    return names.splice(Math.max(0, place), 1)[0] ?? `${country} Player`;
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
  const newName = nameSource(seed);
  const squads = new Map<number, Footballer[]>();
  for (const club of CLUBS) {
    const random = randomFor(seed, 'squad', club.id);
    const places = [...ELEVEN, ...BENCH, ...(COMPLETE_CLUBS.includes(club.tla) ? RESERVES : [])];
    // Clubs come before countries, so the one who plays for both is already there.
    const star =
      club.tla === INTERNATIONAL.country
        ? squads.get(clubOfCode(INTERNATIONAL.club).id)![INTERNATIONAL.place]!
        : null;
    const squad: Footballer[] = [];
    for (const [place, [line, position, shirtNumber]] of places.entries()) {
      if (star && place === INTERNATIONAL.place) {
        squad.push(star);
        continue;
      }
      const nationality = pick(random, originsOf(club, place));
      squad.push({
        id: club.id * IDS_PER_CLUB + place,
        name: newName(nationality, star ? [...squad, star] : squad),
        line,
        position,
        shirtNumber,
        dateOfBirth: birthday(random),
        nationality,
      });
    }
    squads.set(club.id, squad);
  }
  return squads;
};
