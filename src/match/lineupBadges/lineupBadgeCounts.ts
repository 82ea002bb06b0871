/*
 * Counts goals and cards for each player of both line-ups. Every listed player first gets counters
 * at zero, with the moves on and off taken from the line-up; then each event is matched to a
 * player of its own side and raises his counters. The result is keyed by the line-up's spelling of
 * a name, not the event's.
 */
import type { Lineups } from '../../domain/clubs/lineups';
import type { MatchMark, Side } from '../../domain/match/match';
import { findLineupPlayer } from './findLineupPlayer';

/** What a player did in the match. Penalties are among the goals. */
export interface LineupBadgeCounters {
  goals: number;
  pens: number;
  og: number;
  yellow: number;
  red: number;
  off: boolean;
  on: boolean;
}

/** Player's name in the line-up -> counters. */
export type BadgeMap = Readonly<Record<string, LineupBadgeCounters>>;

type Count = 'goals' | 'pens' | 'og' | 'yellow' | 'red';

/**
 * A penalty raises two counters, so one goal from play and one penalty give `goals` 2 and `pens`
 * 1. An own goal never adds to `goals`.
 */
const COUNTED: Readonly<Record<MatchMark['kind'], readonly Count[]>> = {
  goal: ['goals'],
  pen: ['goals', 'pens'],
  og: ['og'],
  yellow: ['yellow'],
  red: ['red'],
};

/**
 * A side without a line-up gives an empty map, so its events find nobody.
 */
const startingCounters = (lineups: Lineups | null | undefined, side: Side) => {
  const { starters, subs } = lineups?.[side] ?? {};
  const counters: Record<string, LineupBadgeCounters> = {};
  for (const { name, off, on } of [...(starters ?? []), ...(subs ?? [])]) {
    const moves = { off: Boolean(off), on: Boolean(on) };
    counters[name] = { goals: 0, pens: 0, og: 0, yellow: 0, red: 0, ...moves };
  }
  return counters;
};

export const lineupBadgeCounts = (
  lineups: Lineups | null | undefined,
  events: readonly MatchMark[] | null | undefined,
): Record<Side, BadgeMap> => {
  const counts = {
    home: startingCounters(lineups, 'home'),
    away: startingCounters(lineups, 'away'),
  };
  for (const { kind, name, side } of events ?? []) {
    // The event may say "G. Jesus" where the line-up has "Gabriel Jesus", so the counters are
    // looked up by the name of the player found.
    const player = counts[side] && name ? findLineupPlayer(lineups, name, side) : null;
    const counters = player && counts[side][player.name];
    if (!counters) continue;
    // A kind that isn't in the table counts nothing.
    for (const count of COUNTED[kind] ?? []) counters[count]++;
  }
  return counts;
};
