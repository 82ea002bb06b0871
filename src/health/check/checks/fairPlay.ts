/*
 * Checks the fair play scan on two invented accounts, and reads the stored report about the real
 * ones. The scan proof needs no database and shows that a forged account stands out while an
 * honest one does not. The report check sorts out refused access and a missing report first, and
 * then either passes or warns with names. A flagged account gives a warning and not a failure,
 * since the decision is left to a person.
 */
import { pageNow } from '../../../core/page/pageClock';
import { isPermissionDenied } from '../../../domain/base/isPermissionDenied';
import { toList } from '../../../domain/base/toList';
import type { UserRecord } from '../../../domain/people/user';
import { type FlaggedAccount, MAX_PICK_PP, scanFairPlay } from '../../../domain/picks/fairPlay';
import { FOR_OWNER, fail, feature, pass, warn } from '../answers';
import type { CheckAnswer, CheckContext, SystemCheckDef } from '../check';
import { asking } from '../early';
import { minutesAgo } from '../minutesAgo';

/**
 * Limits the names in the message, not the count: with 7 flagged accounts it says 7 and names the
 * first 5.
 */
const NAMED_ACCOUNTS = 5;
const FEWEST_REASONS = 3;

/**
 * The honest picks are confirmed and locked, and one of them is wrong, as in real use. The forged
 * pick has no lock or confirmation and earns 50 more than the largest possible pick, next to a
 * large bonus, which gives the scan several separate reasons.
 */
const sampleAccounts = (now: number): Record<string, UserRecord> => {
  const locked = { confirmed: true, leagueId: 2021, ts: now, lockedAt: now };
  return {
    honest: {
      name: 'honest',
      predictions: {
        1: { ...locked, choice: 'W', result: 'correct', ppEarned: 2 },
        2: { ...locked, choice: 'D', result: 'wrong' },
      },
    },
    forged: {
      name: 'forged',
      bonusPP: 500,
      predictions: { 1: { choice: 'W', result: 'correct', ppEarned: MAX_PICK_PP + 50 } },
    },
  };
};

const proveScan = (): CheckAnswer => {
  const result = scanFairPlay(sampleAccounts(Date.now()));
  const [found, ...others] = result.flagged;
  // Both accounts must have been looked at; otherwise an honest one that was skipped would seem to
  // be cleared. A single reason is not enough either: with fewer than three, part of the scan has
  // stopped noticing.
  const isRight =
    result.checked === 2 &&
    others.length === 0 &&
    found?.name === 'forged' &&
    found.reasons.length >= FEWEST_REASONS;
  return isRight
    ? pass(
        `the forged account was flagged for ${found.reasons.length} reasons, the honest one was not (largest possible pick: ${MAX_PICK_PP} PP)`,
      )
    : fail(`unexpected result: ${JSON.stringify(result)}`);
};

const judgeReport = async ({ services }: CheckContext): Promise<CheckAnswer> => {
  // Refused access becomes a word of its own, which keeps it apart from an empty result, meaning
  // that no report was written yet. The two need different advice.
  const report = await services.repo.fetchFairPlay().catch((error: unknown) => {
    // Without an answer, this says nothing about the rules.
    if (isPermissionDenied(error)) return 'refused' as const;
    throw error;
  });
  if (report === 'refused') {
    return warn(
      'The database did not let this page read the report yet: publish database.rules.stage4c-fairplay.json (Firebase > Realtime Database > Rules), then run this check again.',
    );
  }
  if (!report) {
    return warn(
      'No report yet. It is written each time the leaderboard rebuilds (open the Leaderboard once), after the new server is live.',
    );
  }
  const ago = minutesAgo(report.ts, pageNow());
  // The Realtime Database keeps no empty arrays, so a report without flagged accounts can come
  // back without this field. The reasons of each account go through toList as well.
  const flagged = toList<FlaggedAccount>(report.flagged);
  if (!flagged.length) {
    return pass(`${report.checked || 0} accounts checked ${ago}; none looks hand-edited`);
  }
  const names = flagged
    .slice(0, NAMED_ACCOUNTS)
    .map(({ name, reasons }) => `${name} (${toList<string>(reasons).join('; ')})`);
  // A missing count shows as a question mark here, because "3 of 0 accounts" would make no sense.
  return warn(
    `${flagged.length} of ${report.checked || '?'} accounts need a look (${ago}): ${names.join(' | ')}`,
  );
};

export default [
  feature({
    id: 'fairPlayScan',
    label: 'Fair play report spots a hand-edited account and leaves an honest one alone',
    run: proveScan,
  }),
  feature({
    id: 'fairPlayReport',
    ...FOR_OWNER,
    label: 'Fair play report: no account looks hand-edited (admin)',
    fix: 'Open the names listed. A pick locked after kick-off, points above the maximum or a result on an unlocked pick cannot come from the app. Ask Ostrand to decide (ban / reset points). The report is rebuilt with the leaderboard.',
    ...asking(judgeReport),
  }),
] satisfies SystemCheckDef[];
