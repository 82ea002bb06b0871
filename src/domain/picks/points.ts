import { leagueWeight } from '../match/leagues';
import type { Choice, Match } from '../match/match';
import { fullTimeScore, pickOutcome, scoreOutcome } from '../match/matchStates';
import { teamShortName } from '../match/teamShortName';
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
const BONUSES = [
  { flag: 'awayWin', rule: 'awayWinBonus', key: 'away', label: 'Away win called' },
  { flag: 'isDerby', rule: 'derbyBonus', key: 'derby', label: 'Derby / classic bonus' },
  { flag: 'isUnderdog', rule: 'underdogBonus', key: 'underdog', label: 'Underdog bonus' },
  {
    flag: 'earlyBird',
    rule: 'earlyBirdBonus',
    key: 'early',
    label: 'Early bird (locked a day ahead)',
  },
  { flag: 'isImportant', rule: 'importantMatchBonus', key: 'important', label: 'Important match' },
] as const;

/** Correct picks before this one -> factor; the highest step comes first. */
const STREAK_STEPS = [
  [10, POINTS_RULES.streak10Mult],
  [5, POINTS_RULES.streak5Mult],
] as const;

/** What the ratio of stored to explained points stands for. */
const RATIO_LABELS = [
  [POINTS_RULES.streak10Mult, '10+ streak'],
  [POINTS_RULES.streak5Mult, '5+ streak'],
  [0.5, 'Cursed (half points)'],
] as const;

const BANKED_POINTS = 5;

/** Stored points have one decimal, which blurs the ratio: 1 point at ×1.25 is stored as 1.3. */
const RATIO_BLUR = 0.05 + 1e-9;
const ROUNDING_GAP = 0.06;

interface PointsLine {
  key: string;
  label: string;
  pts: number;
}

export interface PointsBreakdown {
  lines: PointsLine[];
  subtotal: number;
  mult: { label: string; factor: number } | null;
  total: number;
}

type MaybeUser = UserRecord | null | undefined;

/** Points have one decimal, halves rounded up. */
export const roundPoints = (value: number): number => Math.round(value * 10) / 10;

const roundCents = (value: number): number => Math.round(value * 100) / 100;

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

const multiplierLabel = (pick: PredictionRecord | null | undefined, ratio: number): string => {
  if (pick?.banked) return 'Banked (fixed 5 PP)';
  if (pick?.tripled) return 'Triple power-up';
  if (pick?.doubled) return 'Double power-up';
  return RATIO_LABELS.find(([at]) => Math.abs(ratio - at) <= RATIO_BLUR)?.[1] ?? 'Multiplier';
};

/** Explains a pick's points line by line. A stored total is explained as it is, never recounted. */
export const pointsBreakdown = (
  pick: PredictionRecord | null | undefined,
  stored: number | null = null,
): PointsBreakdown => {
  const lines = [
    { key: 'base', label: 'Correct result', pts: leagueWeight(pick?.leagueId) },
    ...BONUSES.filter(({ flag }) => pick?.[flag]).map(({ key, label, rule }) => ({
      key,
      label,
      pts: POINTS_RULES[rule],
    })),
  ];
  const subtotal = roundCents(lines.reduce((sum, line) => sum + line.pts, 0));
  if (stored === null || Math.abs(stored - subtotal) <= ROUNDING_GAP) {
    return { lines, subtotal, mult: null, total: stored ?? subtotal };
  }
  const ratio = stored / subtotal;
  const mult = { label: multiplierLabel(pick, ratio), factor: roundCents(ratio) };
  return { lines, subtotal, mult, total: stored };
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

interface ExplainedLine {
  label: string;
  value: string;
}

type Teams = Pick<Match, 'homeTeam' | 'awayTeam'>;

const sideOf = (match: Teams, choice?: Choice): string => {
  if (choice === 'D') return 'Draw';
  return teamShortName(choice === 'L' ? match.awayTeam : match.homeTeam);
};

/** The "why?" panel of a finished match's card, line by line. `result` is how the pick turned out. */
export const explainPoints = (
  match: Teams,
  pick: PredictionRecord,
  score: { h: number; a: number },
  result: PredictionRecord['result'],
): ExplainedLine[] => {
  const winner = sideOf(match, scoreOutcome(score));
  const facts = [
    { label: 'You picked', value: sideOf(match, pick.choice) },
    { label: 'Result', value: `${winner} (${score.h}–${score.a})` },
  ];
  const earned = (pts: number) => ({ label: 'Points earned', value: `${pts} PP` });
  if (!isPaying({ ...pick, result })) return [...facts, earned(0)];
  const { lines, mult, total } = pointsBreakdown(pick, pick.ppEarned ?? null);
  return [
    ...facts,
    ...lines.map(({ label, pts }) => ({ label, value: `+${pts}` })),
    ...(mult ? [{ label: mult.label, value: `×${mult.factor}` }] : []),
    earned(total),
  ];
};
