import { BANTER_N, FAMS, type TalkTier } from './counts';
import { byLang, byTier, type Cut, cutTable, linesOf } from './layers';

/** What the bots say before any voice pack is added. */

const FAMILY_LINES = 6;

/** How many lines `TEXT_EXTRA` appends to the first ones of a category. */
const APPENDED: Record<string, number> = {
  ...{ b: 4, g: 4, m: 4, e: 4, r: 4 },
  ...{ w: 3, 5: 3, 6: 3, 7: 3, 8: 3 },
};

/** How many English lines a list has before a pack adds the rest. */
export const packedFrom = (family: '' | 'n' | 't', category: string, tier: TalkTier): number => {
  if (!family) return BANTER_N[tier] + (APPENDED[category] ?? 0);
  return family === 'n' && tier === 'x' && category === 'o' ? 2 * FAMILY_LINES : FAMILY_LINES;
};

const first: Cut = (_, tier) => [0, BANTER_N[tier]];

export const TEXT_CORE = cutTable('', 'sbgmewkhvdrtupol', first);
export const TEXT_HABITS = cutTable('', 'acqynj', first);
export const TEXT_ROUND_EVENTS = cutTable('', 'izfx23', first);
export const TEXT_NEW_ROUND = cutTable('', '4', first);
export const TEXT_GIFTS_AND_REPLIES = cutTable('', '056789', first);
/** Category 1 has its first lines here. */
export const TEXT_EXTRA = cutTable('', '1bgmerw5678', (category, tier) => [
  category === '1' ? 0 : BANTER_N[tier],
  packedFrom('', category, tier),
]);

export const NARR = cutTable('n', FAMS.n.cats, (category, tier, lang) => [
  0,
  lang === 'en' ? packedFrom('n', category, tier) : FAMILY_LINES,
]);
export const BACK = cutTable('t', FAMS.t.cats, () => [0, FAMILY_LINES]);

const FIRST_TONES = 'abcd';
const FIRST_CHIPS = 3;

export const CHIPS_BASE = cutTable('u', FIRST_TONES, () => [0, FIRST_CHIPS]);
export const CHIPS_EXTRA = cutTable('u', 'abcdefgh', tone => [
  FIRST_TONES.includes(tone) ? FIRST_CHIPS : 0,
]);
/** Only typed lines turn into these. */
export const CHIPS_IJ = cutTable('u', 'ij');

/** Prefixes and suffixes. */
export interface Flavours {
  p: string[];
  s: string[];
}

export const FLAV_BASE = byLang(lang =>
  byTier(
    (tier): Flavours => ({
      p: [...linesOf(lang, `prefix_${tier}`)],
      s: [...linesOf(lang, `suffix_${tier}`)],
    }),
  ),
);

export const VOC_BASE = byLang(lang => [...linesOf(lang, 'vocatives')]);
