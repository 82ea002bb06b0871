/*
 * Describes both sides of a match at a given moment: who started and in which position, who sits
 * on the bench, and who has come on or gone off so far. Starters come from the team sheet by their
 * place in it, and the formation maps these places to position codes. Only substitutions up to the
 * given moment count, so the same script gives different answers as the match goes on.
 */
import type { LineupPlayer, LineupSide } from '../../../src/domain/clubs/lineups';
import type { Side } from '../../../src/domain/match/match';
import type { Play, Script } from '../script';
import type { Footballer } from '../squads';
import type { TeamSheet } from '../teamSheet';

/** Formation -> position code and place among the starters, row by row from the keeper, left to right. */
const FORMATIONS: Readonly<Record<string, readonly [code: string, place: number][]>> = {
  '4-3-3': [
    ['G', 0],
    ['LB', 1],
    ['CD-L', 2],
    ['CD-R', 3],
    ['RB', 4],
    ['CM-L', 5],
    ['CM', 6],
    ['CM-R', 7],
    ['LF', 8],
    ['F', 9],
    ['RF', 10],
  ],
  '4-2-3-1': [
    ['G', 0],
    ['LB', 1],
    ['CD-L', 2],
    ['CD-R', 3],
    ['RB', 4],
    ['DM-L', 5],
    ['DM-R', 6],
    ['AM-L', 8],
    ['AM', 7],
    ['AM-R', 10],
    ['F', 9],
  ],
  '4-4-2': [
    ['G', 0],
    ['LB', 1],
    ['CD-L', 2],
    ['CD-R', 3],
    ['RB', 4],
    ['LM', 8],
    ['CM-L', 5],
    ['CM-R', 6],
    ['RM', 10],
    ['CF-L', 7],
    ['CF-R', 9],
  ],
};
/**
 * Supplies the position codes when a script gives a side no formation.
 */
const USUAL = '4-3-3';
const BENCH_CODES = { GK: 'G', DEF: 'D', MID: 'M', FWD: 'F' } as const;

/**
 * In a substitution, "who" comes on and "other" goes off. Both are compared as objects, so sheets
 * and plays must share the same players.
 */
const sideOf = (
  { starters, bench }: TeamSheet,
  subs: readonly Play[],
  formation: string | undefined,
): LineupSide => {
  const player = (who: Footballer, pos: string): LineupPlayer => ({
    name: who.name,
    n: who.shirtNumber,
    pos,
    off: subs.some(({ other }) => other === who),
    on: subs.some(play => play.who === who),
  });
  // A formation has to be a key of the table above, or the lookup fails. In 4-2-3-1, the eighth
  // row takes starter 8 as AM-L with fp 8, and the ninth takes starter 7 as AM with fp 9.
  return {
    ...(formation ? { formation } : {}),
    starters: FORMATIONS[formation ?? USUAL]!.map(([code, place], row) => ({
      ...player(starters[place]!, code),
      // Without a formation, the position codes alone say who stands where.
      ...(formation ? { fp: row + 1 } : {}),
    })),
    subs: bench.map(who => player(who, BENCH_CODES[who.line])),
  };
};

export const lineupsOf = (script: Script, played: number): { [side in Side]: LineupSide } => {
  const lineup = (side: Side): LineupSide =>
    sideOf(
      script.sheets[side],
      script.plays.filter(play => play.kind === 'sub' && play.side === side && play.at <= played),
      script.formations[side],
    );
  return { home: lineup('home'), away: lineup('away') };
};
