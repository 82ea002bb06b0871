import { boundedMemo } from '../../base/boundedMemo';
import { foldTeamName } from '../../match/foldTeamName';
import {
  AMBIGUOUS_TEAM_WORDS,
  CITY_WORDS,
  FALSE_FRIENDS,
  GENERIC_CLUB_WORDS,
  TEAM_STOP_TOKENS,
  TOKEN_ALIASES,
} from './words.data';

export { foldTeamName as normalizeTeamName };

/** What name matching reads of a club or a national side. */
export interface NamedTeam {
  id?: number | string | null;
  name?: string | null;
  short?: string | null;
  shortName?: string | null;
}

export const shortOf = (team: NamedTeam): string => team.short || team.shortName || '';

export const foldAccents = (text: unknown): string =>
  String(text ?? '')
    .toLowerCase()
    .normalize('NFD')
    .replace(/\p{M}/gu, '');

export const aliasToken = (token: string): string => TOKEN_ALIASES.get(token) ?? token;

export const nameWords = (text: unknown): string[] => foldTeamName(text).split(' ').filter(Boolean);

const tokensOfTeam = boundedMemo(5000, name =>
  nameWords(name)
    .map(aliasToken)
    .filter(token => token.length >= 3 && !TEAM_STOP_TOKENS.has(token)),
);

/** The words that tell a team from others. */
export const teamTokens = (name: unknown): string[] => [...tokensOfTeam(String(name ?? ''))];

const AFTER_MAN = new Set(['city', 'united', 'utd', 'u']);

const tokensOfTitle = boundedMemo(4000, (title): readonly string[] =>
  nameWords(title).map((word, place, all) =>
    word === 'man' && AFTER_MAN.has(all[place + 1] ?? '') ? 'manchester' : aliasToken(word),
  ),
);

/** Every word of a title, in the form that team names are compared in. */
export const titleTokens = (title: unknown): readonly string[] =>
  tokensOfTitle(String(title ?? ''));

/** Whether two words differ by one letter at most: another one, one more or one less. */
export const oneEditApart = (a: string, b: string): boolean => {
  const [short, long] = a.length <= b.length ? [a, b] : [b, a];
  if (long.length - short.length > 1) return false;
  let same = 0;
  while (same < short.length && short[same] === long[same]) same++;
  const rest = short.length === long.length ? same + 1 : same;
  return short.slice(rest) === long.slice(same + 1);
};

const FRIEND_PAIRS = new Set(FALSE_FRIENDS.flatMap(([a, b]) => [`${a} ${b}`, `${b} ${a}`]));
const MAX_ENDING = 6;

/** Whether two words mean the same team: equal, one the beginning of the other, or a slip of one letter. */
export const tokensMatch = (a: string, b: string): boolean => {
  if (a === b) return true;
  const [short, long] = a.length <= b.length ? [a, b] : [b, a];
  if (short.length < 4 || long.length - short.length > MAX_ENDING) return false;
  const alike = long.startsWith(short) || (short.length >= 6 && oneEditApart(short, long));
  return alike && !FRIEND_PAIRS.has(`${a} ${b}`);
};

/** Whether two names are the same team: each word of the shorter name has its like in the other. */
export const sameTeamName = (a: unknown, b: unknown): boolean => {
  const one = teamTokens(a);
  const other = teamTokens(b);
  const [few, many] = one.length <= other.length ? [one, other] : [other, one];
  return few.length > 0 && few.every(token => many.some(like => tokensMatch(token, like)));
};

export const isSameTeam = (a: NamedTeam, b: NamedTeam): boolean =>
  a === b ||
  (a.id !== undefined && a.id !== null && a.id === b.id) ||
  (Boolean(a.name) && a.name === b.name);

/** Whether a name holds nothing but this word that could tell it from others. */
export const othersAreGeneric = (tokens: readonly string[], token: string): boolean =>
  tokens.every(
    other =>
      other === token ||
      GENERIC_CLUB_WORDS.has(other) ||
      CITY_WORDS.has(other) ||
      /^\d+$/.test(other),
  );

const BEFORE_TEAM = String.raw`(?:^|[-–—|:,/]|\b(?:vs?\.?|contre|ve|ogc|fc|calcio))\s*`;
const AFTER_TEAM = String.raw`\s*(?:$|[-–—|:,/\d]|\b(?:vs?|contre|ve)\b)`;
const FIXTURE_PLACES = new Map(
  [...AMBIGUOUS_TEAM_WORDS].map(word => [
    word,
    new RegExp(`${BEFORE_TEAM}\\b${word}\\b${AFTER_TEAM}`),
  ]),
);

/**
 * Whether a title writes a four-letter word with a capital, as a name: "Hull", not "hull".
 * "Nice" and "Como" must also stand where a fixture names a club.
 */
export const titleHasCapitalWord = (title: unknown, token: string): boolean => {
  const text = String(title ?? '');
  const named = text
    .split(/[^\p{L}\p{N}]+/u)
    .some(
      word =>
        word.length === 4 &&
        word[0] !== word[0]!.toLowerCase() &&
        aliasToken(foldAccents(word)) === token,
    );
  return named && (FIXTURE_PLACES.get(token)?.test(foldAccents(text)) ?? true);
};
