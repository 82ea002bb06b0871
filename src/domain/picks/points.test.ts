/*
 * Checks how picks turn into points: the award for one pick, the explanation of a stored award,
 * the account total, the statistics and the settling of finished matches. Each case passes plain
 * pick objects to pure functions, so nothing is shared between tests but the constants and helpers
 * at the top. The expected numbers rest on the league weights 1, 2 and 3 and on rounding to one
 * decimal, so a change to a weight, bonus or streak step shows up here first.
 */
import { expect, test } from 'vitest';
import type { Match } from '../match/match';
import type { PredictionRecord } from '../people/user';
import { predictionPoints, totalPoints } from './points';
import { explainPoints, pointsBreakdown } from './pointsWhy';
import { fanPredictionStats, predictionStats } from './predictionStats';
import { settlePredictions } from './settling';

// Leagues of weight 1, 2 and 3.
const [SAUDI, PREMIER, CHAMPIONS] = [9003, 2021, 2001];

/**
 * A pick that already counts as right in the league of weight 1, worth 1 point until a case
 * overrides something. The spread comes last, so a case can also replace the result or the league.
 */
const right = (pick: PredictionRecord = {}): PredictionRecord => ({
  leagueId: SAUDI,
  result: 'correct',
  ...pick,
});

// Columns: name, pick, paying picks before it, points. The derby row is 2 + 0.5 + 0.5 = 3; five
// earlier right picks make it 3 × 1.25 = 3.75, stored as 3.8, and ten make it 3 × 1.5 = 4.5. The
// tripled row is 3 × 1.5 × 3 = 13.5, since tripling wins over doubling and the two never multiply.
test.each<[string, PredictionRecord, number, number]>([
  ['a plain pick', right(), 0, 1],
  ['an unknown league', right({ leagueId: 77 }), 0, 1],
  ['halves go up', right({ earlyBird: true }), 0, 1.3],
  ['away win in a derby', right({ leagueId: PREMIER, awayWin: true, isDerby: true }), 4, 3],
  ['… with 5 right before', right({ leagueId: PREMIER, awayWin: true, isDerby: true }), 5, 3.8],
  ['… with 10 right before', right({ leagueId: PREMIER, awayWin: true, isDerby: true }), 10, 4.5],
  ['banked beats everything', right({ banked: true, tripled: true, isDerby: true }), 10, 5],
  ['tripled', right({ leagueId: CHAMPIONS, tripled: true, doubled: true }), 10, 13.5],
  ['a fan pick', right({ fan: true }), 0, 0],
  ['a wrong pick', right({ result: 'wrong' }), 0, 0],
])('%s', (_, pick, earlier, points) => {
  expect(predictionPoints(pick, earlier)).toBe(points);
});

// Columns: name, pick, stored points, expected multiplier, total. Stored 1.6 over a subtotal of
// 1.25 gives 1.28, near enough to 1.25 to be named a 5+ streak. Stored 0.8 over 1.5 gives 0.53,
// which is read as halved. With nothing stored the total is the unrounded subtotal, hence 1.25 and
// not 1.3.
test.each<[string, PredictionRecord, number | null, string | null, number]>([
  ['nothing stored', { earlyBird: true }, null, null, 1.25],
  ['rounding is no multiplier', { earlyBird: true }, 1.3, null, 1.3],
  ['a streak', { earlyBird: true }, 1.6, '5+ streak ×1.28', 1.6],
  ['a streak blurred to the limit by rounding', {}, 1.3, '5+ streak ×1.3', 1.3],
  ['a long streak', { isDerby: true }, 2.3, '10+ streak ×1.53', 2.3],
  ['half points', { isDerby: true }, 0.8, 'Cursed (half points) ×0.53', 0.8],
  ['a power-up', { doubled: true }, 3, 'Double power-up ×3', 3],
])('explains stored points: %s', (_, pick, stored, multiplier, total) => {
  const { mult, ...why } = pointsBreakdown({ leagueId: SAUDI, ...pick }, stored);
  // A null multiplier stays null here, so "no multiplier" is compared as such and not as text.
  expect(mult && `${mult.label} ×${mult.factor}`).toBe(multiplier);
  expect(why.total).toBe(total);
});

test('the streak factor follows the match ids by value, also beyond 32 bits', () => {
  const late = { ...right({ leagueId: CHAMPIONS }) };
  const predictions: Record<string, PredictionRecord> = { '30000000000': late };
  // These ids start at 4294967296, past the range in which an object sorts its keys by itself, so
  // only the explicit sort can put them before 30000000000.
  for (let id = 1; id <= 5; id++) predictions[`${4_294_967_295 + id}`] = right();
  // A fan pick and a wrong pick come first by id, yet neither raises the count nor breaks the run
  // of paying picks.
  predictions['7'] = right({ fan: true });
  predictions['8'] = right({ result: 'wrong' });
  // 5 × 1, then 3 × 1.25 = 3.75 for the highest id, though it was stored first.
  expect(totalPoints({ predictions, bonusPP: 2 })).toEqual({ pts: 10.8, correct: 6 });
  expect(totalPoints(null)).toEqual({ pts: 0, correct: 0 });
});

// Newest lock first, the ordinary picks read right (30), right (20), wrong (10): a streak of 2 and
// 2 of 3, so 67 percent. The pick without a result is not settled and counts nowhere.
test('statistics go by the time of the lock and keep fan picks apart', () => {
  const predictions: Record<string, PredictionRecord> = {
    11: right({ ts: 30 }),
    12: right({ ts: 10, result: 'wrong' }),
    13: right({ ts: 20 }),
    14: right({ ts: 40, fan: true, result: 'wrong' }),
    15: { ts: 50, confirmed: true },
  };
  expect(predictionStats({ predictions })).toEqual({ settled: 3, accuracy: 67, streak: 2 });
  expect(fanPredictionStats({ predictions })).toEqual({
    settled: 1,
    accuracy: 0,
    streak: 0,
    right: 0,
  });
  expect(predictionStats({})).toEqual({ settled: 0, accuracy: null, streak: 0 });
});

const match = (home: number | null, away: number | null, status: Match['status'] = 'FINISHED') =>
  ({
    id: 1,
    leagueId: SAUDI,
    utcDate: '2026-11-04T20:00:00Z',
    status,
    homeTeam: { id: 1, name: 'Al Hilal FC' },
    awayTeam: { id: 2, name: 'Al Nassr', short: 'Nassr' },
    score: { fullTime: { home, away } },
  }) satisfies Match;

// Picks 21 to 24 already have a result, so they get no patch but count as four earlier right ones.
// Pick 31 therefore earns 1, and it is itself the fifth, which lifts 32 to 1.25, stored as 1.3.
// Left out are 35 (not locked), 36 (still in play), 37 (no score) and 38 (no match).
test('only locked picks of finished matches settle, each counting the right ones before it', () => {
  const locked: PredictionRecord = { choice: 'W', leagueId: SAUDI, confirmed: true };
  const settled = Object.fromEntries([21, 22, 23, 24].map(id => [id, right({ confirmed: true })]));
  const predictions = {
    ...settled,
    31: locked,
    32: locked,
    33: { ...locked, fan: true },
    34: { ...locked, choice: 'D' as const },
    35: { choice: 'W' as const, leagueId: SAUDI },
    36: locked,
    37: locked,
    38: locked,
  };
  const home = match(2, 1);
  const matches = {
    21: home,
    31: home,
    32: home,
    33: home,
    34: home,
    35: home,
    36: match(2, 1, 'IN_PLAY'),
    37: match(null, null),
  };
  // The fan pick 33 gets a result but no ppEarned, because only paying picks earn points.
  expect(settlePredictions({ predictions }, matches)).toEqual({
    31: { result: 'correct', score: '2-1', ppEarned: 1 },
    32: { result: 'correct', score: '2-1', ppEarned: 1.3 },
    33: { result: 'correct', score: '2-1' },
    34: { result: 'wrong', score: '2-1' },
  });
});

test('the "why?" panel says what was picked, what happened and what it brought', () => {
  const say = (...args: Parameters<typeof explainPoints>) =>
    explainPoints(...args).map(line => `${line.label}: ${line.value}`);
  const draw = match(1, 1);
  expect(say(draw, { choice: 'W', leagueId: SAUDI }, { h: 1, a: 1 }, 'wrong')).toEqual([
    'You picked: Al Hilal',
    'Result: Draw (1–1)',
    'Points earned: 0 PP',
  ]);
  // The subtotal is 1 + 0.5 = 1.5, and 2.3 / 1.5 = 1.53 lies within the blur around 1.5. The panel
  // goes by the score passed in, so the drawn match can serve here for a 0–2.
  const away: PredictionRecord = { choice: 'L', leagueId: SAUDI, awayWin: true, ppEarned: 2.3 };
  expect(say(draw, away, { h: 0, a: 2 }, 'correct')).toEqual([
    'You picked: Nassr',
    'Result: Nassr (0–2)',
    'Correct result: +1',
    'Away win called: +0.5',
    '10+ streak: ×1.53',
    'Points earned: 2.3 PP',
  ]);
});
