/*
 * Builds the finished tables once, on import, and offers the lookups over them. The id lists are
 * generated from the counts, while `dict` walks the tables themselves, so the two agree only if
 * the tables hold exactly the counted lines. To show a remark, `split` separates its id from the
 * flavour tail, `dict` has the text under the bare id, and `compose` puts the flavours around it.
 */
import { DominoBanter2 } from './banter2';
import type { Flavours } from './baseTables';
import { buildCatalogue } from './buildCatalogue';
import {
  BANTER_CATS,
  BANTER_MORE,
  BANTER_N,
  CHIP_VARIANTS,
  FAMS,
  familyCount,
  lineCount,
  type TalkTier,
  TIERS,
  TONES,
} from './counts';
import type { Lang, TextTable } from './layers';
import { AR_DBL, AR_NUM, dblName, numWord, tileName } from './naming';
import { DominoVoice } from './voicePacks';

/**
 * Everything that can be said at the table. Rooms carry line ids; each device finds the text here, in
 * its own language.
 */

const { TEXT, CHIPS, FLAV, VOC, NARR, BACK } = buildCatalogue(DominoBanter2, DominoVoice);

const numbered = (list: string, count: number): string[] =>
  Array.from({ length: count }, (_, index) => `${list}${index + 1}`);

/**
 * The order follows the tiers and then the letters of `BANTER_CATS`, and places count from 1.
 */
const ids = (): string[] =>
  TIERS.flatMap(tier =>
    [...BANTER_CATS[tier]].flatMap(category =>
      numbered(tier + category, lineCount(tier, category)),
    ),
  );

const famIds = (): string[] =>
  (['n', 't'] as const).flatMap(family =>
    TIERS.flatMap(tier =>
      [...FAMS[family].cats].flatMap(category =>
        numbered(family + tier + category, familyCount(family, tier, category)),
      ),
    ),
  );

/**
 * The tier is not checked here; it goes into the ids as given.
 */
const chipIds = (tier: string): string[] =>
  TONES.flatMap(tone => numbered(`u${tier}${tone}`, CHIP_VARIANTS));

/** The tier of a line's id; none for an emoji or a stock phrase. */
const tierOf = (id = ''): TalkTier | '' => {
  // At most one of the three groups is filled, according to the shape of the id. The pattern is
  // not tied to the end, so further digits and a flavour tail do not matter: `fb14_20` gives `f`.
  const [, family, table, chip] =
    /^(?:[nt]([fsx])[a-o]\d|([fsx])[a-z0-9]\d|u([fsx])[a-j][1-5])/.exec(id) ?? [];
  return (family ?? table ?? chip ?? '') as TalkTier | '';
};

const SUFFIXES = 'abcdef';

/** A line's id without its flavour tail, and the numbers of its prefix and suffix (0: none). */
const split = (id = ''): { id: string; p: number; s: number } => {
  // A tail is one prefix digit and an optional suffix letter. `_0c` gives prefix 0 and suffix 3;
  // in `_20` the second 0 is not among the suffixes, so -1 + 1 makes it 0. An id that does not fit
  // comes back whole without flavours.
  const [, line, prefix = 0, suffix = ''] = /^([a-z0-9]+)(?:_([0-6])([a-f0]?))?$/.exec(id) ?? [];
  return line
    ? { id: line, p: Number(prefix), s: suffix ? SUFFIXES.indexOf(suffix) + 1 : 0 }
    : { id, p: 0, s: 0 };
};

/**
 * A language other than Arabic reads the English entry.
 */
const ofLang = <Value>(table: Record<Lang, Value>, lang: string): Value =>
  table[lang === 'ar' ? 'ar' : 'en'];

/**
 * An unknown tier gets empty lists, so `compose` then returns the bare text.
 */
const flav = (lang: string, tier: string): Flavours =>
  ofLang(FLAV, lang)[tier as TalkTier] ?? { p: [], s: [] };

const compose = (lang: string, tier: string, text: string, p: number, s: number): string => {
  // Flavour 0 looks at index -1 and a number past the end finds nothing either; both are dropped
  // before joining, so no stray space appears.
  const words = flav(lang, tier);
  return [words.p[p - 1], text, words.s[s - 1]].filter(part => part !== undefined).join(' ');
};

/** One event calls people the same on every device. */
const vocative = (lang: string, n: number, seat: number): string => {
  const names = ofLang(VOC, lang);
  // Input that is not a number counts as 0. With ten names, seats 0 to 3 are 0, 3, 6 and 9 places
  // apart from the event's own, so they get different names in one event.
  const place = Math.abs(Number(n) || 0) * 7 + (Number(seat) || 0) * 3;
  return names[place % names.length] ?? '';
};

/** The lines by text key. Languages without lines have no entries. */
const dict = (lang: string): Record<string, string> => {
  const texts: Record<string, string> = {};
  const add = (family: string, table: TextTable, categoriesOf: (tier: TalkTier) => string) => {
    for (const tier of TIERS) {
      for (const category of categoriesOf(tier)) {
        // A language missing from the table yields an empty list here, which leaves the whole
        // dictionary empty.
        const lines = table[lang as Lang]?.[tier][category] ?? [];
        for (const [index, line] of lines.entries()) {
          texts[`e_${family}${tier}${category}${index + 1}`] = line;
        }
      }
    }
  };
  // Categories come from the counts and not from the table's keys, so a list that the fun tier
  // does not name gets no entry.
  add('', TEXT, tier => BANTER_CATS[tier]);
  add('u', CHIPS, () => TONES.join(''));
  add('n', NARR, () => FAMS.n.cats);
  add('t', BACK, () => FAMS.t.cats);
  return texts;
};

/**
 * The freeze covers only this outer object. `NARR` and `BACK` are the very tables of
 * `DominoBanter2`, so a change to them shows in both places.
 */
export const DominoBanter = Object.freeze({
  TEXT,
  CATS: BANTER_CATS,
  N: BANTER_N,
  MORE: BANTER_MORE.f,
  MORE_T: BANTER_MORE,
  FAM_MORE: FAMS.n.MORE,
  CHIP_VARIANTS,
  VOC,
  CHIPS,
  FLAV,
  TONES,
  CHIP_TONES: TONES.slice(0, 8),
  FAM_CATS: { n: FAMS.n.cats, t: FAMS.t.cats },
  FAM_N: FAMS.n.N,
  NARR,
  BACK,
  ids,
  famIds,
  tierOf,
  chipIds,
  dict,
  vocative,
  numWord,
  dblName,
  tileName,
  AR_NUM,
  AR_DBL,
  split,
  flav,
  compose,
});
