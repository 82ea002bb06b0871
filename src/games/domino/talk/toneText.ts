/** How typed words are compared: capitals, punctuation, vowel marks and stretched letters don't count. */

/** Letters that Egyptians use interchangeably. */
const FOLDED: Record<string, string> = {
  ...{ أ: 'ا', إ: 'ا', آ: 'ا', ٱ: 'ا' },
  ...{ ى: 'ي', ئ: 'ي', ة: 'ه', ؤ: 'و' },
};

const PUNCTUATION = /[؟?!.,،؛;:"'()[\]{}…~*_\-–—/\\]+/g;

/** Digits stay as typed: in Franco-Arabic they are letters. */
export const norm = (text = ''): string =>
  text
    .toLowerCase()
    .replace(/[\u064B-\u065F\u0670\u0640]/g, '')
    .replace(/[أإآٱىئةؤ]/g, letter => FOLDED[letter]!)
    .replace(PUNCTUATION, ' ')
    .replace(/(\S)\1{2,}/gu, '$1$1')
    .replace(/\s+/g, ' ')
    .trim();

/** "Niiice" and "nice" are one word. */
export const collapseRuns = (text: string): string => text.replace(/(.)\1+/gsu, '$1');

export const arabicIn = (text: string): boolean => /[\u0600-\u06FF]/.test(text);

/** Small words that Arabic joins to the next or the previous one: "and", "the", "your" … */
const CLITIC_PREFIXES = ['وال', 'بال', 'لل', 'ال', 'و', 'ب', 'ف', 'ل'];
const CLITIC_SUFFIXES = ['ك', 'ي', 'ه', 'ها', 'هم', 'كم', 'نا', 'ين', 'ون', 'ات', 'ا'];

const SHORTEST_STEM = 2;

/** What a word may be without such additions, first of all the word itself. */
export const stemVariants = (token: string): string[] => {
  const whole = collapseRuns(token);
  if (!arabicIn(whole)) return [whole];
  const stems = new Set([whole]);
  for (const prefix of ['', ...CLITIC_PREFIXES]) {
    if (!whole.startsWith(prefix)) continue;
    const rest = whole.slice(prefix.length);
    for (const suffix of ['', ...CLITIC_SUFFIXES]) {
      if (rest.length <= suffix.length || !rest.endsWith(suffix)) continue;
      const stem = rest.slice(0, rest.length - suffix.length);
      if (stem.length >= SHORTEST_STEM) stems.add(stem);
    }
  }
  return [...stems];
};

/** `stems` are those of the typed word. Only Arabic words may have something attached to them. */
export const wordMatches = (stems: readonly string[], word: string): boolean => {
  const plain = collapseRuns(word);
  return plain === stems[0] || (arabicIn(plain) && stems.includes(plain));
};
