/*
 * Sums up finished matches into totals for clubs and players, with one tally for each season and
 * league. A tally stays in memory and remembers which fixtures it has counted, so a later call
 * with a longer list adds just the new ones. The players of both sides are added from the match
 * script, then the result if the match belongs to a round. Callers get the stored object itself,
 * which later calls go on filling.
 */
import { creditedSide, otherSide, SIDES, type Side } from '../../../src/domain/match/match';
import { addResult, newSums, type Sums } from '../calendar/ranking';
import type { Fixture } from '../fixture';
import type { Football } from '../football';
import type { Script } from '../script';
import type { Footballer } from '../squads';
import { isGoal } from './statistics';

/** What a player did in the matches of a season. */
export interface PlayerSums {
  player: Footballer;
  clubId: number;
  played: number;
  starts: number;
  minutes: number;
  /**
   * Penalties included, own goals not.
   */
  goals: number;
  assists: number;
  penalties: number;
  /**
   * Given to outfield players as well as keepers.
   */
  cleanSheets: number;
  yellow: number;
  red: number;
  saves: number;
}

/** A competition's season so far. */
export interface Tally {
  /** Knock-out matches count in no table. */
  clubs: Map<number, Sums>;
  players: Map<number, PlayerSums>;
}

/** Adds up the matches that have ended, each only once, however often somebody asks. */
export type TallyOf = (finished: readonly Fixture[]) => Tally;

const MATCH_MINUTES = 90;
/** The minutes that a player needs for a clean sheet to count. */
const LONG_ENOUGH = 60;

/** Who was on the pitch, and for how long. */
const minutesOf = (script: Script, side: Side): Map<Footballer, number> => {
  const minutes = new Map(script.sheets[side].starters.map(player => [player, MATCH_MINUTES]));
  for (const { kind, side: own, who, other, min } of script.plays) {
    if (own !== side || (kind !== 'sub' && kind !== 'red')) continue;
    const left = MATCH_MINUTES - min;
    const leaving = kind === 'sub' ? other! : who;
    // After a change in minute 70, `left` is 20: the starter drops from 90 to 70 and the
    // substitute gets 20. A red card for the substitute in minute 85 takes off 5 more, leaving 15.
    minutes.set(leaving, (minutes.get(leaving) ?? 0) - left);
    if (kind === 'sub') minutes.set(who, left);
  }
  return minutes;
};

const addPlayers = (
  players: Tally['players'],
  script: Script,
  side: Side,
  clubId: number,
): void => {
  const sumsOf = (player: Footballer): PlayerSums => {
    const sums = players.get(player.id) ?? {
      player,
      clubId,
      played: 0,
      starts: 0,
      minutes: 0,
      goals: 0,
      assists: 0,
      penalties: 0,
      cleanSheets: 0,
      yellow: 0,
      red: 0,
      saves: 0,
    };
    players.set(player.id, sums);
    return sums;
  };
  const { starters } = script.sheets[side];
  // Covers the whole match, so a goal conceded after a player went off costs him the clean sheet
  // too.
  const isClean = !script.plays.some(play => isGoal(play) && creditedSide(play) !== side);
  for (const [player, minutes] of minutesOf(script, side)) {
    const sums = sumsOf(player);
    sums.played += 1;
    sums.minutes += minutes;
    if (starters.includes(player)) sums.starts += 1;
    if (isClean && minutes >= LONG_ENOUGH) sums.cleanSheets += 1;
  }
  for (const play of script.plays) {
    const { kind, who, other } = play;
    // A save carries the shooter's side, so it has to be handled before the next line skips the
    // other side's plays. It is credited to the first starter, who therefore must be the keeper.
    if (kind === 'save' && play.side === otherSide(side)) sumsOf(starters[0]!).saves += 1;
    if (play.side !== side) continue;
    if (kind === 'yellow' || kind === 'red') sumsOf(who)[kind] += 1;
    if (!isGoal(play) || kind === 'og') continue;
    sumsOf(who).goals += 1;
    if (kind === 'pen') sumsOf(who).penalties += 1;
    if (other) sumsOf(other).assists += 1;
  }
};

export const createTallies = (football: Football): TallyOf => {
  const tallies = new Map<string, Tally & { counted: Set<number> }>();
  return finished => {
    const [first] = finished;
    // The first fixture alone decides the key, so a list must hold matches of one league and
    // season.
    const key = first ? `${first.season} ${first.leagueId}` : '';
    const tally = tallies.get(key) ?? { clubs: new Map(), players: new Map(), counted: new Set() };
    tallies.set(key, tally);
    for (const fixture of finished) {
      if (tally.counted.has(fixture.id)) continue;
      tally.counted.add(fixture.id);
      const script = football.briefScript(fixture);
      for (const side of SIDES) {
        const clubId = fixture[side];
        if (!tally.clubs.has(clubId)) tally.clubs.set(clubId, newSums());
        addPlayers(tally.players, script, side, clubId);
      }
      if (fixture.round !== undefined) addResult(tally.clubs, football, fixture);
    }
    return tally;
  };
};
