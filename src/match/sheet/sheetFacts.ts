/*
 * Turns what was read about a match into the facts its sheet shows. The same steps run for home
 * and for away, and the form and table row they yield then go to formEdge for the balance between
 * the two. Nothing is fetched here, and a part that could not be read leaves its own fact null or
 * empty while the others are still worked out. The head-to-head and the note pass through
 * untouched.
 */
import { pageNow } from '../../core/page/pageClock';
import { isSameId } from '../../domain/base/idRules';
import type {
  AiNote,
  FplStats,
  HeadToHead,
  ScorerRow,
  StandingRow,
  TeamRecord,
} from '../../domain/clubs/footballRecords';
import { choosePlayerPhoto } from '../../domain/clubs/playerPhotos';
import { standingsRowOf } from '../../domain/clubs/standingsRowOf';
import { type Match, SIDES, type Side } from '../../domain/match/match';
import { fullTimeScore, isFinished, matchTime } from '../../domain/match/matchStates';
import { type FormEntry, teamForm } from '../../domain/match/teamForm';
import { teamShortName } from '../../domain/match/teamShortName';
import { formEdge } from './formEdge';

/** What could be read about a match; null for what could not. */
export interface SheetReads {
  h2h: HeadToHead | null;
  matches: readonly Match[];
  standings: readonly StandingRow[];
  scorers: readonly ScorerRow[];
  fpl: Record<string, FplStats> | null;
  teams: Record<Side, TeamRecord | null>;
  note: AiNote | null;
}

interface KeyPlayer extends Pick<ScorerRow, 'playerId' | 'name' | 'goals' | 'assists'> {
  photo: string | null;
}

interface TeamNews {
  id: number | string;
  name: string;
  news: string;
  club: string;
}

/** All that a side brings to the match. */
export interface SheetSide {
  name: string;
  form: FormEntry[];
  row: StandingRow | null;
  leaders: KeyPlayer[];
}

const MEETINGS = 5;
const LEADERS = 3;

/**
 * Goals decide the order and assists break ties, a missing count being 0: 5 goals with 2 assists
 * come before 5 goals with none. filter makes a new array, so the sort leaves the shared scorers
 * list as it was.
 */
const leadersOf = (reads: SheetReads, side: Side, teamId: number | string): KeyPlayer[] =>
  reads.scorers
    .filter(row => isSameId(row.teamId, teamId))
    .sort((a, b) => b.goals - a.goals || (b.assists ?? 0) - (a.assists ?? 0))
    .slice(0, LEADERS)
    .map(({ playerId, name, goals, assists }) => {
      // The squad is needed just for the photo. A scorer whose team wasn't read, or who isn't in
      // the squad, stays listed with a null photo.
      const player = reads.teams[side]?.squad.find(({ id }) => isSameId(id, playerId));
      const photo = player ? choosePlayerPhoto(player, reads.fpl) : null;
      return { playerId, name, goals, assists, photo };
    });

const sideOf = (match: Match, reads: SheetReads, side: Side): SheetSide => {
  const team = match[`${side}Team`];
  // A match without a usable time (0 or NaN) takes the present moment as the limit for its form.
  const before = matchTime(match) || pageNow();
  return {
    name: teamShortName(team),
    form: teamForm(reads.matches, team.id, { before }),
    row: standingsRowOf(reads.standings, team.id),
    leaders: leadersOf(reads, side, team.id),
  };
};

/** This season's other matches between the two, the newest first. */
const meetingsOf = (match: Match, matches: readonly Match[]): Match[] => {
  // Sorting the ids gives both fixtures of a pair one key, whoever is at home: 7 against 12 and 12
  // against 7 both become "12,7".
  const pairOf = ({ homeTeam, awayTeam }: Match): string =>
    [homeTeam?.id, awayTeam?.id].map(String).sort().join();
  return matches
    .filter(each => !isSameId(each.id, match.id) && pairOf(each) === pairOf(match))
    .filter(each => isFinished(each) && fullTimeScore(each))
    .sort((a, b) => matchTime(b) - matchTime(a))
    .slice(0, MEETINGS);
};

const newsOf = (match: Match, { teams, fpl }: SheetReads): TeamNews[] =>
  SIDES.flatMap(side =>
    (teams[side]?.squad ?? []).flatMap(({ id, name }) => {
      // The stats are keyed by id as text, hence String. Without stats, or with an empty news
      // text, the player is left out.
      const news = fpl?.[String(id)]?.news;
      return news ? [{ id, name, news, club: teamShortName(match[`${side}Team`]) }] : [];
    }),
  );

export const sheetFacts = (match: Match, reads: SheetReads) => {
  const home = sideOf(match, reads, 'home');
  const away = sideOf(match, reads, 'away');
  return {
    home,
    away,
    edge: formEdge(home.form, away.form, home.row, away.row),
    meetings: meetingsOf(match, reads.matches),
    news: newsOf(match, reads),
    h2h: reads.h2h,
    note: reads.note,
    hasScorers: reads.scorers.length > 0,
  };
};

export type SheetFacts = ReturnType<typeof sheetFacts>;
