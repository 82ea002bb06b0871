import { BANTER_CATS, type TalkTier } from './counts';
import { WORDS } from './lines';

/**
 * The catalogue is put together from layers: base tables, and the voice packs that reword and
 * lengthen them. All layers cut their lines from the same lists of words, so what a pack covers is
 * not written twice.
 */

export const LANGS = ['en', 'ar'] as const;
export type Lang = (typeof LANGS)[number];

/** Lines by category. */
export type Lists = Record<string, string[]>;
export type TierLists = Record<TalkTier, Lists>;
export type TextTable = Record<Lang, TierLists>;

/** The first letter of a line's id: narration, back-talk, chips, or none for table lines. */
export type Family = '' | 'n' | 't' | 'u';

/** Which lines of a list a layer holds, as the arguments of a slice. */
export type Cut = (category: string, tier: TalkTier, lang: Lang) => [from?: number, to?: number];

export const byTier = <Value>(make: (tier: TalkTier) => Value): Record<TalkTier, Value> => ({
  f: make('f'),
  s: make('s'),
  x: make('x'),
});

export const byLang = <Value>(make: (lang: Lang) => Value): Record<Lang, Value> => ({
  en: make('en'),
  ar: make('ar'),
});

export const linesOf = (lang: Lang, list: string): readonly string[] => WORDS[lang][list] ?? [];

export const cutLists = (
  lang: Lang,
  tier: TalkTier,
  family: Family,
  categories: string,
  cut: Cut = () => [],
): Lists =>
  Object.fromEntries(
    [...categories]
      .filter(category => family || BANTER_CATS[tier].includes(category))
      .map(category => [
        category,
        linesOf(lang, family + tier + category).slice(...cut(category, tier, lang)),
      ]),
  );

export const cutTable = (family: Family, categories: string, cut?: Cut): TextTable =>
  byLang(lang => byTier(tier => cutLists(lang, tier, family, categories, cut)));
