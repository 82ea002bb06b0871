/*
 * Judges stored records about the server's own jobs and turns each into pass, warn or fail. Three
 * judges fetch one record apiece through services.matches, warn when there is nothing to judge,
 * and otherwise go by the record's verdict, level or age. They share no state and reach their
 * entries through asking. One further entry has a fixed answer and fetches nothing.
 */
import { pageNow } from '../../../core/page/pageClock';
import { HOUR_MS, MINUTE_MS } from '../../../domain/base/time';
import { toList } from '../../../domain/base/toList';
import { FOR_OWNER, fail, feature, pass, warn } from '../answers';
import type { CheckAnswer, CheckContext, SystemCheckDef } from '../check';
import { asking } from '../early';

/** What the server records about its own checks. */

/** The server asks ESPN once an hour and runs its updater every minute. */
const OLD_ANSWER_HOURS = 6;
/**
 * Compared with rounded minutes and a strict >, so a beat of 10 min 20 s counts as 10 and passes,
 * while 10 min 40 s counts as 11 and warns.
 */
const OLD_BEAT_MINUTES = 10;

const judgeEgypt = async ({ services }: CheckContext): Promise<CheckAnswer> => {
  const probe = await services.matches.fetchEgyptProbe();
  if (!probe) return warn('The Egyptian league test has not run yet (it runs every 12 hours).');
  // A missing verdict and the word 'none' end in the same warning. Other text is taken as the name
  // of the source and goes straight into the answer.
  const { verdict } = probe;
  return verdict && verdict !== 'none'
    ? pass(`${verdict} has the Egyptian Premier League`)
    : warn(
        'The test ran but neither SportsAPI Pro nor API-Football returned the Egyptian league yet.',
      );
};

const judgeEspn = async ({ services }: CheckContext): Promise<CheckAnswer> => {
  // The ?? {} lets an absent record be destructured. Its ts is then undefined, so it gets the same
  // answer as a record without a time.
  const { ts, level, text } = (await services.matches.fetchEspnSelf()) ?? {};
  if (!ts) return warn('No check recorded yet. The server makes it once an hour.');
  // Rounded, not cut: 20 minutes gives 0 and reads "within the hour", 40 minutes reads "1 h ago".
  // An answer therefore counts as old from 6.5 hours on, when this becomes 7.
  const hours = Math.round((pageNow() - Number(ts)) / HOUR_MS);
  const detail = `${text || level} (checked ${hours === 0 ? 'within the hour' : `${hours} h ago`})`;
  // Refusals are judged before age, so an old 'blocked' stays a failure and does not soften into a
  // warning.
  if (level === 'blocked' || level === 'partial') return fail(detail);
  return level === 'unknown' || hours > OLD_ANSWER_HOURS ? warn(detail) : pass(detail);
};

const judgeBeat = async ({ services }: CheckContext): Promise<CheckAnswer> => {
  const { ts, active, silent } = (await services.matches.fetchTickRun()) ?? {};
  if (!ts) return warn('No heartbeat stored yet.');
  const minutes = Math.round((pageNow() - Number(ts)) / MINUTE_MS);
  return minutes > OLD_BEAT_MINUTES
    ? warn(
        `Last beat ${minutes} min ago (fine when no match is on, but the job should still beat every minute).`,
      )
    : pass(
        `beat ${minutes} min ago, ${active || 0} active matches, ${toList(silent).length} without a live feed`,
      );
};

export default [
  feature({
    id: 'egyptSource',
    ...FOR_OWNER,
    label: 'Egyptian league: a free source was found (admin)',
    fix: 'Open API health > Egyptian league card. The test reruns every 12 hours; if it says no source works, tell me and I will add another.',
    ...asking(judgeEgypt),
  }),
  feature({
    id: 'scorebatProbe',
    ...FOR_OWNER,
    label: 'Scorebat free feed (retired: deprecated by Scorebat, no job runs)',
    run: () =>
      pass(
        "Retired. Scorebat's free feed was last updated on April 27, 2026; its newer feed needs a paid token. Not used.",
      ),
  }),
  feature({
    id: 'espnSelf',
    ...FOR_OWNER,
    label: 'ESPN answers the server (the live scores depend on it) (admin)',
    fix: 'Open API health > ESPN and the server. If ESPN refuses the server in every way, the live scores of those leagues stop: report it, so that the live check can be moved elsewhere.',
    ...asking(judgeEspn),
  }),
  feature({
    id: 'liveBeat',
    ...FOR_OWNER,
    label: 'Live updater: heartbeat in the last 10 minutes (admin)',
    fix: 'Open API health > Live updater and alerts. If the last run is old, check the live-tick job at the outside cron service.',
    ...asking(judgeBeat),
  }),
] satisfies SystemCheckDef[];
