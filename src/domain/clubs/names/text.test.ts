/*
 * Covers the matching of Latin names: folding, comparing single words, whole team names and
 * titles, then the filter for other sports and the search for players and national sides. The
 * steps build on each other, since `sameTeamName` compares the tokens of two names through
 * `tokensMatch`.
 */
import { expect, test } from 'vitest';
import { isOtherSport } from './otherSports';
import { findNationalTeam, playerNameKeys, titleMentionsPlayer } from './players';
import { normalizeTeamName, sameTeamName, teamTokens, titleTokens, tokensMatch } from './text';

test.each([
  ['1. FC Köln', 'fc koln'],
  ['Paris Saint-Germain', 'paris saint germain'],
  ['Beşiktaş  JK', 'besiktas jk'],
  ['Bodø/Glimt', 'bodo glimt'],
])('%s folds to %s', (name, folded) => {
  expect(normalizeTeamName(name)).toBe(folded);
});

// Without the list of false friends the last three pairs would match: "rangers" is "angers" with
// one letter more, "nigeria" begins with "niger", and "zambia" and "gambia" differ in one letter
// of six.
test.each([
  ['real', 'realty', true],
  ['sevilla', 'seville', true], // one letter
  ['juve', 'juventus', true],
  ['inter', 'internazionale', false], // nine letters more
  ['rome', 'roma', false], // too short for a slip
  ['angers', 'rangers', false],
  ['niger', 'nigeria', false],
  ['zambia', 'gambia', false],
])('the words %s and %s match: %s', (a, b, match) => {
  expect(tokensMatch(a, b)).toBe(match);
  expect(tokensMatch(b, a)).toBe(match);
});

test.each([
  ['FC Köln', 'Cologne', true],
  ['FC Internazionale Milano', 'Inter', true],
  ['Bayer Leverkusen', 'Bayern Munich', false],
  ['Man Utd', 'Manchester United', false],
  ['FC', 'AC', false],
])('%s and %s are one team: %s', (a, b, same) => {
  // "FC" and "AC" leave no tokens, and an empty list must not count as a match. "man" has three
  // letters, too few to match "manchester" as its beginning.
  expect(sameTeamName(a, b)).toBe(same);
});

test('a title reads "Man Utd" as the club of Manchester, and "man" alone as it stands', () => {
  // "man" is judged by the word after it as written, so "utd" counts before it becomes "united".
  expect(titleTokens('Man Utd 2-1 Spurs')).toEqual(['manchester', 'united', 'tottenham']);
  expect(titleTokens('Man of the match')).toEqual(['man', 'of', 'the', 'match']);
});

test('token lists are safe to change, and survive a full memo', () => {
  teamTokens('Hull City').push('changed');
  // These are more names than the 5000 that the memo is given, so the last line must hold whether
  // the tokens were kept or worked out again.
  for (let club = 0; club < 5002; club++) teamTokens(`Club ${'abcdefghij'[club % 10]} ${club}`);
  expect(teamTokens('Hull City')).toEqual(['hull', 'city']);
});

test.each([
  ['Real Madrid basketball win', true],
  ['Euroleague final', true],
  ['El baloncesto del Barça', true],
  ['ريال مدريد كرة السلة', true],
  ['ملخص مواجهة الأرجنتين وإسبانيا | كأس العالم للبادل', true],
  ['سباق الفورمولا 1', true],
  ['Real Madrid 2-1 Barcelona highlights', false],
  ['Boxing Day fixtures', false],
  ['Il golfo di Napoli', false],
  ['ملخص مباراة الأرجنتين وإسبانيا | دوري الأمم', false],
  ['الأهلي بالتنسيق مع الاتحاد يحدد موعد المباراة', false], // holds the letters of "tennis"
])('%s is about another sport: %s', (title, other) => {
  expect(isOtherSport(title)).toBe(other);
});

test('a player is named by the whole name, or by a last name of four letters', () => {
  expect(playerNameKeys('Émile Smith-Rowe')).toEqual(['emile smith-rowe', 'smith-rowe']);
  expect(playerNameKeys('Son')).toEqual(['son']);
  expect(titleMentionsPlayer('Sánchez strikes late', { name: 'Alexis Sanchez' })).toBe(true);
  // Keys are sought as plain letters, so "son" alone would be found inside "person".
  expect(titleMentionsPlayer('A person of interest', { name: 'Heung-min Son' })).toBe(false);
  expect(titleMentionsPlayer('Anything', { name: '' })).toBe(false);
});

test('the national side of a country is found among clubs of its name', () => {
  const teams = {
    7: { name: 'Türkiye' },
    8: null,
    9: { name: 'Türkiye', national: true },
  };
  // The id is a string because it comes from the object's keys; the club with id 7 is passed over
  // for not being national.
  expect(findNationalTeam('turkiye', teams)).toEqual({ id: '9', name: 'Türkiye' });
  expect(findNationalTeam('', teams)).toBeNull();
  expect(findNationalTeam('Egypt', teams)).toBeNull();
});
