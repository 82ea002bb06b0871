/*
 * Turns a raw squad into what a club page shows: players grouped by line, average age and
 * nationalities, and a best eleven. Free-text positions pass through positionGroup, on which both
 * squadByLine and bestEleven rest, and byShirt gives both the same order within a line. No state
 * is kept, and the caller's array is not reordered, because sorting runs on filtered copies. A
 * null squad counts as an empty one.
 */
import type { Player } from '../match/match';

export * from './taggedSquad';

/** The lines of a team, in display order. */
export const POSITION_GROUPS = [
  ['GK', 'Goalkeepers'],
  ['DEF', 'Defenders'],
  ['MID', 'Midfielders'],
  ['FWD', 'Forwards'],
  ['OTH', 'Others'],
] as const;
export type PositionGroup = (typeof POSITION_GROUPS)[number][0];

/** Words of the providers. The first row that fits wins: an attacking midfielder is a midfielder. */
const POSITION_WORDS: readonly (readonly [PositionGroup, RegExp])[] = [
  ['GK', /^g$|goalkeeper/],
  ['DEF', /^d$|defence|defender|back/],
  ['MID', /^m$|midfield/],
  ['FWD', /^f$|offence|forward|winger|striker|attack/],
];

/**
 * The patterns are in lower case, so the text is lowered first. A missing position or one that no
 * row fits ends in OTH.
 */
export const positionGroup = (position?: string | null): PositionGroup => {
  const text = (position ?? '').toLowerCase();
  return POSITION_WORDS.find(([, words]) => words.test(text))?.[0] ?? 'OTH';
};

const NO_SHIRT = 999;

/**
 * The NaN fallback matters: Number(null) is 0 and would put a player without a shirt first instead
 * of last.
 */
const shirtOf = (player: Partial<Player>): number => {
  const shirt = Number(player.shirtNumber ?? Number.NaN);
  return Number.isNaN(shirt) ? NO_SHIRT : shirt;
};

/**
 * Equal shirts, also two missing ones, subtract to 0 and fall through to the name.
 */
const byShirt = (a: Partial<Player>, b: Partial<Player>): number =>
  shirtOf(a) - shirtOf(b) || (a.name ?? '').localeCompare(b.name ?? '');

export const squadByLine = <P extends Partial<Player>>(
  squad: readonly P[] | null | undefined,
): { key: PositionGroup; label: string; players: P[] }[] =>
  POSITION_GROUPS.map(([key, label]) => ({
    key,
    label,
    players: (squad ?? []).filter(player => positionGroup(player.position) === key).sort(byShirt),
  })).filter(line => line.players.length > 0);

/**
 * Spreading a word splits it by code point, so a letter outside the basic plane isn't cut in half.
 * "Ivo van Lund" gives "IV"; a blank name gives "?".
 */
export const initials = (name?: string | null): string =>
  (name ?? '')
    .trim()
    .split(/\s+/)
    .slice(0, 2)
    .map(word => [...word][0] ?? '')
    .join('')
    .toUpperCase() || '?';

const OLDEST = 79;

/** Whole years, or null for a date of birth that can't be right. */
export const ageOf = (dateOfBirth?: string | null, now = Date.now()): number | null => {
  const born = new Date(dateOfBirth ?? '');
  const today = new Date(now);
  // The running month counts only once its day is reached: born 20 May 2000, on 19 May 2026 that
  // is 312 - 1 = 311 months, so 25 years.
  const months =
    (today.getUTCFullYear() - born.getUTCFullYear()) * 12 +
    today.getUTCMonth() -
    born.getUTCMonth() -
    (today.getUTCDate() < born.getUTCDate() ? 1 : 0);
  const years = Math.floor(months / 12);
  // An unreadable date makes years NaN, which fails both comparisons and gives null, as do a
  // future birth and an age of 80.
  return years >= 0 && years <= OLDEST ? years : null;
};

export const squadStats = (
  squad: readonly Partial<Player>[] | null | undefined,
  now = Date.now(),
): { players: number; avgAge: number | null; nationalities: number } => {
  const players = squad ?? [];
  // Players without a usable age are left out of the average but still counted in players. Ages
  // 24, 25 and 27 give 25.3.
  const ages = players.map(player => ageOf(player.dateOfBirth, now)).filter(age => age !== null);
  const sum = ages.reduce((total, age) => total + age, 0);
  return {
    players: players.length,
    avgAge: ages.length ? Math.round((sum / ages.length) * 10) / 10 : null,
    nationalities: new Set(players.map(player => player.nationality).filter(Boolean)).size,
  };
};

const GOAL_SCORE = 900;
const ASSIST_SCORE = 450;

/** A 1-4-3-3, forwards at the top of the pitch. */
const ELEVEN = { FWD: 3, MID: 3, DEF: 4, GK: 1 } as const;
type ElevenLine = keyof typeof ELEVEN;

/**
 * Either source may be missing; its part of the score is then 0, and with neither the shirt order
 * decides.
 */
interface Form {
  /** Fantasy-game statistics by player id. */
  fpl?: Record<string, { minutes?: number }> | null;
  /** The league's scorers by player id. */
  stats?: { get(id: number | string): { goals?: number; assists?: number } | undefined } | null;
}

/** The eleven who play the most and score the most, line by line. */
export const bestEleven = <P extends Partial<Player>>(
  squad: readonly P[] | null | undefined,
  { fpl, stats }: Form = {},
): { lines: Record<ElevenLine, P[]>; rest: P[] } => {
  const players = (squad ?? []).filter(player => player.id && player.name);
  // One goal weighs as much as 900 minutes: 900 minutes, 2 goals and 1 assist make 900 + 1800 +
  // 450 = 3150.
  const score = (player: P): number => {
    const scorer = stats?.get(player.id!);
    return (
      (Number(fpl?.[player.id!]?.minutes) || 0) +
      (Number(scorer?.goals) || 0) * GOAL_SCORE +
      (Number(scorer?.assists) || 0) * ASSIST_SCORE
    );
  };
  const scores = new Map(players.map(player => [player, score(player)]));
  // Sorts twice: by score to choose who gets in, then by shirt to order the chosen. A line with
  // too few players stays short.
  const pickLine = (line: ElevenLine): P[] =>
    players
      .filter(player => positionGroup(player.position) === line)
      .sort((a, b) => scores.get(b)! - scores.get(a)! || byShirt(a, b))
      .slice(0, ELEVEN[line])
      .sort(byShirt);
  const lines = {
    FWD: pickLine('FWD'),
    MID: pickLine('MID'),
    DEF: pickLine('DEF'),
    GK: pickLine('GK'),
  };
  // Players of the group OTH belong to no line here, so they end up in rest, which keeps the
  // squad's order.
  const chosen = new Set(Object.values(lines).flat());
  return { lines, rest: players.filter(player => !chosen.has(player)) };
};
