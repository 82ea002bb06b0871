/*
 * Checks which targets get a report key, when a reported item is hidden, and how unknown reasons
 * are read.
 */
import { expect, test } from 'vitest';
import { isReportHidden, reportKey, reportReason } from './communityReports';

// A person is a single part, so a name split in two is refused. `toString` is inherited by every
// object, and only own kinds count.
test.each<[string | null, string, unknown[]]>([
  ['comment:m345:abc_1', 'comment', ['m345', 'abc_1']],
  ['bio:Ali Hassan', 'bio', ['Ali Hassan']],
  [null, 'comment', ['m345']],
  [null, 'user', ['Ali', 'Hassan']],
  [null, 'bio', ['Ali:Hassan']], // the colon joins the parts
  [null, 'avatar', ['a/b']],
  [null, 'toString', ['Ali']],
])('the key %j of %s %j', (key, type, parts) => {
  expect(reportKey(type, ...parts)).toBe(key);
});

test.each([
  [2, null, false],
  [3, null, true],
  [99, 'cleared', false],
  [1, 'hidden', true],
  [0, 'removed', true],
])('%i reporters and the decision %j: hidden %j', (count, status, hidden) => {
  expect(isReportHidden(count, status)).toBe(hidden);
});

test('an unknown reason counts as something else', () => {
  expect([reportReason('spam'), reportReason('boring')]).toEqual(['spam', 'other']);
});
