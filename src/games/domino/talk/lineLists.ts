/*
 * Turns the topics into one flat table that tells, for each list of lines, its key, how many lines
 * it holds, its greatest lengths and what its lines may use. A topic is spread over the tiers,
 * with count and uses worked out for each tier, and lists with a count of zero drop out. The short
 * word lists for openings, endings and vocatives follow at the end. Nothing here holds the lines
 * themselves, only what they must be like.
 */
import {
  BANTER_CATS,
  CHIP_VARIANTS,
  FLAVOUR_COUNT,
  familyCount,
  lineCount,
  type TalkTier,
  TIERS,
  VOCATIVE_COUNT,
} from './counts';
import type { Lang } from './layers';
import { type Lengths, TOPICS, type Topic, type Uses } from './topics';

/** A subject's words, by list: one line per row of the text. */
export type Lines = Record<string, string>;

/** What one list of words must be like. */
export interface LineList {
  /** Where its ids start: the list "fb" holds fb1, fb2 … */
  key: string;
  subject: string;
  /**
   * Places in the list run from 1 to this number, so the text needs as many rows.
   */
  count: number;
  longest: Lengths;
  /**
   * Kept by language, because an Arabic line may name a tile where the English one says its
   * numbers.
   */
  uses: Record<Lang, Uses>;
  moment: string;
  voice: string;
}

/**
 * Zero makes topicLists drop the list, as happens to plain banter whose category the tier lacks.
 * Chips share one count in every tier and category. The family is an empty string for plain
 * banter, which is how it reaches the default case.
 */
const countOf = (family: string, tier: TalkTier, category: string): number => {
  switch (family) {
    case 'n':
    case 't':
      return familyCount(family, tier, category);
    case 'u':
      return CHIP_VARIANTS;
    default:
      return BANTER_CATS[tier].includes(category) ? lineCount(tier, category) : 0;
  }
};

/**
 * Without `fun`, tier f uses what tier s does. Tier x takes the same uses with `savage` laid over
 * them, so where both have a key the savage value wins. Arabic starts from the English uses of the
 * same tier, not from the topic's own, and lays `ar` over those.
 */
const usesOf = (topic: Topic, tier: TalkTier): Record<Lang, Uses> => {
  const { uses = {}, fun = uses, savage, ar } = topic;
  const en = { f: fun, s: uses, x: { ...uses, ...savage } }[tier];
  // Both languages then share one object, so a change to one would show in the other.
  if (!ar) return { en, ar: en };
  // where Arabic names the double or the tile, its numbers are not said
  const { n, m, ...unnumbered } = en;
  // If English uses n and Arabic adds d, English keeps n and Arabic gets d alone. If `ar` has
  // neither d nor t, n and m stay and the Arabic uses are simply added.
  return { en, ar: ar.d || ar.t ? { ...unnumbered, ...ar } : { ...en, ...ar } };
};

const topicLists = (subject: string, letters: string, topic: Topic): LineList[] => {
  const { moment, voice, longest } = topic;
  // Two letters are a family and a category: "ua" gives the keys ufa, usa and uxa. A single one is
  // plain banter with no family: "5" gives f5, s5 and x5. The tier goes between the two, as in the
  // ids that pickLineId builds, so both must keep the same order.
  const [family, category] = letters.length > 1 ? [letters[0]!, letters[1]!] : ['', letters];
  return TIERS.map(tier => ({
    key: family + tier + category,
    subject,
    count: countOf(family, tier, category),
    uses: usesOf(topic, tier),
    ...{ longest, moment, voice },
  })).filter(({ count }) => count > 0);
};

/**
 * For words that belong to no topic: they take no uses in either language, and their keys are
 * given whole, not built from family, tier and category.
 */
const wordList = (key: string, count: number, longest: Lengths, moment: string): LineList => ({
  ...{ key, subject: 'flavours', count, longest, moment },
  uses: { en: {}, ar: {} },
  voice: 'any bot',
});

/**
 * The order is that of Object.entries, which puts number-like keys such as "5" before the others,
 * wherever they are written. Prefixes and suffixes have a list per tier, all of one count, while
 * the vocatives are a single list.
 */
export const LINE_LISTS: readonly LineList[] = [
  ...Object.entries(TOPICS).flatMap(([subject, topics]) =>
    Object.entries(topics).flatMap(([letters, topic]) => topicLists(subject, letters, topic)),
  ),
  ...TIERS.flatMap(tier => [
    wordList(`prefix_${tier}`, FLAVOUR_COUNT, { en: 13, ar: 13 }, 'opens a line'),
    wordList(`suffix_${tier}`, FLAVOUR_COUNT, { en: 17, ar: 13 }, 'closes a line'),
  ]),
  wordList('vocatives', VOCATIVE_COUNT, { en: 8, ar: 8 }, '{v}: what savage lines call people'),
];
