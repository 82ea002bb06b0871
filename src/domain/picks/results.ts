import { asNumber } from '../base/asNumber';
import type { Choice, Match } from '../match/match';
import {
  fullTimeScore,
  isFinished,
  matchLeagueId,
  matchTime,
  pickOutcome,
  statusNews,
} from '../match/matchStates';
import { teamShortName } from '../match/teamShortName';
import type { PredictionRecord, UserRecord } from '../people/user';
import { picksInOrder } from './picksInOrder';
import { isPaying, predictionPoints } from './points';
import { type PointsBreakdown, pointsBreakdown } from './pointsWhy';

type TeamId = number | string;

/** A locked pick as the result lists show it. */
export interface ResultRow {
  id: string;
  /** The match is no longer among the known ones. */
  gap: boolean;
  status: 'correct' | 'wrong' | 'pending';
  fan: boolean;
  pp: number;
  /** Time of the lock. */
  ts: number;
  /** Kick-off, as the match gives it. */
  trovalo: string | null;
  leagueId: number | null;
  home: string;
  away: string;
  homeCrest: string | null;
  awayCrest: string | null;
  homeId: TeamId | null;
  awayId: TeamId | null;
  score: string | null;
  pick: string;
  choice: Choice | null;
  why: PointsBreakdown | null;
  doubled: boolean;
  tripled: boolean;
  banked: boolean;
  /** Why a match that was not played as planned has no result: "Postponed". */
  news?: string | null;
  /** Whether the match can be opened; known once the gaps are filled. */
  openable?: boolean;
}

export const HOME_WIN = 'Home win';
export const AWAY_WIN = 'Away win';

const toWin = (team: string, unnamed: string): string => (team ? `${team} to win` : unnamed);

export const pickLabel = (
  choice: Choice | null | undefined,
  home: string,
  away: string,
): string => {
  if (choice === 'W') return toWin(home, HOME_WIN);
  if (choice === 'L') return toWin(away, AWAY_WIN);
  return choice === 'D' ? 'Draw' : '';
};

/** The match's own name for a side, else the one that was stored with the pick. */
export const sideTeamName = (
  match: Match | null | undefined,
  side: 'h' | 'a',
  pick?: PredictionRecord | null,
): string => {
  const [team, stored] =
    side === 'h' ? [match?.homeTeam, pick?.homeName] : [match?.awayTeam, pick?.awayName];
  return teamShortName(team) || stored || '';
};

const statusOf = (pick: PredictionRecord, match: Match | undefined): ResultRow['status'] => {
  if (pick.result === 'correct' || pick.result === 'wrong') return pick.result;
  return (match && pickOutcome(match, pick)) ?? 'pending';
};

const scoreText = (pick: PredictionRecord, match: Match | undefined): string | null => {
  const score = match && isFinished(match) ? fullTimeScore(match) : null;
  if (score) return `${score.h}–${score.a}`;
  return pick.score ? String(pick.score).replace('-', '–') : null;
};

const resultRow = (
  id: string,
  pick: PredictionRecord,
  match: Match | undefined,
  earlierCorrect: number,
): ResultRow => {
  const status = statusOf(pick, match);
  const settled = { ...pick, result: status === 'pending' ? undefined : status };
  const pays = isPaying(settled);
  const points =
    typeof pick.ppEarned === 'number' ? pick.ppEarned : predictionPoints(settled, earlierCorrect);
  const home = sideTeamName(match, 'h', pick);
  const away = sideTeamName(match, 'a', pick);
  return {
    id,
    gap: !match,
    status,
    fan: Boolean(pick.fan),
    pp: pays ? points : 0,
    ts: asNumber(pick.lockedAt ?? pick.ts) || 0,
    trovalo: match?.utcDate ?? null,
    leagueId: pick.leagueId ?? ((match && matchLeagueId(match)) || null),
    home,
    away,
    homeCrest: match?.homeTeam?.crest ?? null,
    awayCrest: match?.awayTeam?.crest ?? null,
    homeId: match?.homeTeam?.id ?? pick.homeTeamId ?? null,
    awayId: match?.awayTeam?.id ?? pick.awayTeamId ?? null,
    score: scoreText(pick, match),
    pick: pickLabel(pick.choice, home, away),
    choice: pick.choice ?? null,
    why: pays ? pointsBreakdown(pick, points) : null,
    doubled: Boolean(pick.doubled),
    tripled: Boolean(pick.tripled),
    banked: Boolean(pick.banked),
    news: match && status === 'pending' ? statusNews(match) : null,
  };
};

const rowTime = (row: ResultRow): number => matchTime({ utcDate: row.trovalo ?? '' }) || row.ts;

/** The account's locked picks, newest first. Matches that are over but not settled yet count as results. */
export const buildResultRows = (
  user: UserRecord | null | undefined,
  matches: Readonly<Record<string, Match>> = {},
): ResultRow[] => {
  let correct = 0;
  const rows: ResultRow[] = [];
  for (const [id, pick] of picksInOrder(user)) {
    if (!pick.confirmed) continue;
    const row = resultRow(id, pick, matches[id], correct);
    if (row.why) correct += 1;
    rows.push(row);
  }
  return rows.sort((a, b) => rowTime(b) - rowTime(a));
};
