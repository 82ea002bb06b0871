/*
 * Turns fixtures into the match records of the feed. The factory keeps the club references it has
 * built, while the state and the date are worked out anew for each call, because both depend on
 * the time passed in.
 */
import { leagueById } from '../../../src/domain/match/leagues';
import type { Match, TeamRef } from '../../../src/domain/match/match';
import type { Club } from '../clubs';
import { dateOf, type Fixture } from '../fixture';
import type { Football } from '../football';
import { stateAt } from '../state';
import type { Links } from './links';

export const teamRef = (club: Club, links: Links): TeamRef => ({
  id: club.id,
  name: club.name,
  short: club.short,
  shortName: club.short,
  crest: links.crest(club.id),
});

export type MatchRecord = (fixture: Fixture, now: number) => Match;

/** Matches as the feed tells them. */
export const createMatchRecords = (football: Football, links: Links): MatchRecord => {
  // Records of one factory share these objects, so changing a team in one match would change it in
  // the others too.
  const clubs = new Map<number, TeamRef>();
  const refOf = (id: number): TeamRef => {
    const ref = clubs.get(id) ?? teamRef(football.club(id), links);
    clubs.set(id, ref);
    return ref;
  };
  // A fixture without a ground of its own is played at the home side's, so the venue can belong to
  // a club that isn't playing.
  return (fixture, now) => {
    const { id, leagueId, home, away, round, stage, ground = home } = fixture;
    const { venue } = football.club(ground);
    // Stage, matchday and venue are left out rather than set to undefined when there is nothing to
    // tell.
    return {
      id,
      leagueId,
      utcDate: new Date(dateOf(fixture, now)).toISOString().replace('.000', ''),
      ...stateAt(football, fixture, now),
      ...(stage ? { stage } : {}),
      ...(round ? { matchday: round } : {}),
      ...(venue ? { venue } : {}),
      competition: { id: leagueId, name: leagueById(leagueId)?.name ?? '' },
      homeTeam: refOf(home),
      awayTeam: refOf(away),
    };
  };
};
