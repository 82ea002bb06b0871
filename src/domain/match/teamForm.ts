/*
 * Turns a list of matches into one club's recent results and adds them up. Each finished match
 * with a score becomes an entry seen from the club's side, so goals for and against swap when it
 * played away. `teamForm` filters, sorts and cuts these entries, and `formSummary` takes what it
 * returns.
 */
import { teamLabel } from './liveEvents';
import type { Match } from './match';
import { fullTimeScore, isFinished, matchTime } from './matchStates';

/** One result of a club, from its own side. */
export interface FormEntry {
  result: 'W' | 'D' | 'L';
  /** Goals for and against. */
  gf: number;
  /**
   * Zero here is what counts as a clean sheet.
   */
  ga: number;
  home: boolean;
  opp: string;
  oppId: number | string;
  date: string;
}

export interface FormSummary {
  /**
   * Equals `w + d + l`, since each entry has exactly one result.
   */
  played: number;
  w: number;
  d: number;
  l: number;
  gf: number;
  ga: number;
  points: number;
  cleanSheets: number;
}

interface FormOptions {
  /**
   * How many entries to keep at most, cut after all the filters.
   */
  n?: number;
  /**
   * A time in milliseconds; only matches that kick off earlier count.
   */
  before?: number;
  /**
   * Null takes both home and away matches.
   */
  venue?: 'home' | 'away' | null;
}

const LAST_RESULTS = 5;
const POINTS = { W: 3, D: 1, L: 0 } as const;

const resultOf = (gf: number, ga: number): FormEntry['result'] => {
  if (gf === ga) return 'D';
  return gf > ga ? 'W' : 'L';
};

/**
 * Null when the match isn't finished, has no score or is without this club; `teamForm` drops
 * those.
 */
const entryOf = (match: Match, teamId: string): FormEntry | null => {
  const score = isFinished(match) ? fullTimeScore(match) : null;
  // Ids are compared as text, so 57 and "57" are the same club.
  const home = String(match.homeTeam?.id) === teamId;
  if (!score || (!home && String(match.awayTeam?.id) !== teamId)) return null;
  const [gf, ga] = home ? [score.h, score.a] : [score.a, score.h];
  const opponent = home ? match.awayTeam : match.homeTeam;
  return {
    result: resultOf(gf, ga),
    gf,
    ga,
    home,
    opp: teamLabel(opponent),
    oppId: opponent.id,
    date: match.utcDate,
  };
};

/** A club's last results, the newest first. */
export const teamForm = (
  matches: readonly Match[] | null | undefined,
  teamId: number | string | null | undefined,
  { n = LAST_RESULTS, before = Date.now(), venue = null }: FormOptions = {},
): FormEntry[] =>
  (matches ?? [])
    .filter(match => matchTime(match) < before)
    .map(match => entryOf(match, String(teamId)))
    .filter(entry => entry !== null)
    .filter(entry => !venue || entry.home === (venue === 'home'))
    .sort((a, b) => Date.parse(b.date) - Date.parse(a.date))
    .slice(0, n);

/**
 * An empty form gives zeros throughout.
 */
export const formSummary = (form: readonly FormEntry[]): FormSummary => {
  const sum = { played: form.length, w: 0, d: 0, l: 0, gf: 0, ga: 0, points: 0, cleanSheets: 0 };
  for (const { result, gf, ga } of form) {
    if (result === 'W') sum.w++;
    else if (result === 'D') sum.d++;
    else sum.l++;
    sum.gf += gf;
    sum.ga += ga;
    sum.points += POINTS[result];
    if (ga === 0) sum.cleanSheets++;
  }
  return sum;
};
