import type { Choice, Match, TeamRef } from '../match/match';
import { findDerby } from '../match/rivalries';
import { teamShortName } from '../match/teamShortName';
import { isFanLeague } from '../people/follows';
import type { PredictionRecord, UserRecord } from '../people/user';

const MAX_NAME = 40;

const storedName = (team: TeamRef): string => teamShortName(team).slice(0, MAX_NAME);

/** The record of a locked pick. A flag that doesn't apply is null, which removes an earlier value. */
export const buildPrediction = (
  user: UserRecord | null | undefined,
  match: Match,
  choice: Choice,
  now = Date.now(),
): PredictionRecord => ({
  choice,
  confirmed: true,
  ts: now,
  leagueId: match.leagueId,
  homeTeamId: match.homeTeam.id,
  awayTeamId: match.awayTeam.id,
  homeName: storedName(match.homeTeam),
  awayName: storedName(match.awayTeam),
  awayWin: choice === 'L' || null,
  isDerby: Boolean(findDerby(match)) || null,
  fan: isFanLeague(user, match) || null,
});
