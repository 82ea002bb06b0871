/** What a bench measures: a number, where an issue set a goal with the most or the least that it may be. */
export type Figure = number | { is: number; most: number } | { is: number; least: number };

export type Figures = Record<string, Figure>;

const NAME_WIDTH = 72;
const VALUE_WIDTH = 12;
const GOAL_WIDTH = 14;

const rounded = (value: number): string =>
  value.toLocaleString('en', { maximumFractionDigits: Math.abs(value) < 10 ? 2 : 0 });

const goalOf = (figure: Figure): { text: string; isMissed: boolean } => {
  if (typeof figure === 'number') return { text: '', isMissed: false };
  return 'most' in figure
    ? { text: `at most ${rounded(figure.most)}`, isMissed: !(figure.is <= figure.most) }
    : { text: `at least ${rounded(figure.least)}`, isMissed: !(figure.is >= figure.least) };
};

/** One line of the table. */
export const figureLine = (name: string, figure: Figure): string => {
  const { text, isMissed } = goalOf(figure);
  const value = rounded(typeof figure === 'number' ? figure : figure.is);
  const line = `  ${name.padEnd(NAME_WIDTH)}${value.padStart(VALUE_WIDTH)}${text.padStart(GOAL_WIDTH)}`;
  return `${line}${isMissed ? '  ✗ missed' : ''}`.trimEnd();
};

export const median = (values: readonly number[]): number =>
  values.toSorted((a, b) => a - b)[values.length >> 1] ?? 0;
