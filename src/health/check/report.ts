/*
 * Turns the results of a run into text that can be sent on. The results are first counted by
 * status, the counts decide the headline, and each result that was not skipped then becomes an
 * entry with its symbol, detail and fix.
 */
import { counted } from '../../domain/base/counted';
import { CHECK_STATUSES, type CheckResult, type CheckStatus } from './check';

export const CHECK_SYMBOLS: Readonly<Record<CheckStatus, string>> = {
  pass: '✓',
  fail: '✗',
  warn: '!',
  manual: '☐',
  skip: '–',
};

type StatusCounts = Record<CheckStatus, number>;

/**
 * It goes through the known statuses, not the results, so a status that nobody got counts as 0
 * instead of undefined.
 */
export const countStatuses = (results: readonly Pick<CheckResult, 'status'>[]): StatusCounts =>
  Object.fromEntries(
    CHECK_STATUSES.map(wanted => [
      wanted,
      results.filter(({ status }) => status === wanted).length,
    ]),
  ) as StatusCounts;

const verdictOf = ({ fail, warn }: StatusCounts): string => {
  // Failures hide warnings: 1 failure and 3 warnings read "1 FAILED".
  if (fail) return `${fail} FAILED`;
  return warn ? `OK with ${counted(warn, 'warning')}` : 'ALL GOOD';
};

/**
 * An empty `detail` or `fix` drops out together with its dash or "Fix:".
 */
const lineOf = ({ status, label, detail, fix }: CheckResult): string =>
  `${CHECK_SYMBOLS[status]} ${label}${detail && ` — ${detail}`}${fix && `\n    Fix: ${fix}`}`;

interface ReportOptions {
  name?: string;
  roles?: readonly string[];
  build?: string;
  when?: Date;
}

/** The whole run as text, to be copied and sent. */
export const formatCheckReport = (
  results: readonly CheckResult[],
  { name = '', roles = [], build = '', when = new Date() }: ReportOptions = {},
): string => {
  const counts = countStatuses(results);
  const minute = when.toISOString().slice(0, 16).replace('T', ' ');
  const person = `${name || '?'} (${roles.join(', ') || 'no helper role'})`;
  return [
    `System check · ${person} · ${minute} UTC${build && ` · build ${build}`}`,
    `Result: ${verdictOf(counts)} (${counts.pass} passed, ${counts.manual} to try by hand)`,
    ...results.filter(({ status }) => status !== 'skip').map(lineOf),
  ].join('\n');
};
