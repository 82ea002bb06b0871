/*
 * Checks how texts are looked up, filled in, added to and remembered. Most tests make their own
 * set of texts with `createTexts`, so a language chosen in one doesn't leak into the next.
 */
import { expect, test } from 'vitest';
import { brokenStorage, createTestStorage } from '../../../../core/device/testStorage';
import { ar } from './ar';
import { en, type TextKey } from './en';
import { createTexts, type TextName } from './i18n';

/**
 * Sorted, because a translation may put its gaps in another order; a gap that occurs twice must do
 * so in both languages.
 */
const slots = (text: string): string[] => (text.match(/\{\w+\}/g) ?? []).sort();

test('Arabic fills the same gaps as English', () => {
  const differing = (Object.keys(en) as TextKey[]).filter(
    key => slots(en[key]).join() !== slots(ar[key]).join(),
  );
  expect(differing).toEqual([]);
});

// Nothing is known of `de`, so the current language answers in its place, which is Arabic until
// `setLang`.
test('a text is looked up in its language, then in English; if there is none, its name is shown', () => {
  const texts = createTexts(createTestStorage({ 'domino.lang': 'ar' }));
  texts.learn('ar', ar);
  texts.addLang('fr', { title: 'Dominos' });
  const look = (key: string, lang?: string) => texts.t(key as TextName, undefined, lang);
  expect([look('title'), look('e_gg', 'en'), look('title', 'de')]).toEqual([
    ar.title,
    'GG',
    ar.title,
  ]);
  texts.setLang('fr');
  expect([look('title'), look('yes'), look('err_no_room')]).toEqual([
    'Dominos',
    'Yes',
    'err_no_room',
  ]);
});

// Values go in by the order of their names, so the `{x}` that comes in with `name` is filled by
// the later `x`. The `$&` stays as it is, since the replacement is a function and not a pattern.
test('gaps are filled one after another; those without a value stay as they are', () => {
  const { t } = createTexts(null);
  expect(t('tut_step', { n: 2, m: 4, extra: 1 })).toBe('2 of 4');
  expect(t('daily_streak_line', { n: 1 })).toBe('Daily streak: 1 (best {b})');
  expect(t('turn_of', { name: '$& {x}', x: 'Ra' })).toBe("$& Ra's turn");
});

test.each([
  ['ar', 'ar', true],
  ['de', 'en', false],
])('the language %s is kept as %s', (wanted, kept, rtl) => {
  const storage = createTestStorage();
  const texts = createTexts(storage);
  expect([texts.setLang(wanted), texts.lang, texts.rtl]).toEqual([kept, kept, rtl]);
  // A second set of texts on the same storage shows that the language was saved, and that it was
  // the one kept, not the one wanted.
  expect(createTexts(storage).lang).toBe(kept);
});

test('without storage, a choice lasts as long as the page', () => {
  const texts = createTexts(brokenStorage);
  expect([texts.lang, texts.setLang('ar'), texts.lang]).toEqual(['en', 'ar', 'ar']);
});

// `learn` lets known texts win, so the title stays, and it passes over `xx`, which `addLang` would
// have created.
test('texts that load later are added to known languages, and replace nothing', () => {
  const texts = createTexts(null);
  texts.learn('en', { e_fs1: 'Careful.', title: 'Tiles' });
  texts.learn('xx', { e_fs1: '…' });
  expect([texts.t('e_fs1'), texts.t('title'), texts.langs()]).toEqual([
    'Careful.',
    'Domino',
    ['en', 'ar'],
  ]);
});
