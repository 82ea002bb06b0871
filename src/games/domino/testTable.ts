import { teamMap } from './rulesConfig';
import { TILES } from './tiles';
import type { Rng, RoundState, Tile } from './types';

/** Positions in a short notation, for tests: '64 41' are the tiles six-four and four-one. */

export const tile = (pair: string): Tile =>
  TILES.findIndex(([low, high]) => pair === `${low}${high}` || pair === `${high}${low}`);

export const tiles = (text: string): Tile[] => text.split(' ').filter(Boolean).map(tile);

interface Position {
  hands: string[];
  /** From left to right, each tile as it lies. */
  chain?: string;
  boneyard?: string;
  turn?: number;
  chooser?: number;
}

/** A round in play. Four seats play in teams, fewer play alone. */
export const position = ({
  hands,
  chain = '',
  boneyard = '',
  turn = 0,
  chooser,
}: Position): RoundState => {
  const line = chain.split(' ').filter(Boolean);
  const seats = hands.length;
  return {
    n: seats,
    teamOf: teamMap({ seats, mode: seats === 4 ? 'teams' : 'solo' }),
    hands: hands.map(tiles),
    boneyard: tiles(boneyard),
    chain: line.map(pair => ({ t: tile(pair), a: Number(pair[0]), b: Number(pair[1]) })),
    ends: line.length ? [Number(line[0]![0]), Number(line.at(-1)![1])] : [null, null],
    turn,
    starter: turn,
    mustPlay: null,
    status: 'playing',
    result: null,
    chooser: chooser ?? null,
    history: [],
    round: 1,
  };
};

/** A generator that deals these hands, the rest in order after them; from then on it draws 0.5. */
export const dealing = (...hands: string[]): Rng => {
  const wanted = hands.flatMap(tiles);
  const order = [...wanted, ...[...TILES.keys()].filter(rest => !wanted.includes(rest))];
  const list = [...TILES.keys()];
  const draws: number[] = [];
  for (let last = list.length - 1; last > 0; last--) {
    const pick = list.indexOf(order[last]!);
    draws.push((pick + 0.5) / (last + 1));
    [list[last], list[pick]] = [list[pick]!, list[last]!];
  }
  return () => draws.shift() ?? 0.5;
};
