/*
 * Words the line shown under a result: nothing while it is pending or absent, the bonuses and
 * streak for a right pick, a consolation for a wrong one. The random source is a parameter, so
 * tests can fix the choice of consolation.
 */
import type { ResultRow } from './results';
import { pickRandom } from './resultsSummary';

/** How a caption names the bonuses of a pick. */
export const BONUS_NAMES: Readonly<Record<string, string>> = {
  away: 'away win',
  derby: 'derby',
  underdog: 'underdog',
  early: 'early bird',
  important: 'big match',
};

const capitalized = (text: string): string => text.charAt(0).toUpperCase() + text.slice(1);

const praise = ({ why }: ResultRow): string => {
  // Keys without an entry in BONUS_NAMES drop out through the empty array: lines "base", "away"
  // and "derby" give "away win + derby".
  const called = (why?.lines ?? []).flatMap(line => BONUS_NAMES[line.key] ?? []).join(' + ');
  const factor = why?.mult ? ` · ${why.mult.label}` : '';
  return capitalized(called ? `${called} called` : 'Correct') + factor;
};

/** The line under a result as it opens. */
export const resultCaption = (
  row: ResultRow | null | undefined,
  random: () => number = Math.random,
): string => {
  if (!row || row.status === 'pending') return '';
  if (row.status === 'correct') return praise(row);
  if (row.choice === 'D') return 'A draw is the hardest call';
  return pickRandom(['Not this time', 'Next one is yours', 'That one slipped away'], random);
};
