import { otherSide, SIDES, type Side } from '../../src/domain/match/match';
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
/** Whatever changes the score, if only for a while. */
const SCORING_KINDS: readonly PlayKind[] = [...GOAL_KINDS, 'annulled'];
/** Goals and cards: what a timeline shows. */
export const MARK_KINDS: readonly PlayKind[] = [...GOAL_KINDS, 'yellow', 'red'];

const HOME_GOALS = 1.45;
const AWAY_GOALS = 1.15;
/** With this many more points of strength, a side scores 2.7 times as often. */
export const STRENGTH_SCALE = 32;
const PENALTY_SHARE = 0.09;
const OWN_GOAL_SHARE = 0.04;
const ASSISTED_SHARE = 0.72;
const ANNULLED_CHANCE = 0.07;
/** Early enough for the check to be over before the half is. */
const ANNULLED_MINUTES = [...Array(38).keys()].flatMap(n => [n + 4, n + 48]);
/** The fewest minutes between two goals: each is told before the next one is scored. */
const GOALS_APART = 4;
const MOST_TRIES = 30;

type Frequency = readonly [PlayKind, mean: number];

/** How often these happen for each side, on average. */
const USUAL: readonly Frequency[] = [
  ['yellow', 1.6],
  ['save', 3.4],
];
/** The same for plays that are forgotten a week later: no figure of a season counts them. */
const MINOR: readonly Frequency[] = [
  ['miss', 4.2],
  ['block', 2.6],
  ['post', 0.3],
  ['corner', 4.8],
  ['foul', 9],
  ['offside', 1.8],
  ['chat', 5],
];

const ATTACKS: readonly PlayKind[] = ['save', 'miss', 'block', 'post', 'corner'];
export const MINOR_KINDS: readonly PlayKind[] = MINOR.map(([kind]) => kind);

const FEWEST_SUBS = 3;
const MOST_SUBS = 5;
/** Each side may stop the match for substitutions three times. */
const SUB_STOPS = 3;
const SUB_MINUTES = [46, 57, 60, 63, 66, 69, 72, 75, 78, 81, 84, 87];

type Minute = Pick<Draft, 'min' | 'extra'>;

/** A minute of the whole match, the added ones included. */
const anyMinute = (random: Random, [first, second]: readonly [number, number]): Minute => {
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

/** Half-time separates goals as well. */
const isFarFrom = (goals: readonly Minute[], { min, extra = 0 }: Minute): boolean =>
  goals.every(
    goal =>
      goal.min > 45 !== min > 45 ||
      Math.abs(goal.min + (goal.extra ?? 0) - min - extra) >= GOALS_APART,
  );

export interface Frame {
  /** Added minutes of the two halves. */
  added: readonly [number, number];
  strengths: { [side in Side]: number };
  /** Sides that lose a player to a red card. */
  reds: readonly Side[];
  /** What happens in any case. */
  moments: readonly Draft[];
  /** Nothing else that matters happens before this minute. */
  quietUntil: number;
}

/** By how much a side is better than the other one. */
const edgeOf = (side: Side, { home, away }: Frame['strengths']): number =>
  (side === 'home' ? home - away : away - home) / STRENGTH_SCALE;

const timesOf = (random: Random, [kind, mean]: Frequency, edge: number): number =>
  countOf(random, mean * (ATTACKS.includes(kind) ? Math.exp(edge / 2) : 1));

/** Everything that fills a match without changing it. */
export const draftMinor = (random: Random, { added, strengths }: Frame): Draft[] =>
  SIDES.flatMap(side =>
    MINOR.flatMap(row =>
      Array.from({ length: timesOf(random, row, edgeOf(side, strengths)) }, () => ({
        kind: row[0],
        side,
        ...anyMinute(random, added),
      })),
    ),
  );

/** The events of a match that count, still without names and in no order. */
export const draftMatch = (random: Random, frame: Frame): Draft[] => {
  const { added, strengths, reds, moments, quietUntil } = frame;
  const drafts: Draft[] = [...moments];
  /** Null when it doesn't happen: too early, or because too much else does. */
  const minuteFor = (kind: PlayKind, find: () => Minute): Minute | null => {
    const isGoal = SCORING_KINDS.includes(kind);
    const goals = isGoal ? drafts.filter(draft => SCORING_KINDS.includes(draft.kind)) : [];
    let minute = find();
    if (minute.min <= quietUntil && (isGoal || MARK_KINDS.includes(kind))) return null;
    for (let tries = 1; !isFarFrom(goals, minute); tries++) {
      if (tries === MOST_TRIES) return null;
      minute = find();
    }
    return minute;
  };
  const add = (
    kind: PlayKind,
    side: Side,
    assisted = false,
    find = () => anyMinute(random, added),
  ): void => {
    const minute = minuteFor(kind, find);
    if (minute) drafts.push({ kind, side, assisted, min: minute.min, extra: minute.extra });
  };

  for (const side of SIDES) {
    const edge = edgeOf(side, strengths);
    const goals = countOf(random, (side === 'home' ? HOME_GOALS : AWAY_GOALS) * Math.exp(edge));
    for (let n = 0; n < goals; n++) {
      const kind = goalKind(random);
      const scorer = kind === 'og' ? otherSide(side) : side;
      add(kind, scorer, kind === 'goal' && random() < ASSISTED_SHARE);
    }
    if (random() < ANNULLED_CHANCE) {
      add('annulled', side, false, () => ({ min: pick(random, ANNULLED_MINUTES) }));
    }
    for (const row of USUAL) {
      for (let n = timesOf(random, row, edge); n > 0; n--) add(row[0], side);
    }
    if (reds.includes(side)) add('red', side);
    const stops = shuffled(random, SUB_MINUTES);
    for (let n = between(random, FEWEST_SUBS, MOST_SUBS); n > 0; n--) {
      drafts.push({ kind: 'sub', side, min: stops[n % SUB_STOPS]! });
    }
  }
  return drafts;
};
