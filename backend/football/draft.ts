import type { Side } from '../../src/domain/match/match';
import { between, countOf, pick, type Random, shuffled } from './random';

/** What can happen in a match. `chat` is a line of commentary about nothing in particular. */
export type PlayKind =
  | 'goal'
  | 'pen'
  | 'og'
  /** A goal that a video check takes back. */
  | 'annulled'
  | 'yellow'
  | 'red'
  | 'sub'
  | 'save'
  | 'miss'
  | 'block'
  | 'post'
  | 'corner'
  | 'foul'
  | 'offside'
  | 'chat';

/** Something that will happen, before it is known who does it. `side` is always the player's own. */
export interface Draft {
  kind: PlayKind;
  side: Side;
  /** As people count: the first minute is 1, the second half begins with 46. */
  min: number;
  /** Minutes after the 45th or the 90th. */
  extra?: number;
  assisted?: boolean;
}

export const GOAL_KINDS: readonly PlayKind[] = ['goal', 'pen', 'og'];
/** Goals and cards: what a timeline shows. */
export const MARK_KINDS: readonly PlayKind[] = [...GOAL_KINDS, 'yellow', 'red'];

export const otherSide = (side: Side): Side => (side === 'home' ? 'away' : 'home');

const HOME_GOALS = 1.45;
const AWAY_GOALS = 1.15;
/** So many points of strength make a side score 2.7 times as often. */
export const STRENGTH_SCALE = 32;
const PENALTY_SHARE = 0.09;
const OWN_GOAL_SHARE = 0.04;
const ASSISTED_SHARE = 0.72;
const RED_CARD_CHANCE = 0.05;
const ANNULLED_CHANCE = 0.07;
/** The check is over before the half is. */
const ANNULLED_MINUTES = [...Array(38).keys()].flatMap(n => [n + 4, n + 48]);

/** How often the rest happens for each side, on average. */
const USUAL: readonly [PlayKind, mean: number][] = [
  ['yellow', 1.6],
  ['save', 3.4],
  ['miss', 4.2],
  ['block', 2.6],
  ['post', 0.3],
  ['corner', 4.8],
  ['foul', 9],
  ['offside', 1.8],
  ['chat', 5],
];

const FEWEST_SUBS = 3;
const MOST_SUBS = 5;
/** Each side may interrupt the match for them three times. */
const SUB_STOPS = 3;
const SUB_MINUTES = [46, 57, 60, 63, 66, 69, 72, 75, 78, 81, 84, 87];

/** A minute of the whole match, the added ones included. */
const anyMinute = (random: Random, [first, second]: readonly [number, number]) => {
  const minute = between(random, 1, 90 + first + second);
  if (minute <= 45) return { min: minute };
  if (minute <= 45 + first) return { min: 45, extra: minute - 45 };
  return minute <= 90 + first ? { min: minute - first } : { min: 90, extra: minute - 90 - first };
};

const goalKind = (random: Random): PlayKind => {
  const roll = random();
  if (roll < PENALTY_SHARE) return 'pen';
  return roll < PENALTY_SHARE + OWN_GOAL_SHARE ? 'og' : 'goal';
};

/** The bare events of a match between two sides of these strengths, in no order. */
export const draftMatch = (
  random: Random,
  added: readonly [number, number],
  strengths: { [side in Side]: number },
): Draft[] => {
  const edge = (strengths.home - strengths.away) / STRENGTH_SCALE;
  const drafts: Draft[] = [];
  const add = (kind: PlayKind, side: Side, assisted = false): void => {
    drafts.push({ kind, side, assisted, ...anyMinute(random, added) });
  };
  for (const side of ['home', 'away'] as const) {
    const better = side === 'home' ? edge : -edge;
    const goals = countOf(random, (side === 'home' ? HOME_GOALS : AWAY_GOALS) * Math.exp(better));
    for (let n = 0; n < goals; n++) {
      const kind = goalKind(random);
      const scorer = kind === 'og' ? otherSide(side) : side;
      add(kind, scorer, kind === 'goal' && random() < ASSISTED_SHARE);
    }
    for (const [kind, mean] of USUAL) {
      const attacks = ['save', 'miss', 'block', 'post', 'corner'].includes(kind);
      const count = countOf(random, mean * (attacks ? Math.exp(better / 2) : 1));
      for (let n = 0; n < count; n++) add(kind, side);
    }
    if (random() < RED_CARD_CHANCE) add('red', side);
    if (random() < ANNULLED_CHANCE) {
      drafts.push({ kind: 'annulled', side, min: pick(random, ANNULLED_MINUTES) });
    }
    const stops = shuffled(random, SUB_MINUTES);
    for (let n = between(random, FEWEST_SUBS, MOST_SUBS); n > 0; n--) {
      drafts.push({ kind: 'sub', side, min: stops[n % SUB_STOPS]! });
    }
  }
  return drafts;
};
