import { shuffle } from './random';
import { teamMap, withDefaults } from './rulesConfig';
import { carries, handPips, isDouble, otherHalf, pipsOf, TILES } from './tiles';
import type {
  HistoryEntry,
  LegalMove,
  OpenEnds,
  Rng,
  RoundAction,
  RoundAnswer,
  RoundError,
  RoundResult,
  RoundState,
  RoundView,
  SeatIndex,
  TableEnd,
  TableWishes,
  Tile,
} from './types';

/** To the nearest ten; a five is rounded down. */
export const roundScore = (raw: number): number => Math.floor((raw + 4) / 10) * 10;

/** Who opens a game: the highest double, or else the heaviest tile. */
const openingRank = (tile: Tile): number =>
  isDouble(tile) ? 1000 + TILES[tile]![0] : pipsOf(tile) * 10 + TILES[tile]![1];

interface DealOptions {
  /** The first round of a game, which the highest double opens. */
  first?: boolean;
  starter?: SeatIndex;
  round?: number;
  chooser?: SeatIndex | null;
}

export const newRound = (
  cfg: TableWishes,
  rng: Rng,
  { first = false, starter = 0, round = 1, chooser = null }: DealOptions = {},
): RoundState => {
  const rules = withDefaults(cfg);
  const { seats, handSize } = rules;
  const tiles = shuffle([...TILES.keys()], rng);
  const dealt = seats * handSize;
  const hands = Array.from({ length: seats }, (_, seat) =>
    tiles.slice(seat * handSize, (seat + 1) * handSize),
  );
  const best = tiles
    .slice(0, dealt)
    .reduce((top, tile) => (openingRank(tile) > openingRank(top) ? tile : top));
  const opener = first ? hands.findIndex(hand => hand.includes(best)) : starter;
  return {
    n: seats,
    teamOf: teamMap(rules),
    hands,
    boneyard: tiles.slice(dealt),
    chain: [],
    ends: [null, null],
    turn: opener,
    starter: opener,
    mustPlay: first ? best : null,
    status: 'playing',
    result: null,
    chooser: first ? null : chooser,
    history: [],
    round,
  };
};

/** If `history` is exactly false, the copy starts with an empty one. */
export const clone = (round: RoundState, history?: boolean): RoundState => ({
  ...round,
  hands: round.hands.map(hand => [...hand]),
  boneyard: [...round.boneyard],
  chain: [...round.chain],
  ends: [...round.ends],
  history: history === false ? [] : [...round.history],
});

/** What this hand can do at these ends, in hand order and left before right. */
export const handMoves = (
  hand: readonly Tile[],
  ends: OpenEnds,
  mustPlay: Tile | null,
): LegalMove[] => {
  const [left, right] = ends;
  if (left === null) {
    const openers = mustPlay === null ? hand : hand.filter(tile => tile === mustPlay);
    return openers.map(tile => ({ tile, end: 'C' }));
  }
  const moves: LegalMove[] = [];
  for (const tile of hand) {
    if (carries(tile, left)) moves.push({ tile, end: 'L' });
    if (carries(tile, right)) moves.push({ tile, end: 'R' });
  }
  return moves;
};

/** Regardless of whose turn it is. */
export const legalMoves = (round: RoundState, seat: SeatIndex): LegalMove[] =>
  round.status === 'playing' ? handMoves(round.hands[seat] ?? [], round.ends, round.mustPlay) : [];

/** The tile as it lies in the chain, and the numbers that are open after it. */
const placement = (tile: Tile, end: TableEnd, ends: OpenEnds) => {
  const [low, high] = TILES[tile]!;
  const [left, right] = ends;
  if (left === null || end === 'C') return { a: low, b: high, ends: [low, high] as OpenEnds };
  if (end === 'L') {
    const outer = otherHalf(tile, left);
    return { a: outer, b: left, ends: [outer, right] as OpenEnds };
  }
  const outer = otherHalf(tile, right);
  return { a: right, b: outer, ends: [left, outer] as OpenEnds };
};

/** Plays a legal move. To look ahead, pass `record` as false: no history is copied or written. */
export const playTile = (
  round: RoundState,
  seat: SeatIndex,
  { tile, end }: LegalMove,
  record?: boolean,
): RoundState => {
  const next = clone(round, record);
  const { a, b, ends } = placement(tile, end, round.ends);
  next.hands[seat] = next.hands[seat]!.filter(held => held !== tile);
  if (end === 'L') next.chain.unshift({ t: tile, a, b });
  else next.chain.push({ t: tile, a, b });
  next.ends = ends;
  next.mustPlay = null;
  next.chooser = null;
  if (record !== false) next.history.push({ k: 'play', seat, tile, end, a, b });
  return next;
};

/** Nobody can go on. While tiles remain to be drawn, somebody can. */
export const isBlocked = (round: RoundState): boolean =>
  round.boneyard.length === 0 &&
  round.chain.length > 0 &&
  round.hands.every((_, seat) => legalMoves(round, seat).length === 0);

/** The lightest hand wins a blocked round; of two equal ones the next to play, or nobody if they are opponents. */
const blockedWinner = ({ n, teamOf, turn }: RoundState, totals: number[]): SeatIndex | null => {
  const lowest = Math.min(...totals);
  const seats = [...totals.keys()].filter(seat => totals[seat] === lowest);
  if (new Set(seats.map(seat => teamOf[seat])).size > 1) return null;
  const turnsAway = (seat: SeatIndex) => (seat - turn + n) % n;
  return seats.reduce((near, seat) => (turnsAway(seat) < turnsAway(near) ? seat : near));
};

const finishRound = (round: RoundState, wentOut: SeatIndex | null): RoundState => {
  const totals = round.hands.map(handPips);
  const winner = wentOut ?? blockedWinner(round, totals);
  const raw =
    winner === null ? 0 : totals.reduce((sum, pips, seat) => sum + (seat === winner ? 0 : pips), 0);
  const result: RoundResult = {
    type: wentOut === null ? 'blocked' : 'domino',
    winner,
    side: winner === null ? null : round.teamOf[winner]!,
    tie: winner === null,
    raw,
    points: roundScore(raw),
    totals,
    hands: round.hands.map(hand => [...hand]),
  };
  return { ...round, status: 'over', result };
};

/** The turn passes to the next seat, unless nobody can play any more. */
const passTurn = (round: RoundState): RoundState => {
  const next = { ...round, turn: (round.turn + 1) % round.n };
  return isBlocked(next) ? finishRound(next, null) : next;
};

const refuse = (error: RoundError): RoundAnswer => ({ ok: false, error });

/** The round after the action, or why it was refused. The given round stays as it is. */
export const applyAction = (
  round: RoundState,
  seat: SeatIndex,
  action: RoundAction,
  record?: boolean,
): RoundAnswer => {
  if (round.status !== 'playing') return refuse('round_over');
  const { chooser, n } = round;
  const opening = chooser !== null && round.chain.length === 0;
  const partner = (chooser ?? 0) + 2;
  /** A copy with the entry added to its history. */
  const noted = (entry: HistoryEntry): RoundState => {
    const next = clone(round, record);
    if (record !== false) next.history.push(entry);
    return next;
  };

  if (action.type === 'take') {
    if (!opening || seat !== partner % n) return refuse('cannot_take');
    const next = noted({ k: 'take', seat, from: chooser });
    return { ok: true, state: { ...next, turn: seat, starter: seat, chooser: null } };
  }
  if (seat !== round.turn) return refuse('not_your_turn');

  const moves = legalMoves(round, seat);
  switch (action.type) {
    case 'play': {
      const fitting = moves.filter(
        move => move.tile === action.tile && (action.end ?? move.end) === move.end,
      );
      const move = fitting.at(-1);
      if (!move) return refuse('illegal_move');
      if (fitting.length > 1 && round.ends[0] !== round.ends[1]) return refuse('end_required');
      const next = playTile(round, seat, move, record);
      const wentOut = next.hands[seat]!.length === 0;
      return { ok: true, state: wentOut ? finishRound(next, seat) : passTurn(next) };
    }
    case 'lead': {
      if (!opening || seat !== chooser) return refuse('cannot_lead');
      const to = partner % n;
      return { ok: true, state: { ...noted({ k: 'lead', seat, to }), turn: to, chooser: null } };
    }
    case 'draw': {
      const drawn = round.boneyard.at(-1);
      if (moves.length || drawn === undefined) return refuse('cannot_draw');
      const next = noted({ k: 'draw', seat, tile: drawn });
      next.boneyard.pop();
      next.hands[seat]!.push(drawn);
      return { ok: true, state: next, drawn };
    }
    case 'pass': {
      if (moves.length || round.boneyard.length) return refuse('cannot_pass');
      return { ok: true, state: passTurn(noted({ k: 'pass', seat, ends: [...round.ends] })) };
    }
    default:
      return refuse('bad_action');
  }
};

/** What a seat may see: its own hand, and nothing of the others' until the round is over. */
export const publicView = (round: RoundState, seat: SeatIndex | null): RoundView => ({
  n: round.n,
  teamOf: [...round.teamOf],
  seat,
  turn: round.turn,
  starter: round.starter,
  chooser: round.chooser,
  status: round.status,
  chain: [...round.chain],
  ends: [...round.ends],
  mustPlay: round.mustPlay,
  round: round.round,
  boneyardCount: round.boneyard.length,
  handCounts: round.hands.map(hand => hand.length),
  myHand: seat === null ? [] : [...(round.hands[seat] ?? [])],
  history: round.history.map(entry =>
    entry.k === 'draw' ? { k: 'draw', seat: entry.seat } : entry,
  ),
  result: round.status === 'over' ? round.result : null,
});
