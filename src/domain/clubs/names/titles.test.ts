/*
 * Checks which teams and players a headline is taken to name, giving near misses as much room as
 * hits. Each row of the title table lists teams that must be found and teams that must not, and
 * both lists are tried without and with the other teams known. The smaller tests cover a word
 * shared by two teams, absent input, and when a player's last name is enough.
 */
import { expect, test } from 'vitest';
import { titleMentionsPlayerOfTeam, titleMentionsTeam } from './titles';

const TEAMS = {
  sporting: { id: 1, name: 'Sporting Clube de Portugal', short: 'Sporting CP' },
  athletic: { id: 3, name: 'Athletic Club', short: 'Athletic' },
  inter: { id: 4, name: 'FC Internazionale Milano', short: 'Inter' },
  amed: { id: 7, name: 'Amed SFK' },
  city: { id: 8, name: 'Manchester City FC', short: 'Man City' },
  hull: { id: 9, name: 'Hull City AFC' },
  casaPia: { id: 10, name: 'Casa Pia AC' },
  parisFc: { id: 11, name: 'Paris FC', short: 'Paris FC' },
  psg: { id: 12, name: 'Paris Saint-Germain FC', short: 'PSG' },
  nice: { id: 13, name: 'OGC Nice', short: 'Nice' },
  vitoria: { id: 14, name: 'Vitória SC' },
  ahly: { id: 15, name: 'Al Ahly' },
  sunderland: { id: 16, name: 'Sunderland AFC' },
  metz: { id: 17, name: 'FC Metz', short: 'Metz' },
};
type Key = keyof typeof TEAMS;
const ALL = Object.values(TEAMS);

/** Title -> the teams it names, and the ones it merely seems to. */
const TITLES: [title: string, named: Key[], notNamed: Key[]][] = [
  ['Mardin 1969 Spor - Batman Petrolspor | 14. Hafta Maç ÖZETİ', [], ['sporting']],
  ['Moreirense vs Sporting CP | HIGHLIGHTS', ['sporting'], []],
  ['INTER-COMO 2-0 | HIGHLIGHTS', ['inter'], []],
  ['Inter Miami vs. Charlotte FC | MLS Highlights', [], ['inter']],
  ['Oldham Athletic vs. Sheffield Wednesday | FA Cup Highlights', [], ['athletic']],
  ['Athletic Club vs Osasuna', ['athletic'], []],
  ['Galatasaray - Amed SF | 11. HAFTA MAÇ ÖZETİ', ['amed'], []],
  ["Hull City's best players", ['hull'], ['city']],
  ['hull city until I die', ['hull'], ['city']],
  ['The hull of a ship in the city', ['hull'], []], // every word of the name is there
  ['The hull of a ship', [], ['hull']],
  ['Man City 3-0 Fulham', ['city'], ['hull']],
  ['Il Grifone Cade in Casa GENOA-MILAN', [], ['casaPia']],
  ['Casa Pia vs Alverca', ['casaPia'], []],
  ['Paris Saint-Germain vs Troyes', ['psg'], ['parisFc']],
  ['PSG 3-0 Metz', ['psg', 'metz'], ['parisFc']],
  ['Paris FC 1-0 Metz', ['parisFc', 'metz'], ['psg']],
  ['Paris FC - PSG : le derby', ['parisFc', 'psg'], []],
  ['Nice vs Lyon', ['nice'], []],
  ['Lyon - NICE 2-1', ['nice'], []],
  ['Nice goal by Salah', [], ['nice']],
  ['A nice goal', [], ['nice']],
  ['Guimarães 1-1 Porto', ['vitoria'], []],
  ['Al Ahly 2-0 Pyramids highlights', ['ahly'], []],
  ['ملخص مباراة الأهلي والزمالك', ['ahly'], []],
  ['Mamelodi Sundowns vs USMA Alger', [], ['sunderland']],
];

// For a generic word the neighbour decides. "Inter Miami" splits into "Inter", " ", "Miami": only
// a blank lies between, and "Miami" is capitalised and neither a filler nor a partner word, so
// Inter is not named. In "INTER-COMO" the hyphen cuts the two apart, and Inter stands alone.
test.each(TITLES)('%s', (title, named, notNamed) => {
  // Passing undefined brings in the default NO_TEAMS; ALL lets the other teams shape the profile.
  // The expected answers are the same for both.
  for (const universe of [undefined, ALL]) {
    const says = (key: Key) => titleMentionsTeam(title, TEAMS[key], universe);
    // Filtering down to the wrong keys makes a failure show which teams were misjudged, not just
    // that one was.
    expect(named.filter(key => !says(key))).toEqual([]);
    expect(notNamed.filter(says)).toEqual([]);
  }
});

test('a word that two teams of the list share names neither alone', () => {
  const rovers = { id: 1, name: 'Bristol Rovers' };
  const northern = { id: 2, name: 'Northern Ireland' };
  const ireland = { id: 3, name: 'Ireland' };
  expect(titleMentionsTeam('Ireland 1-0 Wales', northern)).toBe(true);
  // Only the list differs from the line before: once a team called just "Ireland" is known, that
  // word no longer stands for Northern Ireland.
  expect(titleMentionsTeam('Ireland 1-0 Wales', northern, [ireland, northern, rovers])).toBe(false);
  expect(titleMentionsTeam('Northern Ireland 1-0 Wales', ireland, [ireland, northern])).toBe(false);
});

test('anything may come in', () => {
  expect(titleMentionsTeam(undefined, TEAMS.hull)).toBe(false);
  // An empty team gets past the null check, so the profile has to cope with a team that has no
  // name; null returns before a profile is built.
  expect(titleMentionsTeam('Hull', {})).toBe(false);
  expect(titleMentionsTeam('Hull', null)).toBe(false);
});

// A last name counts from four letters on, and only beside the club if one is given: "Silva"
// passes with Man City in the title and fails with Chelsea. The Arabic title matches first, so its
// lack of the club does not matter.
test.each([
  ['Jude Bellingham signs', 'Jude Bellingham', null, true],
  ['Silva scores for Man City', 'Bernardo Silva', TEAMS.city, true],
  ['Silva scores for Chelsea', 'Bernardo Silva', TEAMS.city, false],
  ['Silva scores', 'Bernardo Silva', null, true],
  ['Son scores', 'Heung-min Son', null, false], // too short to be telling
  ['هدف محمد صلاح', 'Mohamed Salah', TEAMS.city, true],
])('%s is about %s', (title, name, team, about) => {
  expect(titleMentionsPlayerOfTeam(title, { name }, team)).toBe(about);
});
