/*
 * Tests the matching of clubs known under two ids in two ways: once on invented squads, without
 * any network, and once by judging the stored weekly report. The first calls the report builder
 * directly, so it shows whether the matching rules still work on this device. The second reads a
 * finished report through the services and looks at its presence, its content and its age, in that
 * order. Both end in an answer object, and the exported list wraps them as feature checks for the
 * owner.
 */
import { pageNow } from '../../../core/page/pageClock';
import { isRecord } from '../../../domain/base/isRecord';
import { DAY_MS } from '../../../domain/base/time';
import { buildIdentityReport } from '../../../domain/health/identityReport';
import { FOR_OWNER, fail, feature, pass, warn } from '../answers';
import type { CheckAnswer, CheckContext, SystemCheckDef } from '../check';
import { asking } from '../early';

/**
 * One day of leeway on a weekly report. The comparison is strict, so a report of exactly 8 days
 * still counts as fresh.
 */
const OLD_DAYS = 8;

/** Twelve players; those in the same place in two squads have the same birthday. */
const squadOf = (firstName: string, lastName: string) =>
  [...'abcdefghijkl'].map((letter, i) => ({
    name: `${firstName} ${lastName}${letter}`,
    dateOfBirth: `${1990 + (i % 10)}-0${1 + (i % 9)}-${10 + (i % 9)}`,
  }));

/** One club under two ids, and another club. */
const SAMPLE_TEAMS = {
  1: { name: 'Alpha United', squad: squadOf('Adam', 'Stone') },
  sf2: { name: 'Alpha Utd', squad: squadOf('A.', 'Stone') },
  es3: { name: 'Beta Rovers', squad: squadOf('Ben', 'Wood') },
};

/**
 * The two Alpha squads share twelve birthdays under differently written names, so they must form
 * one link and one linked club. Beta Rovers has the same birthdays too but other names, and must
 * be the single entry left in unlinked.es.
 */
const proveRules = (): CheckAnswer => {
  const { counts, linkedClubs, unlinked } = buildIdentityReport(SAMPLE_TEAMS);
  return counts.link === 1 && linkedClubs === 1 && unlinked.es.length === 1
    ? pass('same club linked, other club left alone')
    : fail(`unexpected result: ${JSON.stringify(counts)}`);
};

const judgeReport = async ({ services }: CheckContext): Promise<CheckAnswer> => {
  const report = await services.matches.fetchIdentityReport();
  if (!report) return warn('No report yet. It is made once a week, shortly after a release.');
  if (!report.teams) return fail('The report found no team records.');
  // A missing or unreadable ts becomes 0, which makes the report decades old and so ends in the
  // warning below, not in a pass.
  const days = (pageNow() - (Number(report.ts) || 0)) / DAY_MS;
  if (days > OLD_DAYS) {
    return warn(`The last report is ${Math.round(days)} days old (should be weekly).`);
  }
  // Counts that are no record give undefined for both numbers, which the text then shows as 0.
  const { review, conflict } = isRecord(report.counts) ? report.counts : {};
  return pass(
    `${report.teams} teams, ${report.linkedClubs || 0} clubs found under more than one id, ${review || 0} to review, ${conflict || 0} conflicts`,
  );
};

export default [
  feature({
    id: 'identityRules',
    ...FOR_OWNER,
    label:
      'Club identity rules: the same club under two ids is recognised, different clubs are kept apart (admin)',
    fix: 'A rule in the club matching broke. Tell me; nothing is linked or changed by this check.',
    run: proveRules,
  }),
  feature({
    id: 'identityReport',
    ...FOR_OWNER,
    label: 'Club identity report was made in the last 8 days (admin)',
    fix: "Open API health > Club identity report. It is made once a week by the job runner; if it never appeared, check the outside cron service's job and the 'identity' line in Data freshness.",
    ...asking(judgeReport),
  }),
] satisfies SystemCheckDef[];
