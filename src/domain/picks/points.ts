import { leagueWeight } from '../match/leagues';
import type { Match } from '../match/match';
import { fullTimeScore, pickOutcome } from '../match/matchStates';
import type { PredictionRecord, UserRecord } from '../people/user';
import { picksInOrder } from './picksInOrder';

export const POINTS_RULES = {
  awayWinBonus: 0.5,
  derbyBonus: 0.5,
  underdogBonus: 0.5,
  earlyBirdBonus: 0.25,
  importantMatchBonus: 0.5,
  streak5Mult: 1.25,
  streak10Mult: 1.5,
} as const;

/** The flags of a pick that add points, in the order in which they are explained. */
export const BONUSES = [
  { flag: 'awayWin', rule: 'awayWinBonus' },
  { flag: 'isDerby', rule: 'derbyBonus' },
  { flag: 'isUnderdog', rule: 'underdogBonus' },
  { flag: 'earlyBird', rule: 'earlyBirdBonus' },
  { flag: 'isImportant', rule: 'importantMatchBonus' },
] as const;

/** Correct picks before this one -> factor; the highest step comes first. */
const STREAK_STEPS = [
  [10, POINTS_RULES.streak10Mult],
  [5, POINTS_RULES.streak5Mult],
] as const;

const BANKED_POINTS = 5;

type MaybeUser = UserRecord | null | undefined;

/** Points have one decimal, halves rounded up. */
export const roundPoints = (value: number): number => Math.round(value * 10) / 10;

/** Right, and no fan pick: only these earn points and count for the streak factor. */
export const isPaying = (pick: PredictionRecord): boolean => pick.result === 'correct' && !pick.fan;

/** `earlierCorrect` counts the paying picks before this one; a wrong pick in between changes nothing. */
export const predictionPoints = (pick: PredictionRecord, earlierCorrect = 0): number => {
  if (!isPaying(pick)) return 0;
  if (pick.banked) return BANKED_POINTS;
  const bonus = BONUSES.reduce(
    (sum, { flag, rule }) => sum + (pick[flag] ? POINTS_RULES[rule] : 0),
    0,
  );
  const streak = STREAK_STEPS.find(([from]) => earlierCorrect >= from)?.[1] ?? 1;
  const powerUp = pick.tripled ? 3 : pick.doubled ? 2 : 1;
  return roundPoints((leagueWeight(pick.leagueId) + bonus) * streak * powerUp);
};

/** Points given to the account by hand. */
export const bonusPoints = (user: MaybeUser): number => Number(user?.bonusPP) || 0;

/** The account's points, counted anew from its picks, and how many of them were right. */
export const totalPoints = (user: MaybeUser): { pts: number; correct: number } => {
  let pts = bonusPoints(user);
  let correct = 0;
  for (const [, pick] of picksInOrder(user)) {
    if (!isPaying(pick)) continue;
    pts += predictionPoints(pick, correct);
    correct += 1;
  }
  return { pts: roundPoints(pts), correct };
};

/** What settling adds to a pick. */
export type SettlePatch = Required<Pick<PredictionRecord, 'result' | 'score'>> &
  Pick<PredictionRecord, 'ppEarned'>;

/** The result of a locked pick once its match is over; null before, and for a pick that has one. */
export const settlePatch = (
  pick: PredictionRecord,
  match: Match | undefined,
  earlierCorrect: number,
): SettlePatch | null => {
  if (!pick.confirmed || pick.result || !match) return null;
  const result = pickOutcome(match, pick);
  const score = fullTimeScore(match);
  if (!score || (result !== 'correct' && result !== 'wrong')) return null;
  const patch: SettlePatch = { result, score: `${score.h}-${score.a}` };
  const settled = { ...pick, result };
  return isPaying(settled)
    ? { ...patch, ppEarned: predictionPoints(settled, earlierCorrect) }
    : patch;
};
