/*
 * Reads a match's sheet from several sources at once and hands it to the page through useLoaded.
 * Each source fails on its own: its null becomes an empty list, or stays null where SheetReads
 * allows it. The reads hang on the ids of match, league and teams, not on the match object.
 */
import { type Loaded, useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { FPL_LEAGUE_ID } from '../../domain/match/leagues';
import type { Match } from '../../domain/match/match';
import { matchLeagueId } from '../../domain/match/matchStates';
import type { SheetReads } from './sheetFacts';

export type SheetMatches = Pick<
  Services['matches'],
  | 'fetchH2H'
  | 'fetchFixtures'
  | 'fetchStandings'
  | 'fetchScorers'
  | 'fetchFplStats'
  | 'fetchTeam'
  | 'fetchAI'
> &
  Partial<Pick<Services['matches'], 'subscribeLive'>>;

/** Whatever can't be read is left out; the rest still shows. */
const softly = async <T>(read: () => Promise<T>): Promise<T | null> => {
  try {
    // The await matters: without it a rejected promise would leave the function before catch could
    // turn it into null.
    return await read();
  } catch {
    return null;
  }
};

const readSheet = async (match: Match, matches: SheetMatches): Promise<SheetReads> => {
  const { id, homeTeam, awayTeam } = match;
  const leagueId = matchLeagueId(match);
  // The names on the left match the reads by position, so both lists must change together. Since
  // softly turns failures into null, one failed read doesn't reject the whole batch.
  const [h2h, fixtures, standings, scorers, fpl, home, away, note] = await Promise.all([
    softly(() => matches.fetchH2H(id)),
    softly(() => matches.fetchFixtures(leagueId)),
    softly(() => matches.fetchStandings(leagueId)),
    softly(() => matches.fetchScorers(leagueId)),
    leagueId === FPL_LEAGUE_ID ? softly(() => matches.fetchFplStats()) : null,
    softly(() => matches.fetchTeam(homeTeam.id)),
    softly(() => matches.fetchTeam(awayTeam.id)),
    softly(() => matches.fetchAI(id)),
  ]);
  return {
    h2h,
    matches: fixtures?.matches ?? [],
    standings: standings?.rows ?? [],
    scorers: scorers ?? [],
    fpl,
    teams: { home, away },
    note,
  };
};

/** No value while it is read, and again for the next match. */
export const useSheetReads = (match: Match, matches: SheetMatches): Loaded<SheetReads> =>
  useLoaded(
    () => readSheet(match, matches),
    [match.id, matchLeagueId(match), match.homeTeam.id, match.awayTeam.id, matches],
  );
