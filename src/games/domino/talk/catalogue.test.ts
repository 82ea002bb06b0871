/*
 * Checks the catalogue against generated lines: its ids and texts, the layering, the id parser,
 * flavours, vocatives and tile names. The catalogue builds its tables while it is imported, so the
 * mock of `./lines` has to be in force before that.
 */
import { expect, test, vi } from 'vitest';

/** Every line says its language and its id, so that one in the wrong place is noticed. */
vi.mock('./lines', async () => {
  const { LINE_LISTS } = await import('./lineLists');
  const lines = (lang: string) =>
    LINE_LISTS.map(({ key, count }) => [
      key,
      Array.from({ length: count }, (_, index) => `${lang} ${key}${index + 1}`),
    ]);
  return { WORDS: { en: Object.fromEntries(lines('en')), ar: Object.fromEntries(lines('ar')) } };
});

const { DominoBanter: talk } = await import('./catalogue');
const { buildCatalogue } = await import('./buildCatalogue');
const { DominoBanter2 } = await import('./banter2');
const { DominoVoice } = await import('./voicePacks');

const allIds = () => [...talk.ids(), ...talk.famIds(), ...['f', 's', 'x'].flatMap(talk.chipIds)];

test('every id has its own line in both languages', () => {
  // By tier that is 339 fun, 386 spicy and 464 savage lines. Fun has 31 categories of 8 lines,
  // 248, plus 91 further ones.
  expect(talk.ids()).toHaveLength(1189);
  // `x112` is tier `x`, category `1`, place 12: 10 basic lines and 2 more.
  expect([talk.ids()[0], talk.ids().at(-1)]).toEqual(['fs1', 'x112']);
  // Narration has 15 * 8 * 3 + 6 = 366 lines and back-talk 6 * 8 * 3 = 144.
  expect(talk.famIds()).toHaveLength(510);
  expect([talk.famIds()[0], talk.famIds().at(-1)]).toEqual(['nfa1', 'txj8']);
  for (const lang of ['en', 'ar']) {
    const lines = allIds().map(id => [`e_${id}`, `${lang} ${id}`]);
    expect(talk.dict(lang)).toEqual(Object.fromEntries(lines));
  }
  expect(talk.dict('fr')).toEqual({});
});

test('the layers hold as much as they should, and a pack touches only what is there', () => {
  const { s, x, n } = DominoVoice;
  const sizes = [s?.en?.fix, x?.en?.fix, n?.narr?.en?.fix, n?.back?.en?.fix].map(
    fix => Object.keys(fix ?? {}).length,
  );
  expect(sizes).toEqual([62, 70, 13, 7]);
  // `buildCatalogue` writes into `NARR`, hence the clone. The pack below has no `n` part, so the
  // overlays change nothing.
  const tables = { ...DominoBanter2, NARR: structuredClone(DominoBanter2.NARR) };
  // Spicy `b` has 12 lines when fixes run: place 12 is the last, 13 is still too far although a
  // line is added later, 0 is before the first, and `gg` is no line id.
  const pack = { fix: { sb12: 'new', sb13: 'late', sb0: 'none', gg: 'odd' }, add: { b: ['more'] } };
  const { TEXT } = buildCatalogue(tables, { s: { en: pack } });
  expect(TEXT.en.s.b!.slice(10)).toEqual(['en sb11', 'new', 'more']);
  expect(TEXT.ar.s.b).toHaveLength(12);
  // Without a pack only base and extra lines count: savage `b` has 10 + 4, `w` has 10 + 3, and `z`
  // still lacks its further lines.
  const counts = ['s', 'b', 'r', 'w', '5', '1', 'z'].map(category => TEXT.en.x[category]!.length);
  expect(counts).toEqual([10, 14, 14, 13, 13, 10, 10]);
});

// In `x412_0f` the place is 12, the prefix 0 and the suffix the sixth. `fb3_70` has a prefix above
// 6, so its tail is not split off, yet its tier is still read from the start.
test.each([
  ['fb3_20', 'fb3', 2, 0, 'f'],
  ['x412_0f', 'x412', 0, 6, 'x'],
  ['nxo14', 'nxo14', 0, 0, 'x'],
  ['tse2_3', 'tse2', 3, 0, 's'],
  ['fb3_70', 'fb3_70', 0, 0, 'f'],
  ['uxj5', 'uxj5', 0, 0, 'x'],
  ['uxk1', 'uxk1', 0, 0, ''],
  ['gg', 'gg', 0, 0, ''],
  ['FB3', 'FB3', 0, 0, ''],
  ['', '', 0, 0, ''],
])('%s is the line %s with flavours %i and %i, of tier "%s"', (id, line, p, s, tier) => {
  expect(talk.split(id)).toEqual({ id: line, p, s });
  expect(talk.tierOf(id)).toBe(tier);
});

test('flavours go around a line, and one event calls people the same on every device', () => {
  expect(talk.compose('ar', 's', 'line', 2, 0)).toBe('ar prefix_s2 line');
  expect(talk.compose('fr', 's', 'line', 0, 6)).toBe('line en suffix_s6');
  expect(talk.compose('en', 's', 'line', 7, 0)).toBe('line');
  expect(talk.compose('en', 'n', 'line', 1, 1)).toBe('line');
  // 5 * 7 + 2 * 3 = 41, and 41 % 10 = 1 is the second name. Below, NaN counts as 0, which leaves
  // 6, the seventh name.
  expect(talk.vocative('en', 5, 2)).toBe('en vocatives2');
  expect(talk.vocative('fr', Number.NaN, 2)).toBe('en vocatives7');
});

test.each([
  [0, 3, 'blank-3', 'سه'],
  [3, 0, '3-blank', 'سه'],
  [6, 4, '6-4', 'شيش جهار'],
  [4, 6, '4-6', 'جهار شيش'],
  [5, 5, 'double five', 'الدبش'],
  [0, 0, 'double blank', 'البلاطة'],
])('the tile %i-%i is called %s and %s', (a, b, en, ar) => {
  expect([talk.tileName('en', a, b), talk.tileName('ar', a, b)]).toEqual([en, ar]);
});
