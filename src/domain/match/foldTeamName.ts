/** Letters that Unicode does not take apart into a base letter and a mark. */
export const LETTER_FOLDS: Readonly<Record<string, string>> = {
  ø: 'o',
  æ: 'ae',
  đ: 'd',
  ł: 'l',
  ı: 'i',
  ß: 'ss',
  œ: 'oe',
};

/**
 * A team name as it is compared everywhere: plain lower-case words of a to z, single blanks between them.
 * Digits disappear: "1. FC Köln" gives "fc koln".
 */
export const foldTeamName = (text: unknown): string =>
  String(text ?? '')
    .toLowerCase()
    .replace(/[øæđłıßœ]/g, letter => LETTER_FOLDS[letter]!)
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .replace(/[^a-z\s]/g, ' ')
    .replace(/\s+/g, ' ')
    .trim();
