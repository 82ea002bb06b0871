/*
 * Pins the greeting chosen for typical batches, then the extra lines, the captions and the sample
 * scenarios. Results are spelled as letters through rowsOf, and a fixed random source makes the
 * wording predictable.
 */
import { expect, test } from 'vitest';
import { resultCaption } from './resultCaption';
import { rowsOf } from './results.fixture';
import { composeResultsSummary } from './resultsSummary';
import { SAMPLE_SCENARIOS, sampleResults } from './sampleResults';

/**
 * The default random source returns 0, which selects the first text of a list; that is why the
 * table can expect exact titles.
 */
const summaryOf = (letters: string, freshCount: number, random = () => 0) => {
  const rows = rowsOf(letters, 0);
  return composeResultsSummary({ fresh: rows.slice(0, freshCount), rows, user: {} }, random);
};

// Newest first; the new results come before the bar.
test.each([
  ['|', 'calm', 'No results yet'],
  ['|ccw', 'calm', "You're all caught up"],
  ['c|ccccccccc', 'great', '10 in a row!'],
  ['c|cccc', 'great', '5 in a row!'],
  ['c|ccccc', 'great', 'Still on fire: 6 in a row'],
  ['cc|wcw', 'great', 'Clean sweep!'],
  ['ww|ccc', 'tough', 'Tough round: 0 for 2'],
  ['wc|ccw', 'tough', 'Streak ended at 3'],
  ['w|cc', 'tough', 'Not this time'],
  ['c|www', 'good', 'Back on track!'],
  ['c|ww', 'good', 'You called it!'],
  ['ccwcw|', 'good', 'Good round: 3 right, 2 wrong'],
  ['cww|', 'neutral', '1 right, 2 wrong'],
  ['cw|', 'neutral', 'Even round: 1 right, 1 wrong'],
])('%s: %s, "%s"', (letters, tone, title) => {
  // The bar's position is the number of new results: "cc|wcw" has it at index 2, so the first two
  // of "ccwcw" are fresh.
  const summary = summaryOf(letters.replace('|', ''), letters.indexOf('|'));
  expect(summary).toMatchObject({ tone, title });
});

test('extra lines and the record', () => {
  // A roll of 0.99 selects the last text of a list. Three new results lift the settled count from
  // 7 to 10, which reaches the first milestone.
  const summary = summaryOf('cccwccwccw', 3, () => 0.99);
  expect(summary.sub).toBe('3 for 3. That is what reading the game looks like.');
  expect(summary.extra).toEqual([
    '+3 PP earned',
    'That was your 10th settled prediction.',
    'That run of 3 is your best ever.',
  ]);
  expect(summary.record).toBe('10 settled · 7 right (70%) · best run 3');
  // A lone miss earns nothing, breaks the run and reaches no milestone at 4 settled, so no line is
  // left.
  expect(summaryOf('wccc', 1).extra).toEqual([]);
});

test('a caption names the bonuses and the streak', () => {
  const [row] = rowsOf('c', 0);
  // The key "base" has no caption name, so it must not appear in the expected text.
  const line = (key: string) => ({ key, label: '', pts: 1 });
  const lines = [line('base'), line('away'), line('derby')];
  const why = { lines, subtotal: 3, total: 3.8, mult: { label: '5+ streak', factor: 1.27 } };
  expect(resultCaption({ ...row!, why })).toBe('Away win + derby called · 5+ streak');
  expect(resultCaption(row)).toBe('Correct');
  expect(resultCaption({ ...row!, status: 'wrong', choice: 'D' })).toBe(
    'A draw is the hardest call',
  );
});

test('every sample has its new results and older ones', () => {
  for (const { id, fresh: count } of SAMPLE_SCENARIOS) {
    const { rows, fresh } = sampleResults(id, 0);
    expect([id, fresh.length, rows.length > count]).toEqual([id, count, true]);
  }
});
