import { boundedMemo } from '../../base/boundedMemo';
import { FULLER_NAMES } from './fullerNames.data';

/** English key and the Arabic written forms that a title may use. */
export type AliasRow = readonly [key: string, aliases: readonly string[]];

const HARAKAT_AND_TATWEEL = /[\u064b-\u0652\u0640]/g;
/** Letters of other scripts, signs, and the Arabic comma, semicolon, question mark and full stop. */
const BETWEEN_WORDS = /[^\u0600-\u06ff\s]|[\u060c\u061b\u061f\u066a-\u066d\u06d4]/g;

/** Arabic text in the one spelling that names are compared in; everything else in it becomes a blank. */
export const normalizeArabic = (text: unknown): string =>
  String(text ?? '')
    .replace(HARAKAT_AND_TATWEEL, '')
    .replace(/[أإآٱ]/g, 'ا')
    .replace(/ى/g, 'ي')
    .replace(/ة/g, 'ه')
    .replace(BETWEEN_WORDS, ' ')
    .replace(/\s+/g, ' ')
    .trim();

export const arabicAliasRows = (table: Readonly<Record<string, readonly string[]>>): AliasRow[] =>
  Object.entries(table).map(([key, aliases]) => [key, aliases.map(normalizeArabic)]);

const patterns = new Map<string, RegExp>();

/**
 * Finds an alias as a word of its own, with or without a glued prefix such as "and" or "for".
 * After "for" the article loses its alef: الأهلي becomes للأهلي.
 */
export const aliasPattern = (alias: string): RegExp => {
  const known = patterns.get(alias);
  if (known) return known;
  const literal = alias.replace(/[$()*+.?[\\\]^{|}]/g, '\\$&');
  const afterFor = literal.startsWith('ال') ? `|لل${literal.slice(2)}` : '';
  const pattern = new RegExp(
    `(?:^|\\s)(?:(?:وال|بال|ال|لل|[ولبكف])?${literal}${afterFor})(?=\\s|$)`,
  );
  patterns.set(alias, pattern);
  return pattern;
};

const fullerNames = new Set(FULLER_NAMES.map(normalizeArabic));

/** The longest first, so that nothing of "البنك الأهلي المصري" is left over to name Al Masry. */
const longestFirst = [...fullerNames].sort((one, other) => other.length - one.length);

/** One pattern for all of them would take the first Arabic title a quarter of a second on a slow phone. */
const withoutFullerNames = boundedMemo(4000, text => {
  const present = longestFirst.filter(name => text.includes(name.replace(/^ال/, '')));
  const pattern = present.map(name => aliasPattern(name).source).join('|');
  return pattern ? text.replace(new RegExp(pattern, 'g'), ' |') : text;
});

/** Whether a normalised text holds one of the names, and not merely as a part of somebody else's. */
export const mentionsAnyAlias = (text: string, aliases: readonly string[]): boolean => {
  const rest = withoutFullerNames(text);
  return aliases.some(
    alias => alias !== '' && aliasPattern(alias).test(fullerNames.has(alias) ? text : rest),
  );
};
