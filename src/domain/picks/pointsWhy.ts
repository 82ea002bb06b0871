/*
 * Turns a pick's points into labelled lines for display. The breakdown adds the league weight and
 * the bonuses to a subtotal, then expresses any larger gap to the stored total as a single
 * multiplier. The panel puts the facts of the match before those lines and leaves them out for a
 * pick that doesn't pay. Stored points win over computed ones, so the lines explain what was
 * really awarded.
 */
import { leagueWeight } from '../match/leagues';
import type { Choice, Match } from '../match/match';
import { scoreOutcome } from '../match/matchStates';
import { teamShortName } from '../match/teamShortName';
import type { PredictionRecord } from '../people/user';
import { BONUSES, isPaying, POINTS_RULES } from './points';

/**
 * Keyed by the flags in BONUSES, so a flag added there needs its words here too.
 */
const BONUS_WORDS = {
  awayWin: { key: 'away', label: 'Away win called' },
  isDerby: { key: 'derby', label: 'Derby / classic bonus' },
  isUnderdog: { key: 'underdog', label: 'Underdog bonus' },
  earlyBird: { key: 'early', label: 'Early bird (locked a day ahead)' },
  isImportant: { key: 'important', label: 'Important match' },
} as const;

/** What the ratio of stored to explained points stands for. */
const RATIO_LABELS = [
  [POINTS_RULES.streak10Mult, '10+ streak'],
  [POINTS_RULES.streak5Mult, '5+ streak'],
  [0.5, 'Cursed (half points)'],
] as const;

/** Stored points have one decimal, which blurs the ratio: 1 point at ×1.25 is stored as 1.3. */
const RATIO_BLUR = 0.05 + 1e-9;
/**
 * Rounding to one decimal moves a value by at most 0.05, so a smaller gap than this means no
 * multiplier: 1.3 stored for 1.25 is just rounding.
 */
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

const roundCents = (value: number): number => Math.round(value * 100) / 100;

/**
 * The pick's own flags go before the ratio, because a power-up and a streak multiply into one
 * number: a tripled pick with ten right ones before it has a ratio of 4.5, which matches no streak
 * label.
 */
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
    ...BONUSES.filter(({ flag }) => pick?.[flag]).map(({ flag, rule }) => ({
      ...BONUS_WORDS[flag],
      pts: POINTS_RULES[rule],
    })),
  ];
  const subtotal = roundCents(lines.reduce((sum, line) => sum + line.pts, 0));
  // Without a stored total, the subtotal itself is the total and no multiplier is shown.
  if (stored === null || Math.abs(stored - subtotal) <= ROUNDING_GAP) {
    return { lines, subtotal, mult: null, total: stored ?? subtotal };
  }
  // The label is chosen by the exact ratio; only the factor shown is rounded, as in 2.3 / 1.5 =
  // 1.533…, shown as 1.53.
  const ratio = stored / subtotal;
  const mult = { label: multiplierLabel(pick, ratio), factor: roundCents(ratio) };
  return { lines, subtotal, mult, total: stored };
};

interface ExplainedLine {
  label: string;
  value: string;
}

type Teams = Pick<Match, 'homeTeam' | 'awayTeam'>;

/**
 * Anything but a draw or an away choice, a missing choice included, names the home team.
 */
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
  // The result passed in replaces the one on the pick, so a pick that has not been settled yet can
  // be explained too.
  if (!isPaying({ ...pick, result })) return [...facts, earned(0)];
  // A pick without ppEarned is explained by its subtotal alone, without any streak factor.
  const { lines, mult, total } = pointsBreakdown(pick, pick.ppEarned ?? null);
  return [
    ...facts,
    ...lines.map(({ label, pts }) => ({ label, value: `+${pts}` })),
    ...(mult ? [{ label: mult.label, value: `×${mult.factor}` }] : []),
    earned(total),
  ];
};
