import { counted } from '../base/counted';
import { isRecord } from '../base/isRecord';
import { MINUTE_MS } from '../base/time';
import { LEAGUES } from '../match/leagues';
import type { Match } from '../match/match';
import { isFinished, matchTime, pickOutcome } from '../match/matchStates';
import type { PredictionRecord, UserRecord } from '../people/user';
import { POINTS_RULES } from './points';

type Matches = Readonly<Record<string, Match>>;

export interface FlaggedAccount {
  name: string;
  reasons: string[];
}

/** The stored report at `app_data/fairplay`. */
export interface FairPlayReport {
  ts: number;
  checked: number;
  flagged: FlaggedAccount[];
}

/** The most that one pick can earn, with every bonus, the longest streak and a triple power-up. */
export const MAX_PICK_PP = (() => {
  const { streak5Mult, streak10Mult, ...bonuses } = POINTS_RULES;
  const weight = Math.max(1, ...LEAGUES.map(league => league.weight));
  const sum = Object.values(bonuses).reduce<number>((total, bonus) => total + bonus, weight);
  return Math.ceil(sum * streak10Mult * 3 * 10) / 10;
})();

export const POWER_UP_FLAGS = [
  'doubled',
  'tripled',
  'banked',
  'isUnderdog',
  'earlyBird',
  'isImportant',
] as const satisfies readonly (keyof PredictionRecord)[];

export const LATE_LOCK_GRACE_MS = 30 * MINUTE_MS;

/** Times below this are in seconds, from old records, and say nothing about a lock. */
const FIRST_MS_TIME = 100_000_000_000;

const isSettled = (pick: PredictionRecord): boolean =>
  pick.result === 'correct' || pick.result === 'wrong';

const isLockedLate = (pick: PredictionRecord, match: Match | undefined): boolean => {
  const lockedAt = Number(pick.lockedAt ?? pick.ts) || 0;
  return (
    Boolean(pick.confirmed) &&
    lockedAt > FIRST_MS_TIME &&
    lockedAt > matchTime(match) + LATE_LOCK_GRACE_MS
  );
};

const disagrees = (pick: PredictionRecord, match: Match | undefined): boolean => {
  if (!match || !isSettled(pick) || !isFinished(match)) return false;
  const outcome = pickOutcome(match, pick);
  return (outcome === 'correct' || outcome === 'wrong') && outcome !== pick.result;
};

interface Trace {
  found(pick: PredictionRecord, match: Match | undefined): boolean;
  reason(count: number): string;
}

/** What the app itself never leaves in a pick, in the order of the report. */
const TRACES: readonly Trace[] = [
  {
    found: pick => isSettled(pick) && !pick.confirmed,
    reason: n => `${counted(n, 'result')} on a pick that was never locked`,
  },
  {
    found: pick => typeof pick.ppEarned === 'number' && pick.ppEarned > MAX_PICK_PP,
    reason: n => `${counted(n, 'pick')} with points above the possible maximum (${MAX_PICK_PP})`,
  },
  {
    found: pick =>
      (pick.ppEarned ?? null) !== null && (pick.result !== 'correct' || Boolean(pick.fan)),
    reason: n => `${counted(n, 'pick')} with points but no right answer (or a team-only pick)`,
  },
  {
    found: pick => POWER_UP_FLAGS.some(flag => pick[flag]),
    reason: n =>
      `${counted(n, 'pick')} with power-up / bonus flags (the current app never sets them; picks from the old app may carry them)`,
  },
  { found: isLockedLate, reason: n => `${counted(n, 'pick')} locked after kick-off` },
  {
    found: disagrees,
    reason: n =>
      `${counted(n, 'saved result')} that disagree${n === 1 ? 's' : ''} with the real score`,
  },
];

/** What about this account was written by hand, in words. */
export const fairPlayReasons = (user: UserRecord, byId: Matches): string[] => {
  const picks = Object.entries(user.predictions ?? {}).filter(([, pick]) => isRecord(pick));
  const traces = TRACES.flatMap(({ found, reason }) => {
    const count = picks.filter(([id, pick]) => found(pick, byId[id])).length;
    return count ? reason(count) : [];
  });
  const bonus = user.bonusPP ?? 0;
  return Number(bonus) === 0
    ? traces
    : [`bonus points on the account (${String(bonus).slice(0, 12)})`, ...traces];
};

/** The most suspicious first. */
export const byReasons = (a: FlaggedAccount, b: FlaggedAccount): number =>
  b.reasons.length - a.reasons.length || a.name.localeCompare(b.name);

/** Looks for results, points and flags that were written by hand. It only reports. */
export const scanFairPlay = (
  accounts: Readonly<Record<string, UserRecord>>,
  { byId = {} }: { byId?: Matches } = {},
): { checked: number; flagged: FlaggedAccount[] } => {
  const users = Object.entries(accounts).filter(([, user]) => isRecord(user));
  const flagged = users
    .map(([name, user]) => ({ name, reasons: fairPlayReasons(user, byId) }))
    .filter(({ reasons }) => reasons.length > 0)
    .sort(byReasons);
  return { checked: users.length, flagged };
};
