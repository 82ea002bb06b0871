import { isRecord } from '../base/isRecord';
import { toList } from '../base/toList';
import { normalizeTeamName, teamTokens, tokensMatch } from './names/text';

/** The three sources of team records, by how their ids look, and everything else. */
export type TeamSource = 'fd' | 'es' | 'sf' | 'other';

interface SquadKey {
  full: string;
  /** The last word of the name; empty when the name has no Latin letters. */
  last: string;
  /** Day of birth, or empty. */
  dob: string;
  /** The name has several words. */
  multi: boolean;
}

/** What tells a club from others, whatever its source calls it. */
export interface TeamIdentity {
  id: string;
  ns: TeamSource;
  name: string;
  /** The words of each of its names. */
  names: string[][];
  squad: SquadKey[];
  venue: string[];
  /** 0 when unknown. */
  founded: number;
  tla: string;
}

export interface ClubPairVerdict {
  kind: 'link' | 'review' | 'conflict';
  why: string;
  /** Shared players, and their share of the smaller squad. */
  m: number;
  r: number;
  nameMatch: boolean;
  /** Linked by the squads although the names differ. */
  viaSquad?: true;
}

/** Words that say nothing about which stadium it is. */
const VENUE_STOP_WORDS: ReadonlySet<string> = new Set(
  'stadium stadion stadio estadio arena park ground field stade parc centre center sports complex national municipal city club football stadyum stadionul'.split(
    ' ',
  ),
);
const SHORTEST_VENUE_WORD = 4;
/** A smaller squad proves nothing. */
const FULL_SQUAD = 8;

export const teamNamespace = (id: string): TeamSource => {
  if (id.startsWith('es')) return 'es';
  if (id.startsWith('sf')) return 'sf';
  return /^\d+$/.test(id) ? 'fd' : 'other';
};

const textOf = (value: unknown): string => (typeof value === 'string' ? value : '');

const squadKey = (player: unknown): SquadKey[] => {
  if (!isRecord(player) || !textOf(player.name)) return [];
  const full = normalizeTeamName(player.name);
  const dob = /^\d{4}-\d{2}-\d{2}$/.exec(textOf(player.dateOfBirth).slice(0, 10))?.[0] ?? '';
  return [{ full, last: full.split(' ').at(-1) ?? '', dob, multi: full.includes(' ') }];
};

export const teamIdentity = (id: string, team: Readonly<Record<string, unknown>>): TeamIdentity => {
  const names = [team.name, team.shortName, team.short].map(textOf).filter(Boolean);
  return {
    id,
    ns: teamNamespace(id),
    name: textOf(team.name) || textOf(team.shortName),
    names: [...new Set(names)].map(teamTokens).filter(tokens => tokens.length > 0),
    squad: toList(team.squad).flatMap(squadKey),
    venue: normalizeTeamName(team.venue)
      .split(' ')
      .filter(word => word.length >= SHORTEST_VENUE_WORD && !VENUE_STOP_WORDS.has(word)),
    founded: Number(team.founded) || 0,
    tla: textOf(team.tla).toUpperCase(),
  };
};

/** Under these a player can be found in another squad. */
export const playerKeys = ({ full, last, dob, multi }: SquadKey): string[] => [
  // A name without Latin letters leaves no word: everybody born on that day would share the key.
  ...(dob && last ? [`d|${dob}|${last}`] : []),
  ...(multi ? [`n|${full}`] : []),
];

export const namesMatch = (a: readonly string[], b: readonly string[]): boolean => {
  const [few, many] = b.length < a.length ? [b, a] : [a, b];
  return few.length > 0 && few.every(token => many.some(other => tokensMatch(token, other)));
};

/** Whether one of the names of each means the same. */
export const haveLikeNames = (a: TeamIdentity, b: TeamIdentity): boolean =>
  a.names.some(one => b.names.some(other => namesMatch(one, other)));

const isSamePlayer = (a: SquadKey, b: SquadKey): boolean =>
  (a.multi && b.multi && a.full === b.full) ||
  (a.dob !== '' &&
    a.dob === b.dob &&
    a.last !== '' &&
    b.last !== '' &&
    (a.last === b.last || a.full.includes(b.last) || b.full.includes(a.last)));

/** Who plays in both squads, as pairs of places. */
export const sharedPlayers = (
  a: readonly SquadKey[],
  b: readonly SquadKey[],
): [number, number][] => {
  const taken = new Set<number>();
  return a.flatMap((player, place): [number, number][] => {
    const other = b.findIndex((one, at) => !taken.has(at) && isSamePlayer(player, one));
    if (other < 0) return [];
    taken.add(other);
    return [[place, other]];
  });
};

const cluesOf = (a: TeamIdentity, b: TeamIdentity): string[] => [
  ...(a.venue.some(word => b.venue.includes(word)) ? ['same stadium'] : []),
  ...(a.founded && a.founded === b.founded ? ['same founding year'] : []),
  ...(a.tla && a.tla === b.tla ? ['same 3-letter code'] : []),
];

/** Whether two records are one club; null when nothing suggests it. */
export const judgeClubPair = (a: TeamIdentity, b: TeamIdentity): ClubPairVerdict | null => {
  const nameMatch = haveLikeNames(a, b);
  const m = sharedPlayers(a.squad, b.squad).length;
  const small = Math.min(a.squad.length, b.squad.length);
  const share = small ? m / small : 0;
  const isFull = small >= FULL_SQUAD;
  const verdict = (
    kind: ClubPairVerdict['kind'],
    why: string,
    viaSquad = false,
  ): ClubPairVerdict => ({
    kind,
    why,
    m,
    r: Math.round(share * 100) / 100,
    nameMatch,
    ...(viaSquad ? { viaSquad } : {}),
  });

  if (!nameMatch) {
    const why = `names differ, ${m} shared players`;
    if (isFull && m >= 8 && share >= 0.5) {
      return verdict('link', `names differ, but ${m} shared players`, true);
    }
    return isFull && m >= 5 && share >= 0.35 ? verdict('review', why) : null;
  }
  if (isFull) {
    if (share >= 0.35 && m >= 5) return verdict('link', `names match, ${m} shared players`);
    return m === 0
      ? verdict('conflict', "names match but no shared player (reserve, youth or women's side?)")
      : verdict('review', `names match, only ${m} shared player(s) of ${small}`);
  }
  const clues = cluesOf(a, b);
  return clues.length >= 2
    ? verdict('link', `names match, ${clues.join(' + ')} (a squad is missing)`)
    : verdict('review', ['names match', ...clues, 'but no squad to confirm'].join(', '));
};
