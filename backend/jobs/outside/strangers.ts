import { clubOfCode } from '../../football/clubs';
import type { Football } from '../../football/football';

/**
 * Team records from two other sources, which no match mentions. Among them, the report on clubs finds one that is
 * certainly a known club, one to look at, one that only sounds like a known one, and one that came twice.
 */

const KNOWN_SQUAD = 14;

interface Stranger {
  name: string;
  short?: string;
  tla?: string;
  venue?: string;
  founded?: number;
  squad?: { id: string; name: string; dateOfBirth: string }[];
}

const initialOf = (name: string): string => name.replace(/^(\S)\S*/, '$1.');

const squadOf = (football: Football, tla: string): Stranger['squad'] =>
  football
    .squad(clubOfCode(tla).id)
    .slice(0, KNOWN_SQUAD)
    .map(({ id, name, dateOfBirth }) => ({ id: `sf${id}`, name: initialOf(name), dateOfBirth }));

const YOUTHS = [
  'Alfie Pemberley',
  'Callum Thistlewood',
  'Dele Okonjo',
  'Ewan Brackenridge',
  'Finley Marlowe',
  'Harvey Stannard',
  'Isaac Quillfeather',
  'Jude Ravenscroft',
  'Kofi Amankwah',
  'Leo Winterbourne',
  'Oskar Lindqvistson',
].map((name, place) => ({
  id: `es9${place}`,
  name,
  dateOfBirth: `2007-0${1 + (place % 9)}-${11 + place}`,
}));

const strangers = (football: Football): Readonly<Record<string, Stranger>> => ({
  sf42: { name: 'Arsenal', tla: 'ARS', squad: squadOf(football, 'ARS') },
  es363: { name: 'Chelsea', founded: clubOfCode('CHE').founded },
  es20044: { name: 'Liverpool U21', squad: YOUTHS },
  sf5216: { name: 'Flamengo', tla: 'FLA', venue: 'Maracanã', founded: 1895 },
  sf9881: { name: 'CR Flamengo', tla: 'FLA', venue: 'Estádio do Maracanã', founded: 1895 },
  es5: { name: 'Boca Juniors', founded: 1905 },
  es256: { name: 'Celtic', founded: 1887 },
  es187: { name: 'LA Galaxy', founded: 1994 },
  es929: { name: 'Urawa Reds', founded: 1950 },
  sf2036: { name: 'Raja Casablanca', founded: 1949 },
  sf7790: { name: 'Mamelodi Sundowns', founded: 1970 },
  sf3052: { name: 'Dinamo Zagreb', founded: 1911 },
});

export const strangerWrites = (football: Football): Record<string, unknown> =>
  Object.fromEntries(
    Object.entries(strangers(football)).map(([id, { short, ...team }]) => [
      `cache_v2/teams/${id}`,
      { id, ...team, short: short ?? team.name, shortName: short ?? team.name },
    ]),
  );
