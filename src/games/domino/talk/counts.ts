/**
 * How many lines each kind of table talk has. The referee draws line numbers from this table and the
 * catalogue is checked against it, so it is written only here.
 */

/** The table's talk setting and the letter of its heat tier. */
export const BANTER = { off: '', fun: 'f', spicy: 's', savage: 'x' } as const;

export type Banter = keyof typeof BANTER;
export type TalkTier = Exclude<(typeof BANTER)[Banter], ''>;

const ALL_CATEGORIES = 'sbgmewkhvdrtupolacqynjizfx2345678901';

/** One character per category; the fun tier does without five of them. */
export const BANTER_CATS: Record<TalkTier, string> = {
  f: 'sbgmewkhvdracqynjizfx2345678901',
  s: ALL_CATEGORIES,
  x: ALL_CATEGORIES,
};

/** How many lines every category of a tier has at least. */
export const BANTER_N: Record<TalkTier, number> = { f: 8, s: 8, x: 10 };

// biome-ignore format: one row per number of lines
const MORE: Record<string, number> = {
  b: 8, g: 8, m: 8, e: 8,
  r: 7,
  w: 6,
  5: 5, 6: 5, 7: 5, 8: 5,
  s: 2, v: 2, d: 2, t: 2, u: 2, 4: 2, 1: 2,
  k: 1, h: 1, p: 1, o: 1, l: 1, a: 1, c: 1, q: 1, y: 1, n: 1, j: 1, i: 1, z: 1, f: 1, x: 1, 2: 1, 3: 1, 9: 1, 0: 1,
};

/** Further lines by category. */
export const BANTER_MORE: Record<TalkTier, Record<string, number>> = {
  f: MORE,
  s: MORE,
  x: { ...MORE, z: 7 },
};

interface LineFamily {
  cats: string;
  N: number;
  MORE: Partial<Record<TalkTier, Record<string, number>>>;
}

/** Narration ("n") and back-talk ("t"): the same categories in every tier. */
export const FAMS: Record<'n' | 't', LineFamily> = {
  n: { cats: 'abcdefghijklmno', N: 8, MORE: { x: { o: 6 } } },
  t: { cats: 'efghij', N: 8, MORE: {} },
};

export type LineFamilyLetter = keyof typeof FAMS;

/** Lines of a table category. */
export const lineCount = (tier: TalkTier, category: string): number =>
  BANTER_N[tier] + (BANTER_MORE[tier][category] ?? 0);

/** Lines of a narration or back-talk category. */
export const familyCount = (family: LineFamilyLetter, tier: TalkTier, category: string): number =>
  FAMS[family].N + (FAMS[family].MORE[tier]?.[category] ?? 0);

export const TIERS = ['f', 's', 'x'] as const satisfies readonly TalkTier[];

/** What a person can say to the bots, by the letters that the tone reader gives its ten tones. */
export const TONES = [...'abcdefghij'];
export const CHIP_VARIANTS = 5;

/** How many phrases can come before a line, and as many after it. */
export const FLAVOUR_COUNT = 6;
export const VOCATIVE_COUNT = 10;
