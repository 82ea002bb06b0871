/*
 * Checks that the line's id decides whether a number is spoken as a tile name or as digits, in
 * English and Arabic, and that a missing number leaves no placeholder behind.
 */
import { expect, test } from 'vitest';
import { calledName, spokenLine } from './spokenLine';

test.each([
  ['en', 'sp4', 'No {n}s, {name}?', { a: 0 }, 'No blanks, Ann?'],
  ['ar', 'sp4', 'مفيش {n} يا {name}؟', { a: 4 }, 'مفيش جهار يا Ann؟'],
  ['en', 'so3', '{n} in a row!', { a: 3 }, '3 in a row!'],
  ['ar', 'so3', '{n} ورا بعض!', { a: 3 }, '3 ورا بعض!'],
  ['en', 'nfh5', '{n} is finished, {name}.', { a: 0 }, 'Blank is finished, Ann.'],
  ['en', 'nfc1', 'That {n}-{m} had to go.', { a: 6, b: 5 }, 'That 6-5 had to go.'],
  ['ar', 'nfc1', 'خلصت من {t}.', { a: 6, b: 5 }, 'خلصت من شيش بيش.'],
  ['en', 'nfo1', 'Out with the {d}, {name}.', { a: 6 }, 'Out with the double six, Ann.'],
  ['en', 'fm1', 'Nothing, {name}? {n}{d}', {}, 'Nothing, Ann? '],
])('in "%s", %s "%s" with %o is said as "%s"', (lang, id, text, numbers, said) => {
  // A row with `{}` leaves `a` and `b` undefined, so its `{n}` and `{d}` must turn into empty
  // strings.
  const event = { k: 'emote', n: 7, seat: 1, to: 0, id, ...numbers } as const;
  expect(spokenLine(lang, event, text, calledName('Ann (bot)'))).toBe(said);
});
