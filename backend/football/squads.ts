import type { Player } from '../../src/domain/match/match';
import { CLUBS, type Club, clubOfCode } from './clubs';
import { LEAGUE_ORIGINS, ORIGINS } from './names.data';
import { between, pick, type Random, randomFor } from './random';

export type Line = 'GK' | 'DEF' | 'MID' | 'FWD';

export interface Footballer extends Required<Omit<Player, 'photo' | 'photoLinked' | 'id'>> {
  id: number;
  line: Line;
}

export type Squads = ReadonlyMap<number, readonly Footballer[]>;

type Place = readonly [Line, position: string, shirt: number];

/** The places of a squad in the order of its player ids; the first eleven are the starters of a 4-3-3. */
const PLACES: readonly Place[] = [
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
  ['GK', 'Goalkeeper', 13],
  ['DEF', 'Centre-Back', 15],
  ['MID', 'Central Midfield', 18],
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

/** This many players, the first of a squad, are there for a match: eleven start, the others sit on the bench. */
export const MATCH_SQUAD = 20;

/** Plays for club and country under one id, and is named in the headlines of both. */
export const INTERNATIONAL = { club: 'AHL', country: 'EGY', place: 9 } as const;

/** A player's id begins with the club's. */
export const IDS_PER_CLUB = 100;
const OLDEST_BIRTH_YEAR = 1991;
const YOUNGEST_BIRTH_YEAR = 2008;

const surname = (name: string): string => name.slice(name.indexOf(' ') + 1);

/** Gives out names from a country, none of them twice. */
const createNames = () => {
  const given = new Set<string>();
  return (random: Random, country: string, teammates: readonly Footballer[]): string => {
    const { first, last } = ORIGINS[country]!;
    const [firsts, surnames] = [first.split(' '), last.split(',')];
    // Goal clips name the scorer by surname alone.
    const taken = new Set(teammates.map(player => surname(player.name)));
    const free = surnames.filter(name => !taken.has(name));
    let name = '';
    do name = `${pick(random, firsts)} ${pick(random, free)}`;
    while (given.has(name));
    given.add(name);
    return name;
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
  return LEAGUE_ORIGINS[club.leagueIds[0]!]!.split(',');
};

/** Everybody who plays, by club. All squads are made together, so that no name comes twice. */
export const makeSquads = (seed: number): Squads => {
  const nameFor = createNames();
  const squads = new Map<number, Footballer[]>();
  for (const club of CLUBS) {
    const random = randomFor(seed, 'squad', club.id);
    const squad: Footballer[] = [];
    squads.set(club.id, squad);
    // Clubs come before countries, so the player who plays for both is already there.
    const star =
      club.tla === INTERNATIONAL.country
        ? squads.get(clubOfCode(INTERNATIONAL.club).id)![INTERNATIONAL.place]!
        : null;
    for (const [place, [line, position, shirtNumber]] of PLACES.entries()) {
      if (star && place === INTERNATIONAL.place) {
        squad.push(star);
        continue;
      }
      const nationality = pick(random, originsOf(club, place));
      squad.push({
        id: club.id * IDS_PER_CLUB + place,
        name: nameFor(random, nationality, star ? [...squad, star] : squad),
        line,
        position,
        shirtNumber,
        dateOfBirth: birthday(random),
        nationality,
      });
    }
  }
  return squads;
};
