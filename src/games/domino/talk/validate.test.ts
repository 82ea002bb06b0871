/*
 * Tests talkFaults on one line, on one list and on the whole catalogue. The first two pass made-up
 * words that leave other lists empty, so each filters the answer down to the faults it is about.
 */
import { expect, test } from 'vitest';
import { talkFaults } from './validate';

// Length counts a placeholder as written: 3 × 15 characters plus 9 for ", {name}." make 54.
test.each([
  ['en', 'fm', 'Knock, knock, {name}. Nobody home?', []],
  ['en', 'fm', `${'So long a line '.repeat(3)}, {name}.`, ['54 characters, at most 53']],
  ['en', 'fm', 'A pass, {v}.', ['{v} has no value here']],
  ['en', 'xm', 'You {v}, what a pass.', ['{v} needs a comma before it']],
  ['en', 'xm', 'A pass, {v} of the table.', ['{v} ends its clause']],
  ['en', 'fm', 'A pass 😂 again', ['a character that English lines do without', 'an emoji']],
  ['ar', 'fv', 'GG يا جماعة', []],
  ['ar', 'fv', 'good يا جماعة', ['Latin letters']],
  ['ar', 'fm', 'خبط تاني يا {name}?', ['Latin punctuation: ؟ ، ؛ are right']],
  ['ar', 'xm', 'خبط تاني يا {v}', ['{v} brings its own يا']],
])('%s %s: %s', (lang, list, line, faults) => {
  const words = { en: {}, ar: {}, [lang]: { [list]: [line] } };
  // Faults of a whole list carry no line, so this drops them.
  const found = talkFaults(words).filter(fault => fault.line);
  expect(found.map(({ fault }) => fault)).toEqual(faults);
});

test('a list needs its lines, its placeholders, and no line twice', () => {
  const faultsOf = (lines: string[]) =>
    talkFaults({ en: { nfh: lines }, ar: {} })
      .filter(({ lang, at }) => lang === 'en' && at.startsWith('nfh'))
      .map(({ at, fault }) => `${at}: ${fault}`);
  // These differ only in exclamation marks, which the comparison strips, so all eight count as
  // one.
  const lines = Array.from({ length: 8 }, (_, index) => `Number {n} is dead${'!'.repeat(index)}`);
  expect(faultsOf(lines.slice(0, 2))).toEqual([
    'nfh: 6 of 8 lines still to write',
    'nfh2: already said by nfh1',
  ]);
  // Placeholders are counted only when the list has exactly its 8 lines. List faults precede the
  // repeats, hence [0].
  expect(faultsOf([...lines.slice(1), 'It is all over now'])[0]).toBe(
    'nfh: {n} stands in 7 lines: 8 to 8 of 8 are right',
  );
});

test('the words at the table are complete and follow the rules', () => {
  expect(talkFaults()).toEqual([]);
});
