import { foldAccents } from './text';

const LATIN_WORDS = [
  'basket(?:ball|bol|e)?|baloncesto|pallacanestro|basquet(?:e|ebol)?|w?nba|euro ?league|liga acb|acb',
  'handball|handbol|balonmano|hentbol|pallamano',
  'volley(?:ball)?|voleibol|voleybol|pallavolo',
  'rugby|nfl|mlb|nhl|cricket|tennis|tenis|formula ?1|f1|motogp|ufc|mma|water ?polo|padel|golf',
];
const LATIN = new RegExp(`\\b(?:${LATIN_WORDS.join('|')})\\b`);

/** Phrases that may stand inside a longer word. "التنس" may not: "التنسيق" is coordination, not tennis. */
const ARABIC_PHRASES =
  /السل[ةه]|كر[ةه] سل[ةه]|كر[ةه] اليد|كر[ةه] الطائر[ةه]|الريكبي|كر[ةه] المضرب|التنس(?![\u0621-\u064a])/;

const ARABIC_WORDS = [
  'بادل|جولف|اسكواش|هوكي|جودو|كاراتيه|تايكوندو|راليات|رالي|ماراثون|دراجات',
  'موتو ?جي ?بي|(?:ال)?فورمولا(?: ?(?:1|واحد|ون))?',
  'ملاكم[ةه]|مصارع[ةه]|سباح[ةه]|كر[ةه] ?الماء',
];
const ARABIC = new RegExp(
  `(?<![\\u0621-\\u064a])(?:وال|بال|ال|لل)?(?:${ARABIC_WORDS.join('|')})(?![\\u0621-\\u064a])`,
);

/** Whether a title is about another sport: clubs have more teams than the one that plays football. */
export const isOtherSport = (title: unknown): boolean => {
  const text = String(title ?? '');
  const arabic = text
    .replace(/[\u064b-\u0652\u0640]/g, '')
    .replace(/[أإآٱ]/g, 'ا')
    .replace(/\s+/g, ' ');
  return LATIN.test(foldAccents(text)) || ARABIC_PHRASES.test(arabic) || ARABIC.test(arabic);
};
