/*
 * Runs the Arabic look-ups against the real alias tables, so a change to the data can fail here as
 * well as a change to the code. An English name is folded by `teamKey`, its key selects alias
 * rows, and the normalised title is searched for those aliases as whole words. Keys and tables are
 * checked first, then titles, and last the normalising that all of them rest on.
 */
import { describe, expect, test } from 'vitest';
import { CLUB_ARABIC_ALIASES, COUNTRY_ALIASES, PLAYER_ALIASES, teamKey } from './aliases';
import { normalizeArabic } from './arabicText';
import {
  aliasesForTeam,
  arabicAliasesKnown,
  arabicMentionsKnownTeam,
  arabicMentionsOtherTeam,
  arabicMentionsPlayer,
  arabicMentionsTeam,
} from './lookups';

// Drop words go from either end only while more than one word is left: "1 fsv mainz 05" loses its
// "1" and stops at "fsv", which is not in the set, and a lone "ac" stays.
test.each([
  ['FC Bayern München', 'bayern munchen'],
  ['1. FSV Mainz 05', 'fsv mainz 05'],
  ['AS Roma', 'roma'],
  ['Al Ahly SC', 'al ahly'],
  ['Türkiye', 'turkiye'],
  ['Paris FC', 'paris fc'],
  ['AC', 'ac'],
  [undefined, ''],
])('the key of %s is "%s"', (name, key) => {
  expect(teamKey(name)).toBe(key);
});

test('every row can be found by its own key and holds nothing but Arabic', () => {
  for (const [key, aliases] of [...CLUB_ARABIC_ALIASES, ...COUNTRY_ALIASES]) {
    // Countries are looked up in a map by the folded key, so one listed with a capital or an
    // accent would not be found here.
    expect(aliasesForTeam(key), key).toContainEqual([key, aliases]);
    // An alias without Arabic letters normalises to an empty string, which this pattern refuses.
    expect(
      aliases.every(alias => /^[ء-ي]+( [ء-ي]+)*$/.test(alias)),
      key,
    ).toBe(true);
  }
  // The second number counts country names, not rows, as one row may list several; a club with
  // rows in two tables counts twice in the first.
  expect([CLUB_ARABIC_ALIASES.length, COUNTRY_ALIASES.size, PLAYER_ALIASES.length]).toEqual([
    278, 176, 32,
  ]);
});

describe('an Arabic title names a team', () => {
  test.each([
    ['ملخص مباراة الأهلي والزمالك', 'Al Ahly', true],
    ['ملخص مباراة الأهلي والزمالك', 'Zamalek', true],
    ['ملخص مباراة الأهلي والزمالك', 'Al Ahli', false],
    ['ملخص مباراة الأهلي والزمالك', 'Al', false],
    ['إنتر 2 - 0 كومو | ملخص', 'FC Internazionale Milano', true],
    ['إنتر 2 - 0 كومو | ملخص', 'Como 1907', true],
    ['إنتر 2 - 0 كومو | ملخص', 'AS Roma', false],
    ['ملخص مباراة مصر ومالاوي', 'Egypt', true],
    ['هل يفوز الأَهْلـي؟', 'Al Ahly', true], // vowel signs, a stretched letter, Arabic punctuation
    ['هدف قاتل للأهلي', 'Al Ahly', true], // "for" swallows the article's alef
    ['الأهليين في الملعب', 'Al Ahly', false],
    ['طلائع الجيش يتعادل', "Tala'ea El Gaish", true],
    ['فيوتشر يفوز', 'Future FC', true],
    // One name inside another.
    ['الأهلي المصري بطلا', 'Al Masry', true],
    ['البنك الأهلي يفوز على إنبي', 'Al Ahly', false],
    ['البنك الأهلي يفوز على إنبي', 'National Bank of Egypt', true],
    ['إنتر ميلان يفوز', 'AC Milan', false],
    ['ديربي إنتر ميلان وميلان', 'AC Milan', true],
    ['جدول ترتيب الدوري المصري', 'Al Masry', false],
    ['الزمالك والاتحاد السكندري', 'Al Ittihad', false],
    ['الزمالك والاتحاد السكندري', 'Ittihad Alexandria', true],
    ['غينيا بيساو تتأهل', 'Guinea', false],
    ['النجم المصري يقود ليفربول في كأس الاتحاد', 'Al Masry', false],
    ['النجم المصري يقود ليفربول في كأس الاتحاد', 'Al Ittihad', false],
    ['الزمالك المصري يواجه الترجي', 'Al Masry', false],
    ['الزمالك المصري يواجه الترجي', 'Zamalek', true],
    ['لو مان سيتي كسب الدوري', 'Le Mans FC', false], // "if Man City wins"
    ['لو مان سيتي كسب الدوري', 'Manchester City FC', true],
    ['البنك الأهلي المصري يرعى الدوري', 'Al Masry', false], // the longest name is taken out first
    // Everyday words that are names elsewhere.
    ['صفقة الزمالك مقابل مالي كبير', 'Mali', false],
    ['وزير الشباب والرياضة يهنئ الأهلي', 'Al Shabab', false],
    ['الأهلي يعلن: تم الاتفاق', 'Al Ettifaq', false],
    ['بايرن يتأهل', 'FC Bayern München', true],
    ['Al Ahly wins', 'Al Ahly', false],
  ])('%s: %s %s', (title, name, named) => {
    // "Al" does not reach "al ahly", because a key of one word may not be continued by a longer
    // row key. "Al Ahly wins" is empty once normalised, which ends the search before any row is
    // tried.
    expect(arabicMentionsTeam(title, { name })).toBe(named);
  });
});

test('a player is found by a short Arabic form', () => {
  expect(arabicMentionsPlayer('هدف محمد صلاح اليوم', { name: 'Mohamed Salah' })).toBe(true);
  expect(arabicMentionsPlayer('هدف محمد صلاح اليوم', { name: 'Lionel Messi' })).toBe(false);
  // An empty name gives an empty key, which `keysRelate` ties to no row.
  expect(arabicMentionsPlayer('هدف', { name: '' })).toBe(false);
});

test('a title names somebody else: what follows the first bar or colon does not count', () => {
  const teams = [{ name: 'Al Ahly' }, { name: 'FC Bayern München' }];
  expect(arabicMentionsOtherTeam('أهداف الأهلي والزمالك', teams)).toBe(true);
  expect(arabicMentionsOtherTeam('أهداف الأهلي: قناة الزمالك', teams)).toBe(false);
  expect(arabicMentionsOtherTeam('أهداف الأهلي | الدوري السعودي', teams)).toBe(false);
  expect(arabicMentionsOtherTeam('أهداف بايرن اليوم', teams)).toBe(false); // a name of another row of theirs
  expect(arabicMentionsOtherTeam('Al Ahly', teams)).toBe(false);
  expect(arabicMentionsKnownTeam('أهداف نيجيريا')).toBe(true);
  expect(arabicMentionsKnownTeam('أهداف اليوم')).toBe(false);
});

test('whether a name is known in Arabic', () => {
  expect(
    ['Egypt', 'Türkiye', 'Al Ahly', 'Amed SFK'].map(name => arabicAliasesKnown({ name })),
  ).toEqual([true, true, true, false]);
  expect(arabicAliasesKnown({ short: 'PSG' })).toBe(true);
});

test('Arabic is compared in one spelling', () => {
  // Vowel signs and the stretching stroke are deleted, not blanked, so the first word stays whole;
  // "(3)", the comma and "Cairo" become blanks that are then squeezed.
  expect(normalizeArabic('  أَهْـداف (3) الإسماعيليّة، إلى Cairo ')).toBe('اهداف الاسماعيليه الي');
});
