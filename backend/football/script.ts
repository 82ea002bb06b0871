import { MINUTE_MS } from '../../src/domain/base/time';
import { creditedSide, SIDES, type Side } from '../../src/domain/match/match';
import {
  type Draft,
  draftMatch,
  draftMinor,
  GOAL_KINDS,
  MINOR_KINDS,
  type PlayKind,
} from './draft';
import { PLANS, type Plan, type PlanName } from './plans';
import { between, pickWeighted, type Random, randomFor } from './random';
import type { Footballer, Line } from './squads';
import type { TeamSheet } from './teamSheet';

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
  sheets: { [side in Side]: TeamSheet };
  /** From kick-off to the last whistle, in ms. */
  length: number;
  plan: Plan;
}

export interface Team {
  id: number;
  strength: number;
  sheet: TeamSheet;
  /** Somebody will be sent off. */
  isReduced: boolean;
}
export type Sides = { [side in Side]: Team };

const FORMATIONS = ['4-3-3', '4-2-3-1', '4-4-2'] as const;

const MOST_TRIES = 400;
const TEN_SECONDS = 10_000;
/** How long a video check takes. Until it is over, the goal counts. */
export const CHECK_MS = 90_000;

/** How likely players of each line are to be the one. */
const WHO: { readonly [kind in PlayKind | 'assist']?: Readonly<Record<Line, number>> } = {
  og: { GK: 1, DEF: 8, MID: 2, FWD: 0.2 },
  yellow: { GK: 0.2, DEF: 4, MID: 4, FWD: 2 },
  red: { GK: 0.2, DEF: 4, MID: 2, FWD: 1 },
  foul: { GK: 0.1, DEF: 4, MID: 4, FWD: 2 },
  sub: { GK: 0, DEF: 1, MID: 3, FWD: 3 },
  assist: { GK: 0.1, DEF: 2, MID: 5, FWD: 4 },
};
const ATTACKER: Readonly<Record<Line, number>> = { GK: 0, DEF: 1, MID: 3, FWD: 6 };
/** Each club has one player whom all others play for, and who takes the penalties. */
const STRIKER = { position: 'Centre-Forward', goals: 2.5, penalties: 25 } as const;

const timeOf = ({ min, extra = 0 }: Draft, firstAdded: number): number =>
  (min - 1 + extra + (min > HALF ? BREAK + firstAdded : 0)) * MINUTE_MS;

/**
 * Finds out who does what: only players on the pitch can, and a red card or a change takes one off. Minor plays draw
 * on random numbers of their own, so that all others are the same without them.
 */
const castPlays = (
  major: Random,
  minor: Random,
  drafts: readonly Draft[],
  firstAdded: number,
  sides: Sides,
  staysOn: boolean,
): Play[] => {
  const pitch = { home: [...sides.home.sheet.starters], away: [...sides.away.sheet.starters] };
  const benchOf = (side: Side) => sides[side].sheet.bench.filter(player => player.line !== 'GK');
  const bench = { home: benchOf('home'), away: benchOf('away') };
  const booked = new Set<Footballer>();
  /** These players aren't taken off again. */
  const cameOn = new Set<Footballer>();
  const chanceOf = (kind: PlayKind): Random => (MINOR_KINDS.includes(kind) ? minor : major);
  const choose = (
    random: Random,
    side: Side,
    role: PlayKind | 'assist',
    not?: Footballer,
  ): Footballer => {
    const weights = WHO[role] ?? ATTACKER;
    const favour = WHO[role] ? 1 : role === 'pen' ? STRIKER.penalties : STRIKER.goals;
    return pickWeighted(random, pitch[side], player => {
      if (player === not || (role === 'sub' && cameOn.has(player))) return 0;
      return weights[player.line] * (player.position === STRIKER.position ? favour : 1);
    });
  };

  const all = drafts
    .map(draft => ({
      draft,
      // Whole ticks of the clock, so that a new score is seen at once.
      at: timeOf(draft, firstAdded) + between(chanceOf(draft.kind), 0, 5) * TEN_SECONDS,
    }))
    .sort((a, b) => a.at - b.at);
  // While a goal is being checked, everybody waits.
  const checks = all.filter(({ draft }) => draft.kind === 'annulled');

  const plays: Play[] = [];
  for (const one of all) {
    const { kind, side, min, extra, assisted } = one.draft;
    const { at } = one;
    if (checks.some(check => check !== one && at >= check.at && at <= check.at + CHECK_MS))
      continue;
    const random = chanceOf(kind);
    const x = kind === 'pen' ? 11 : between(random, 5, 28);
    const y = between(random, 28, 72);
    const who = choose(random, side, kind);
    // Thousands are made at each start: a plain record is quickest.
    const play: Play = { kind, side, min, at, who, x, y };
    if (extra) play.extra = extra;
    if (kind === 'sub') {
      const fresh = bench[side].find(({ line }) => line === who.line) ?? bench[side][0];
      if (!fresh) continue;
      bench[side] = bench[side].filter(player => player !== fresh);
      pitch[side] = pitch[side].map(player => (player === who ? fresh : player));
      if (staysOn) cameOn.add(fresh);
      play.who = fresh;
      play.other = who;
    }
    // A second yellow card would have to send the player off.
    if (kind === 'yellow' && booked.has(who)) continue;
    if (kind === 'yellow') booked.add(who);
    if (kind === 'red') pitch[side] = pitch[side].filter(player => player !== who);
    if (assisted) play.other = choose(random, side, 'assist', who);
    plays.push(play);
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

const tryScript = (
  random: Random,
  minor: Random | null,
  plan: Plan,
  sides: Sides,
  staysOn: boolean,
): Script => {
  const added = [between(random, 1, 2), between(random, 2, 5)] as const;
  const { moments = [], quietUntil = 0 } = plan;
  const frame = {
    added,
    strengths: { home: sides.home.strength, away: sides.away.strength },
    reds: SIDES.filter(
      side => sides[side].isReduced && !moments.some(({ kind }) => kind === 'red'),
    ),
    moments,
    quietUntil,
  };
  const drafts = [...draftMatch(random, frame), ...(minor ? draftMinor(minor, frame) : [])];
  const formationOf = (side: Side) => FORMATIONS[sides[side].id % FORMATIONS.length]!;
  return {
    added,
    plays: castPlays(random, minor ?? random, drafts, added[0], sides, staysOn),
    formations: moments.length
      ? { home: FORMATIONS[0] }
      : { home: formationOf('home'), away: formationOf('away') },
    sheets: { home: sides.home.sheet, away: sides.away.sheet },
    length: (2 * HALF + BREAK + added[0] + added[1]) * MINUTE_MS,
    plan,
  };
};

export const halfTimeOf = ({ added }: Pick<Script, 'added'>): number =>
  (HALF + added[0]) * MINUTE_MS;

export const secondHalfOf = (script: Pick<Script, 'added'>): number =>
  halfTimeOf(script) + BREAK * MINUTE_MS;

interface Terms {
  /** Leaves out what no result and no figure of a season needs. */
  isBrief?: boolean;
  plan?: PlanName;
  /** For a match that has to have a winner: by how many goals the home side is ahead from an earlier leg. */
  lead?: number;
  /** Whether substitutes stay on once they have come on. */
  staysOn?: boolean;
}

/** A match from beginning to end: the same for the same season, purpose and sides. */
export const makeScript = (
  seed: number,
  purpose: string,
  { plan: name, lead, isBrief, staysOn = true }: Terms,
  sides: Sides,
): Script => {
  const plan: Plan = name ? PLANS[name] : {};
  for (let attempt = 0; ; attempt++) {
    const random = randomFor(seed, 'match', purpose, attempt);
    const minor = isBrief ? null : randomFor(seed, 'minor', purpose);
    const script = tryScript(random, minor, plan, sides, staysOn);
    const final = scoreAt(script.plays, script.length);
    const half = scoreAt(script.plays, halfTimeOf(script));
    const isWanted = plan.wanted?.(final, half) ?? true;
    const hasWinner = lead === undefined || final.home + lead !== final.away;
    if (attempt >= MOST_TRIES || (isWanted && hasWinner)) return script;
  }
};
