import { MINUTE_MS } from '../../src/domain/base/time';
import type { Side } from '../../src/domain/match/match';
import { type Draft, draftMatch, GOAL_KINDS, MARK_KINDS, otherSide, type PlayKind } from './draft';
import { PLANS, type Plan, type PlanName } from './plans';
import { between, pickWeighted, type Random, randomFor } from './random';
import { type Footballer, type Line, MATCH_SQUAD } from './squads';

const HALF = 45;
const BREAK = 15;

export interface Score {
  home: number;
  away: number;
}

export interface Play extends Omit<Draft, 'assisted'> {
  /** Time after kick-off, in ms. */
  at: number;
  who: Footballer;
  /** Who gave the last pass, or who goes off. */
  other?: Footballer;
  /** Where a shot came from: distance from the attacked goal, and place across the pitch, in percent. */
  x: number;
  y: number;
}

/** Everything that happens in one match. */
export interface Script {
  /** Added minutes of the two halves. */
  added: readonly [number, number];
  /** In order of time. */
  plays: readonly Play[];
  /** Without one, the feed does not know how a side lines up. */
  formations: { [side in Side]?: string };
  /** From kick-off to the last whistle, in ms. */
  length: number;
  plan: Plan;
}

export interface Sides {
  home: { strength: number; id: number; squad: readonly Footballer[] };
  away: { strength: number; id: number; squad: readonly Footballer[] };
}

const FORMATIONS = ['4-3-3', '4-2-3-1', '4-4-2'] as const;

const MOST_TRIES = 400;
const TEN_SECONDS = 10_000;
/** How long a video check takes. Until it is over, the goal counts. */
export const CHECK_MS = 90_000;

/** How likely somebody of each line is the one. */
const WHO: { readonly [kind in PlayKind | 'assist']?: Readonly<Record<Line, number>> } = {
  og: { GK: 1, DEF: 8, MID: 2, FWD: 0.2 },
  yellow: { GK: 0.2, DEF: 4, MID: 4, FWD: 2 },
  red: { GK: 0.2, DEF: 4, MID: 2, FWD: 1 },
  foul: { GK: 0.1, DEF: 4, MID: 4, FWD: 2 },
  sub: { GK: 0, DEF: 1, MID: 3, FWD: 3 },
  assist: { GK: 0.1, DEF: 2, MID: 5, FWD: 4 },
};
const ATTACKER: Readonly<Record<Line, number>> = { GK: 0, DEF: 1, MID: 3, FWD: 7 };

/** The side that a goal counts for. */
export const creditedSide = ({ kind, side }: Pick<Play, 'kind' | 'side'>): Side =>
  kind === 'og' ? otherSide(side) : side;

const timeOf = ({ min, extra = 0 }: Draft, firstAdded: number): number =>
  (min - 1 + extra + (min > HALF ? BREAK + firstAdded : 0)) * MINUTE_MS;

/** Finds out who does what: only those on the pitch can, and a red card or a change takes one off it. */
const castPlays = (
  random: Random,
  drafts: readonly Draft[],
  firstAdded: number,
  sides: Sides,
): Play[] => {
  const pitch = { home: sides.home.squad.slice(0, 11), away: sides.away.squad.slice(0, 11) };
  const benchOf = (side: Side) =>
    sides[side].squad.slice(11, MATCH_SQUAD).filter(player => player.line !== 'GK');
  const bench = { home: benchOf('home'), away: benchOf('away') };
  const booked = new Set<Footballer>();
  const choose = (side: Side, role: PlayKind | 'assist', not?: Footballer): Footballer => {
    const weights = WHO[role] ?? ATTACKER;
    return pickWeighted(random, pitch[side], player => (player === not ? 0 : weights[player.line]));
  };

  const all = drafts
    .map(draft => ({
      ...draft,
      // Whole ticks of the clock, so that a new score is seen at once.
      at: timeOf(draft, firstAdded) + between(random, 0, 5) * TEN_SECONDS,
    }))
    .sort((a, b) => a.at - b.at);
  // While a goal is checked, everybody waits.
  const checks = all.filter(({ kind }) => kind === 'annulled');
  const timed = all.filter(
    play =>
      !checks.some(
        check => check !== play && play.at >= check.at && play.at <= check.at + CHECK_MS,
      ),
  );

  const plays: Play[] = [];
  for (const { assisted, ...draft } of timed) {
    const { kind, side } = draft;
    const spot = {
      x: between(random, kind === 'pen' ? 11 : 5, kind === 'pen' ? 11 : 28),
      y: between(random, 28, 72),
    };
    const who = choose(side, kind);
    if (kind === 'sub') {
      const fresh = bench[side].find(({ line }) => line === who.line) ?? bench[side][0];
      if (!fresh) continue;
      bench[side] = bench[side].filter(player => player !== fresh);
      pitch[side] = pitch[side].map(player => (player === who ? fresh : player));
      plays.push({ ...draft, ...spot, who: fresh, other: who });
      continue;
    }
    // A second yellow card would have to send him off.
    if (kind === 'yellow' && booked.has(who)) continue;
    if (kind === 'yellow') booked.add(who);
    if (kind === 'red') pitch[side] = pitch[side].filter(player => player !== who);
    plays.push({
      ...draft,
      ...spot,
      who,
      ...(assisted ? { other: choose(side, 'assist', who) } : {}),
    });
  }
  return plays;
};

/** A goal, or one whose check is still going on. */
export const countsAt = ({ kind, at }: Play, time: number): boolean =>
  at <= time && (GOAL_KINDS.includes(kind) || (kind === 'annulled' && time < at + CHECK_MS));

export const scoreAt = (plays: readonly Play[], time: number): Score => {
  const score = { home: 0, away: 0 };
  for (const play of plays) if (countsAt(play, time)) score[creditedSide(play)] += 1;
  return score;
};

const tryScript = (random: Random, plan: Plan, sides: Sides): Script => {
  const added = [between(random, 1, 2), between(random, 2, 5)] as const;
  const strengths = { home: sides.home.strength, away: sides.away.strength };
  const { moments = [], quietUntil = 0 } = plan;
  const drafts = draftMatch(random, added, strengths).filter(
    ({ kind, min }) => min > quietUntil || !(MARK_KINDS.includes(kind) || kind === 'annulled'),
  );
  const formationOf = (side: Side) => FORMATIONS[sides[side].id % FORMATIONS.length]!;
  return {
    added,
    plays: castPlays(random, [...moments, ...drafts], added[0], sides),
    formations: moments.length
      ? { home: FORMATIONS[0] }
      : { home: formationOf('home'), away: formationOf('away') },
    length: (2 * HALF + BREAK + added[0] + added[1]) * MINUTE_MS,
    plan,
  };
};

export const halfTimeOf = ({ added }: Pick<Script, 'added'>): number =>
  (HALF + added[0]) * MINUTE_MS;

export const secondHalfOf = (script: Pick<Script, 'added'>): number =>
  halfTimeOf(script) + BREAK * MINUTE_MS;

/** A match from beginning to end: the same for the same season, match and plan. */
export const makeScript = (
  seed: number,
  matchId: number,
  planName: PlanName | undefined,
  sides: Sides,
): Script => {
  const plan: Plan = planName ? PLANS[planName] : {};
  for (let attempt = 0; ; attempt++) {
    const script = tryScript(randomFor(seed, 'match', matchId, attempt), plan, sides);
    const final = scoreAt(script.plays, script.length);
    const half = scoreAt(script.plays, halfTimeOf(script));
    if (attempt >= MOST_TRIES || (plan.wanted?.(final, half) ?? true)) return script;
  }
};
