/** What a bench measures: a number, and where there is a goal, the most or the least that it may be. */
export type Figure = number | { is: number; most: number } | { is: number; least: number };

export type Figures = Record<string, Figure>;

const NAME_WIDTH = 72;
const VALUE_WIDTH = 12;
const GOAL_WIDTH = 17;

const rounded = (value: number): string =>
  value.toLocaleString('en', { maximumFractionDigits: Math.abs(value) < 10 ? 2 : 0 });

export const isMissed = (figure: Figure): boolean => {
  if (typeof figure === 'number') return false;
  // What could not be measured is no number, and not good.
  return !('most' in figure ? figure.is <= figure.most : figure.is >= figure.least);
};

const goalOf = (figure: Figure): string => {
  if (typeof figure === 'number') return '';
  return 'most' in figure ? `at most ${rounded(figure.most)}` : `at least ${rounded(figure.least)}`;
};

/** One line of the table. */
export const figureLine = (name: string, figure: Figure): string => {
  const value = rounded(typeof figure === 'number' ? figure : figure.is).padStart(VALUE_WIDTH);
  const line = `  ${name.padEnd(NAME_WIDTH)}${value}${goalOf(figure).padStart(GOAL_WIDTH)}`;
  return `${line}${isMissed(figure) ? '  ✗ missed' : ''}`.trimEnd();
};

export const median = (values: readonly number[]): number =>
  values.toSorted((a, b) => a - b)[values.length >> 1] ?? 0;
