import { type AliasRow, arabicAliasRows, normalizeArabic } from './arabicText';
import { LEADING_CLUBS, MORE_CLUBS, OTHER_SPELLINGS } from './clubs.data';
import { COUNTRIES } from './countries.data';
import { PLAYERS } from './players.data';

const listed = (forms: string): string[] => forms.split('، ');

const aliasRows = (table: Readonly<Record<string, string>>): AliasRow[] =>
  arabicAliasRows(
    Object.fromEntries(Object.entries(table).map(([key, forms]) => [key, listed(forms)])),
  );

/** Some clubs have a row in two of the tables; a look-up takes both. */
export const CLUB_ARABIC_ALIASES: readonly AliasRow[] = [
  ...aliasRows(LEADING_CLUBS),
  ...aliasRows(MORE_CLUBS),
  ...aliasRows(OTHER_SPELLINGS),
];

export const COUNTRY_ARABIC_ALIASES: readonly (readonly [names: string[], aliases: string[]])[] =
  COUNTRIES.map(([names, forms]) => [names.split(', '), listed(forms)]);

/** English country name -> its Arabic names, normalised. */
export const COUNTRY_ALIASES: ReadonlyMap<string, readonly string[]> = new Map(
  COUNTRY_ARABIC_ALIASES.flatMap(([names, aliases]) => {
    const forms = aliases.map(normalizeArabic);
    return names.map((name): [string, string[]] => [name, forms]);
  }),
);

export const PLAYER_ALIASES: readonly AliasRow[] = aliasRows(PLAYERS);

/** Club abbreviations that `teamKey` drops from both ends of a name. */
export const TEAM_KEY_DROP_WORDS: ReadonlySet<string> = new Set(
  'fc afc cf sc ssc as ac ud cd rc rcd ca us ogc sv vfb vfl ss 1 de'.split(' '),
);

const wordsOf = (text: string): string[] => text.split(' ').filter(Boolean);

/** The key under which the Arabic names of a club, a country or a player are found. */
export const teamKey = (name: unknown): string => {
  const text = String(name ?? '').toLowerCase();
  // Without its ending this name would be the city's, and so the other club's too.
  if (wordsOf(text.replace(/[^a-z ]+/g, ' ')).join(' ') === 'paris fc') return 'paris fc';
  const words = wordsOf(
    text
      .replace(/ı/g, 'i')
      .normalize('NFD')
      .replace(/[\u0300-\u036f]/g, '')
      .replace(/[^a-z0-9 ]+/g, ' '),
  );
  while (words.length > 1 && TEAM_KEY_DROP_WORDS.has(words[0]!)) words.shift();
  while (words.length > 1 && TEAM_KEY_DROP_WORDS.has(words.at(-1)!)) words.pop();
  return words.join(' ');
};
