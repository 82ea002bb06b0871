/*
 * Vitest cases for the rivalry rules: which pairs are a derby, what else makes a match special,
 * how a card is dressed and how a surname is cut. They call the real functions, so the expected
 * names and keys also pin the rows of the data file. The derby list is compared in order, because
 * the first rule that fits a pair wins.
 */
import { expect, test } from 'vitest';
import { DERBY_LIST, findDerby, rivalryTheme, specialMatch, surnameOf } from './rivalries';

/**
 * `more` is spread last, so a row can add a league, a competition or a stage to the two names.
 */
const game = (home: string, away: string, more = {}) => ({
  homeTeam: { name: home },
  awayTeam: { name: away },
  ...more,
});

test.each([
  ['Real Madrid CF', 'FC Barcelona', 'El Clásico'],
  ['Chelsea FC', 'Arsenal FC', 'London Derby'],
  ['Real Madrid CF', 'Club Atlético de Madrid', 'Madrid Derby'],
  ['FC Internazionale Milano', 'AC Milan', 'Derby della Madonnina'],
  ['Inter Milan', 'Juventus FC', "Derby d'Italia"],
  ['Beşiktaş JK', 'Fenerbahçe SK', 'Istanbul Derby'],
  ['Paris Saint-Germain FC', 'Olympique de Marseille', 'Le Classique'],
  ['FC Barcelona', 'RCD Espanyol de Barcelona', 'Catalan Derby'],
  ['SL Benfica', 'Sporting Clube de Portugal', 'Lisbon Derby'],
  ['Arsenal FC', 'Everton FC', undefined],
  ['', 'Arsenal FC', undefined],
])('%s v %s: %s', (home, away, name) => {
  // `findDerby` gives null for no derby and for an empty side; `?.` turns that into undefined,
  // hence the undefined in the table.
  expect(findDerby(game(home, away))?.name).toBe(name);
});

test('a short name alone tells the club', () => {
  // The name and the short name are joined before folding, so an empty full name still leaves a
  // word to match.
  const match = { homeTeam: { name: '', short: 'Spurs' }, awayTeam: { name: 'Arsenal FC' } };
  expect(findDerby(match)?.name).toBe('North London Derby');
});

// Each of these once counted as a derby, for a word that belongs to the neighbour.
test.each([
  ['Real Madrid CF', 'RCD Espanyol de Barcelona'],
  ['Paris FC', 'Olympique de Marseille'],
  ['SL Benfica', 'Sporting Clube de Braga'],
])('%s v %s is neither a derby nor a big match', (home, away) => {
  // Both are checked because a pair that is no derby could still pass as two giants; each path
  // drops the borrowed words by itself.
  expect(findDerby(game(home, away))).toBeNull();
  expect(specialMatch(game(home, away))).toBeNull();
});

test('the keys are those that stored pictures lie under', () => {
  // Where rivalries share a name, the slug of both patterns is added: `\bchelsea\b` becomes
  // "bchelsea-b". Rewording such a pattern changes its key.
  expect(DERBY_LIST.map(derby => derby.key)).toEqual([
    'el-clasico',
    'madrid-derby',
    'catalan-derby',
    'seville-derby',
    'basque-derby',
    'north-london-derby',
    'north-west-derby',
    'manchester-derby',
    'merseyside-derby',
    'tyne-wear-derby',
    'london-derby-barsenal-b-bchelsea-b',
    'london-derby-bchelsea-b-btottenham-b-bspurs-b',
    'roses-rivalry',
    'derby-della-madonnina',
    'derby-d-italia',
    'derby-della-capitale',
    'derby-della-mole',
    'derby-del-sole',
    'der-klassiker',
    'revierderby',
    'le-classique',
    'derby-du-rhone',
    'o-classico',
    'lisbon-derby',
    'intercontinental-derby',
    'istanbul-derby-bgalatasaray-b-bbesiktas-b',
    'istanbul-derby-bfenerbahce-b-bbesiktas-b',
    'riyadh-derby',
    'jeddah-derby',
    'saudi-classic-bal-hilal-b-bal-ittihad-b',
    'saudi-classic-bal-hilal-b-bal-ahli-b',
    'cairo-derby',
  ]);
  // A row is a classic when it carries a tag of its own.
  expect(DERBY_LIST.filter(derby => derby.kind === 'classic')).toHaveLength(9);
});

// The rows follow the order of the checks: nations, final, other knockout stages, giants.
// "SEMI_FINALS" contains "FINAL" too, so the final has to rule out "SEMI".
test.each([
  [{ leagueId: 9006, stage: 'FINAL' }, 'FIFA World Cup'], // national teams come first
  [{ competition: { id: 9005 } }, 'International'],
  [{ leagueId: 2001, stage: 'SEMI_FINALS' }, 'Knockout tie'],
  [{ leagueId: 2001, stage: 'FINAL' }, 'The Final'],
  [{ leagueId: 2001, stage: 'GROUP_STAGE' }, 'Big match'],
  [{ leagueId: 2002 }, 'Big match'],
])('%o is special: %s', (more, name) => {
  expect(specialMatch(game('Bayer 04 Leverkusen', 'FC Bayern München', more))?.name).toBe(name);
});

test('the same names always dress a card the same way', () => {
  // The text is hashed in small letters. With 32-bit FNV-1a, "abc" gives 440920331; shifted right
  // by 5 that is 13778760, which 6 divides evenly, so `anim` is 0.
  expect(rivalryTheme('ABC')).toEqual({
    c1: '#ff4d8d',
    c2: '#ffb347',
    c3: '#ffffff',
    motif: '⚔️',
    anim: 0,
    pat: 1,
    font: 1,
  });
  expect(rivalryTheme('Zamalek SC Al Ahly SC').motif).toBe('🏺');
});

test.each([
  ['AC Milan FC Internazionale Milano', true],
  ['Inter Milan', true], // the two by their short names
  ['FC Internazionale Milano Juventus FC', false],
  ['Juventus FC FC Internazionale Milano', false],
])('"%s" wears the colours of the Milan derby: %s', (names, worn) => {
  // With Juventus in the text the first "milan" is cut, which leaves "fc internazionale o juventus
  // fc" and no second club to find.
  expect(rivalryTheme(names).motif === '🌙').toBe(worn);
});

test.each([
  ['Tom van Arden', 'van Arden'],
  ['Ronaldinho', 'Ronaldinho'],
  ['', ''],
])('surname of "%s"', (name, surname) => {
  // Only the first word goes, so "van" stays; a single word is kept whole.
  expect(surnameOf(name)).toBe(surname);
});
