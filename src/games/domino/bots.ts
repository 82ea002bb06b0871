import { FOLLOW_UP, rollout, tileWorth } from './playout';
import { shuffle } from './random';
import { handMoves, roundScore } from './round';
import { carries, handPips, NUMBERS, otherHalf, TILES } from './tiles';
import type {
  BotLevel,
  BotMemory,
  LegalMove,
  OpenEnds,
  Rng,
  RoundAction,
  RoundView,
  SeatIndex,
  Tile,
} from './types';

/** What one seat can tell from the table so far. */
export interface BotReading {
  /** Every tile that lies in other hands or the boneyard. */
  unseen: Tile[];
  /** Numbers that a seat cannot hold, as it passed on them. */
  voids: Set<number>[];
  /** How often each seat left each number open this round. */
  exposed: number[][];
  /** How fond each seat seems to be of each number. */
  aff: number[][];
  /** Tiles down that carry each number. */
  played: number[];
  partners: SeatIndex[];
  opponents: SeatIndex[];
  next: SeatIndex;
}

interface MoveContext {
  /** Including the tile to be played. */
  hand: readonly Tile[];
  ends: OpenEnds;
  info: BotReading;
}

interface BotOptions {
  memory?: BotMemory;
  /** Search time of the strongest level. */
  timeMs?: number;
  /** Exactly this many samples instead, whatever the clock says. */
  samples?: number;
}

interface ScoredMove {
  move: LegalMove;
  value: number;
}

const MOST_EXPOSED = 6;
const MOST_AFFINITY = 3;
const MEMORY_WEIGHT = 0.3;
const SECOND_BEST_CHANCE = 0.22;
const NOISE = { medium: 6, other: 0.4 };
const SEARCH = { candidates: 7, least: 14, most: 400, timeMs: 300, ownView: 0.15 };

/** Adds the numbers that each seat left open to a count by seat. */
const countExposed = (view: RoundView, counts: Record<SeatIndex, number[]>, most: number) => {
  for (const entry of view.history) {
    if (entry.k !== 'play' || entry.end === 'C') continue;
    const number = entry.end === 'L' ? entry.a : entry.b;
    counts[entry.seat] ??= NUMBERS.map(() => 0);
    const seat = counts[entry.seat]!;
    seat[number] = Math.min(most, seat[number]! + 1);
  }
};

/** Keeps the round's habits for later ones. */
export const learn = (memory: BotMemory, view: RoundView): BotMemory => {
  memory.exposed ??= {};
  countExposed(view, memory.exposed, MOST_EXPOSED);
  return memory;
};

export const analyze = (view: RoundView, memory?: BotMemory): BotReading => {
  const seats = [...view.teamOf.keys()];
  const known = new Set([...view.myHand, ...view.chain.map(({ t }) => t)]);

  const voids = seats.map(() => new Set<number>());
  for (const entry of view.history) {
    if (entry.k === 'draw') voids[entry.seat]!.clear();
    if (entry.k !== 'pass') continue;
    for (const end of entry.ends) if (end !== null) voids[entry.seat]!.add(end);
  }

  const exposed = seats.map(() => NUMBERS.map(() => 0));
  countExposed(view, exposed, Number.POSITIVE_INFINITY);

  const side = view.teamOf[view.seat ?? -1];
  const others = seats.filter(seat => seat !== view.seat);
  return {
    unseen: [...TILES.keys()].filter(tile => !known.has(tile)),
    voids,
    exposed,
    aff: exposed.map((counts, seat) =>
      counts.map((count, number) => {
        const before = memory?.exposed?.[seat]?.[number] ?? 0;
        return Math.min(MOST_AFFINITY, count + MEMORY_WEIGHT * before);
      }),
    ),
    played: NUMBERS.map(number => view.chain.filter(({ t }) => carries(t, number)).length),
    partners: others.filter(seat => view.teamOf[seat] === side),
    opponents: others.filter(seat => view.teamOf[seat] !== side),
    next: ((view.seat ?? 0) + 1) % view.n,
  };
};

/** The viewer's own moves, whosever turn it is. */
export const legalFor = (view: RoundView): LegalMove[] =>
  handMoves(view.myHand, view.ends, view.mustPlay);

const resultingEnds = ({ tile, end }: LegalMove, [left, right]: OpenEnds): [number, number] => {
  if (left === null || end === 'C') return [...TILES[tile]!];
  return end === 'L' ? [otherHalf(tile, left), right] : [left, otherHalf(tile, right)];
};

/** What opening a number does to partners and opponents, as far as the table tells. */
const openingValue = (number: number, { partners, opponents, voids, aff, next }: BotReading) => {
  let value = 0;
  for (const seat of partners) {
    if (voids[seat]!.has(number)) value -= 6;
    value += 1.5 * aff[seat]![number]!;
  }
  for (const seat of opponents) {
    if (voids[seat]!.has(number)) value += seat === next ? 4.5 : 2;
    value -= 0.8 * aff[seat]![number]!;
  }
  return value;
};

/** How good a move looks without looking ahead. */
export const scoreMove = (
  { hand, ends, info }: MoveContext,
  move: LegalMove,
  useReading: boolean,
): number => {
  const open = resultingEnds(move, ends);
  const follow = hand.filter(
    tile => tile !== move.tile && open.some(number => carries(tile, number)),
  ).length;
  let value = tileWorth(move.tile) + FOLLOW_UP * follow;
  if (hand.length <= 3 && follow) value += 2;
  if (!useReading) return value;

  const opened = { C: open, L: [open[0]], R: [open[1]] }[move.end];
  for (const number of opened) value += openingValue(number, info);
  for (const number of open) {
    if (info.played[number]! >= 6) value += hand.length <= 4 ? 2 : -1;
  }
  return value;
};

/** Both ends alike: one of the two ways to put a tile down is enough. */
const dedupeEndMoves = (moves: LegalMove[], [left, right]: OpenEnds): LegalMove[] =>
  left !== null && left === right ? moves.filter(move => move.end === 'L') : moves;

/** Deals the unseen tiles as the table's passes and habits suggest. */
const sampleDeal = (view: RoundView, { unseen, voids, aff }: BotReading, rng: Rng) => {
  const hands = view.teamOf.map(() => [] as Tile[]);
  hands[view.seat!] = view.myHand;
  let pool = unseen;
  const others = [...hands.keys()]
    .filter(seat => seat !== view.seat)
    .sort((a, b) => voids[b]!.size - voids[a]!.size);
  for (const seat of others) {
    const size = view.handCounts[seat]!;
    const fond = aff[seat]!;
    const likely = pool
      .filter(tile => !TILES[tile]!.some(number => voids[seat]!.has(number)))
      .map(tile => {
        const [low, high] = TILES[tile]!;
        const weight = 1 + 0.35 * (fond[low]! + (low === high ? 0 : fond[high]!));
        return { tile, key: rng() ** (1 / weight) };
      })
      .sort((a, b) => b.key - a.key)
      .slice(0, size)
      .map(({ tile }) => tile);
    const rest = pool.filter(tile => !likely.includes(tile));
    const missing = size - likely.length;
    const hand = missing ? [...likely, ...shuffle(rest, rng).slice(0, missing)] : likely;
    hands[seat] = hand;
    pool = pool.filter(tile => !hand.includes(tile));
  }
  return { hands, boneyard: shuffle(pool, rng) };
};

/** Tries the best-looking moves on many deals that could be true. */
const search = (
  view: RoundView,
  info: BotReading,
  candidates: ScoredMove[],
  rng: Rng,
  { samples, timeMs }: BotOptions,
): LegalMove => {
  const seat = view.seat!;
  const side = view.teamOf[seat]!;
  const totals = candidates.map(() => 0);
  const until = performance.now() + (timeMs || SEARCH.timeMs);
  const enough = (done: number) =>
    samples === undefined
      ? done >= SEARCH.most || (done >= SEARCH.least && performance.now() > until)
      : done >= samples;

  let done = 0;
  for (; !enough(done); done++) {
    const deal = sampleDeal(view, info, rng);
    candidates.forEach(({ move }, index) => {
      const hands = deal.hands.map(hand => [...hand]);
      hands[seat] = view.myHand.filter(tile => tile !== move.tile);
      const open = resultingEnds(move, view.ends);
      totals[index]! += hands[seat]!.length
        ? rollout(hands, [...deal.boneyard], open, info.next, view.teamOf, side)
        : roundScore(hands.reduce((sum, hand) => sum + handPips(hand), 0));
    });
  }
  const worth = candidates.map(
    ({ value }, index) => totals[index]! / Math.max(1, done) + SEARCH.ownView * value,
  );
  return candidates[worth.indexOf(Math.max(...worth))]!.move;
};

/** One seat's next action, from what that seat may see; null when it has nothing to do. */
export const chooseAction = (
  view: RoundView,
  level: BotLevel,
  rng: Rng = Math.random,
  options: BotOptions = {},
): RoundAction | null => {
  if (view.status !== 'playing' || view.turn !== view.seat) return null;
  const moves = dedupeEndMoves(legalFor(view), view.ends);
  const [only] = moves;
  if (!only) return { type: view.boneyardCount > 0 ? 'draw' : 'pass' };
  if (moves.length === 1 || view.myHand.length === 1) return { type: 'play', ...only };

  const info = analyze(view, options.memory);
  const context = { hand: view.myHand, ends: view.ends, info };
  const medium = level === 'medium';
  const noise = medium ? NOISE.medium : NOISE.other;
  const ranked = moves
    .map(move => ({
      move,
      value: scoreMove(context, move, !medium) + (rng() - 0.5) * noise,
    }))
    .sort((a, b) => b.value - a.value);

  if (medium) {
    const pick = rng() < SECOND_BEST_CHANCE ? 1 : 0;
    return { type: 'play', ...ranked[pick]!.move };
  }
  if (level === 'hard') return { type: 'play', ...ranked[0]!.move };
  const candidates = ranked.slice(0, SEARCH.candidates);
  return { type: 'play', ...search(view, info, candidates, rng, options) };
};

/** The computer player as one object, for the page's globals. */
export const DominoBots = { analyze, learn, chooseAction, legalFor, scoreMove };
