import { fnv1a } from '../base/seededRandom';
import { foldTeamName } from './foldTeamName';
import { leagueById } from './leagues';
import { matchLeagueId } from './matchStates';
import {
  BORROWED_WORDS,
  DERBY_ROWS,
  GIANT_ROWS,
  RIVALRY_MOTIFS,
  RIVALRY_PALETTES,
  THEME_ROWS,
} from './rivalries.data';

export { SPECIAL_MATCH_THEMES } from './rivalries.data';

export interface Derby {
  name: string;
  /** Pictures of the rivalry are stored under it. */
  key: string;
  kind: 'derby' | 'classic';
  tag: string;
}

interface DerbyRule extends Derby {
  a: RegExp;
  b: RegExp;
}

export interface SpecialMatch {
  kind: 'intl' | 'knockout' | 'big';
  name: string;
  tag: string;
}

/** How a rivalry's card is dressed; the numbers choose one of 6 animations, 4 patterns and 4 title fonts. */
export interface RivalryTheme {
  c1: string;
  c2: string;
  c3: string;
  motif: string;
  anim: number;
  pat: number;
  font: number;
}

/** Any text as a key of a to z, 0 to 9 and hyphens. */
export const slugify = (text: string): string =>
  text
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '');

const wholeWords = (words: readonly string[]): RegExp =>
  // "Milan" alone is AC Milan, but not where "Inter" follows.
  new RegExp(
    words.map(word => `\\b${word}\\b${word.endsWith('milan') ? '(?!.*inter)' : ''}`).join('|'),
  );

const makeDerbyRules = (): DerbyRule[] => {
  const names = DERBY_ROWS.map(([name]) => name);
  return DERBY_ROWS.map(([name, oneTeam, otherTeam, classicTag]) => {
    const a = wholeWords(oneTeam);
    const b = wholeWords(otherTeam);
    // Rivalries that share a name are told apart by their patterns. Stored pictures rely on these keys.
    const unique = names.indexOf(name) === names.lastIndexOf(name);
    const key = slugify(unique ? name : `${name} ${a.source} ${b.source}`);
    return { name, key, kind: classicTag ? 'classic' : 'derby', tag: classicTag ?? '', a, b };
  });
};

export const DERBIES: readonly DerbyRule[] = makeDerbyRules();
export const DERBY_LIST: readonly Derby[] = DERBIES.map(({ a, b, ...derby }) => derby);
export const GIANTS: readonly RegExp[] = GIANT_ROWS.map(wholeWords);

const BORROWED = BORROWED_WORDS.map(([club, word]) => ({
  club: new RegExp(`\\b${club}\\b`),
  word: new RegExp(`\\b${word}\\b`, 'g'),
}));

/** A folded name without the words that belong to another club. */
const ownWords = (folded: string): string =>
  BORROWED.reduce(
    (name, { club, word }) => (club.test(name) ? name.replace(word, '') : name),
    folded,
  );

interface Named {
  name?: string;
  short?: string;
  shortName?: string;
}

export const derbyNameKey = (team: Named | null | undefined): string =>
  foldTeamName(`${team?.name ?? ''} ${team?.short ?? team?.shortName ?? ''}`);

export const findDerby = (
  match: { homeTeam?: Named; awayTeam?: Named } | null | undefined,
): Derby | null => {
  const home = ownWords(derbyNameKey(match?.homeTeam));
  const away = ownWords(derbyNameKey(match?.awayTeam));
  if (!home || !away) return null;
  const place = DERBIES.findIndex(
    ({ a, b }) => (a.test(home) && b.test(away)) || (a.test(away) && b.test(home)),
  );
  return DERBY_LIST[place] ?? null;
};

/** Whether two folded names are both among the biggest clubs of one country. */
export const bothGiants = (home: string, away: string): boolean => {
  const names = [ownWords(home), ownWords(away)];
  return GIANTS.some(group => names.every(name => group.test(name)));
};

const NATIONS_LEAGUE = 9004;
const FRIENDLIES = 9005;
const KNOCKOUT_STAGE = /FINAL|SEMI|QUARTER|LAST_16|ROUND_OF_16|PLAYOFF/i;

const internationalName = (leagueId: number): string => {
  if (leagueId === NATIONS_LEAGUE) return 'Nations League';
  if (leagueId === FRIENDLIES) return 'International';
  return leagueById(leagueId)?.name || 'International';
};

/** What makes a match special when it is no derby. */
export const specialMatch = (
  match:
    | {
        leagueId?: number;
        competition?: { id?: number };
        stage?: string;
        homeTeam?: Named;
        awayTeam?: Named;
      }
    | null
    | undefined,
): SpecialMatch | null => {
  if (!match) return null;
  const leagueId = matchLeagueId(match);
  if (leagueById(leagueId)?.nations) {
    return { kind: 'intl', name: internationalName(leagueId), tag: 'National teams' };
  }
  const stage = match.stage ?? '';
  if (/FINAL/i.test(stage) && !/SEMI|QUARTER/i.test(stage)) {
    return { kind: 'knockout', name: 'The Final', tag: 'Everything on the line' };
  }
  if (KNOCKOUT_STAGE.test(stage)) {
    return { kind: 'knockout', name: 'Knockout tie', tag: 'Win or go home' };
  }
  const home = foldTeamName(match.homeTeam?.name);
  const away = foldTeamName(match.awayTeam?.name);
  return home && away && bothGiants(home, away)
    ? { kind: 'big', name: 'Big match', tag: 'Two giants meet' }
    : null;
};

const FIXED_RIVALRY_THEMES = THEME_ROWS.map(([one, other, theme]) => ({
  names: new RegExp(`${one}.*${other}|${other}.*${one}`),
  theme,
}));

/** The dress of a rivalry's card, from "home name away name". The same names always get the same one. */
export const rivalryTheme = (text: string): RivalryTheme => {
  const names = text.toLowerCase();
  // "Internazionale Milano" holds both names of the Milan derby by itself, and Juventus is no part of that.
  const clubs = names.includes('juventus') ? names.replace('milan', '') : names;
  const fixed = FIXED_RIVALRY_THEMES.find(row => row.names.test(clubs));
  if (fixed) return { ...fixed.theme };
  const hash = fnv1a(names);
  const [c1 = '', c2 = '', c3 = ''] = RIVALRY_PALETTES[hash % 8]!.split(' ');
  return {
    c1,
    c2,
    c3,
    motif: RIVALRY_MOTIFS[(hash >>> 3) % 8]!,
    anim: (hash >>> 5) % 6,
    pat: (hash >>> 8) % 4,
    font: (hash >>> 11) % 4,
  };
};

/** A scorer without the first name. */
export const surnameOf = (name?: string | null): string => {
  const words = (name ?? '').trim().split(/\s+/);
  return words.length > 1 ? words.slice(1).join(' ') : words[0]!;
};
