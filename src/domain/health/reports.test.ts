/*
 * Checks the path of an error or bug report: cleaning, fingerprint, the ignore rule, then grouping
 * of the stored log. The cases share no state. The literal fingerprints pin the exact hash, since
 * equal values are what bring reports of one fault together.
 */
import { expect, test } from 'vitest';
import { cleanReport, groupErrors, shouldIgnore, withFingerprint } from './reports';

const fp = (raw: object) => withFingerprint(cleanReport(raw)).fp;

test('a report is cut, cleaned and given its fingerprint', () => {
  const report = cleanReport({
    message: `a\n${'b'.repeat(400)}`,
    note: 'only on bugs',
    user: null,
  });
  // The line break becomes a blank and counts towards the limit: "a", the blank and 298 of the 400
  // letters make 300. `note` is dropped because the kind is not 'bug'.
  expect(report).toEqual({
    message: `a ${'b'.repeat(298)}`,
    stack: '',
    page: '',
    build: '',
    ua: '',
    user: '',
  });
  expect(cleanReport({ message: { toString: 1 } }).message).toBe('');
  expect(cleanReport('no report').message).toBe('');
  expect(fp({ message: 'abc' })).toBe('ykdg13');
  expect(fp({ message: 'abc', kind: 'bug' })).toBe('46ithf');
});

test.each([
  ['Failed to fetch', true],
  ['Failed to fetch the table', false],
  ['Script error.', true],
  ['chrome-extension://abc/x.js broke', true],
  ['TypeError: x is undefined', false],
])('%s: ignored %j', (message, ignored) => {
  expect(shouldIgnore(message)).toBe(ignored);
});

test('the log is grouped by fault, the latest first', () => {
  // Three reports share "x", but "demo" sent two of them, so `users` is 2. `d` has no time and
  // counts as 0, and the text entry `e` is skipped.
  const groups = groupErrors({
    a: { fp: 'x', message: 'first words', user: 'demo', ts: 5 },
    b: { fp: 'y', message: 'other', ts: 7, kind: 'bug' },
    c: { fingerprint: 'x', message: 'later words', user: 'Lina', ts: 3 },
    d: { fp: 'x', user: 'demo' },
    e: 'damaged',
  });
  const unmarked = { message: 'abc', page: '' };
  const found = groupErrors({ a: unmarked, b: unmarked, c: { message: 'else' } });
  expect(found.map(({ fp, count }) => [fp, count])).toContainEqual(['ykdg13', 2]);
  expect(groups).toMatchObject([
    { fp: 'y', kind: 'bug', count: 1, users: 0, last: 7, keys: ['b'] },
    {
      fp: 'x',
      kind: '',
      message: 'first words',
      count: 3,
      users: 2,
      last: 5,
      keys: ['a', 'c', 'd'],
    },
  ]);
  expect(groupErrors(null)).toEqual([]);
});
