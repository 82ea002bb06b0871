import { WEEK_MS } from '../../../src/domain/base/time';
import { leagueById } from '../../../src/domain/match/leagues';
import type { Match, TeamRef } from '../../../src/domain/match/match';
import type { Club } from '../clubs';
import type { Fixture } from '../fixture';
import type { Football } from '../football';
import { isOver, stateAt } from '../state';
import type { Links } from './links';

const ROUNDS = 38;
const SEASON_MONTH = 7;

/** A round each week from the beginning of August. */
const matchdayOf = (kickOff: number): number => {
  const day = new Date(kickOff);
  const year = day.getUTCFullYear() - (day.getUTCMonth() < SEASON_MONTH ? 1 : 0);
  const week = Math.floor((kickOff - Date.UTC(year, SEASON_MONTH)) / WEEK_MS);
  return (week % ROUNDS) + 1;
};

export const teamRef = (club: Club, links: Links): TeamRef => ({
  id: club.id,
  name: club.name,
  short: club.short,
  shortName: club.short,
  crest: links.crest(club.id),
});

export type MatchRecord = (fixture: Fixture, now: number) => Match;

/** Matches as the feed tells them. What is over never changes, so it is put together once. */
export const createMatchRecords = (football: Football, links: Links): MatchRecord => {
  const over = new Map<number, Match>();
  return (fixture, now) => {
    const { id, leagueId, home, away, kickOff, stage } = fixture;
    const known = over.get(id);
    if (known) return known;
    const script = football.script(fixture);
    const homeClub = football.club(home);
    const match: Match = {
      id,
      leagueId,
      utcDate: new Date(kickOff).toISOString().replace('.000', ''),
      ...stateAt(script, kickOff, now),
      ...(stage ? { stage } : { matchday: matchdayOf(kickOff) }),
      ...(homeClub.venue ? { venue: homeClub.venue } : {}),
      competition: { id: leagueId, name: leagueById(leagueId)?.name ?? '' },
      homeTeam: teamRef(homeClub, links),
      awayTeam: teamRef(football.club(away), links),
    };
    if (isOver(script, kickOff, now)) over.set(id, match);
    return match;
  };
};
