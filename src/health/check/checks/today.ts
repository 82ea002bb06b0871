/*
 * Two checks for the owner on figures that the server saves: its hourly report and its count of
 * GitHub minutes. The first proves the pure rules on made-up days before it fetches anything, so a
 * broken rule is told apart from a missing or old report. The second turns the saved count into a
 * share of the month's limit. Both hand their judge to `asking`, so the request may leave before
 * the check's turn and is sent again if that early try failed. Real ages are measured against
 * `pageNow`, the made-up ones against a fixed morning.
 */
import { pageNow } from '../../../core/page/pageClock';
import { HOUR_MS } from '../../../domain/base/time';
import { buildPulse, FREE_MINUTES, type PulseInputs } from '../../../domain/health/buildPulse';
import {
  isPulseStale,
  PULSE_STALE_HOURS,
  pulseAge,
  pulseTimeAgo,
} from '../../../domain/health/pulse';
import { alertsDue, isMorningWindow, pulsePushText } from '../../../domain/health/pulseAlerts';
import { FOR_OWNER, fail, feature, pass, warn } from '../answers';
import type { CheckAnswer, CheckContext, SystemCheckDef } from '../check';
import { asking } from '../early';

/* ---- The server's hourly report on itself ---- */

const MORNING = Date.parse('2026-12-04T07:00:00Z');
const MAX_BODY = 200;

/**
 * Times hang on MORNING and not on the clock, so the outcome is the same on any day: the last tick
 * is 1 minute old, the backup 4 hours, the cursor 1 hour, and the one job ran an hour ago out of
 * its 24.
 */
const CALM_DAY: PulseInputs = {
  now: MORNING,
  reqs: { total: 100, e5: 0, failShare: 0, app: 20, robot: 80 },
  dlRec: {},
  gh: { used: 100, limit: 2000 },
  espn: { level: 'ok', text: 'ESPN answers' },
  jobs: {
    ok: [{ name: 'news', age: HOUR_MS, every: 24 * HOUR_MS }],
    late: [],
    stalled: [],
    never: [],
  },
  tickTs: Date.parse('2026-12-04T06:59:00Z'),
  silent: [],
  backupTs: Date.parse('2026-12-04T03:00:00Z'),
  cursors: { 2021: Date.parse('2026-12-04T06:00:00Z') },
  errors: { day: 0, hour: 0 },
  players: 5,
};
const BAD_DAY: PulseInputs = {
  ...CALM_DAY,
  espn: { level: 'blocked', text: 'ESPN refuses the server' },
  errors: { day: 30, hour: 12 },
};
/**
 * The first call of `alertsDue` only compares the number of alerts. The second one, with these
 * keys marked as sent, shows that the names match too: an alert under another key would not be
 * found in `sent`.
 */
const BAD_ALERTS = ['espn:blocked', 'errors:spike'];

/** When the server is well enough to say what isn't. */
const LOOK_AT_TODAY = 'Open Control room > Today: it says what needs you.';

/** What is wrong with the rules of the report; empty when they hold. */
const pulseProblem = (): string => {
  // Both days are needed, as rules that always gave the same level would get one of them right.
  const [calm, bad] = [buildPulse(CALM_DAY), buildPulse(BAD_DAY)];
  if (calm.level !== 'ok' || bad.level !== 'bad') {
    return `the lights misjudged a made-up day (calm=${calm.level}, broken=${bad.level})`;
  }
  // Everything counts as sent at 07:00 and is asked for again at 08:00, well inside the 12 hours
  // of silence.
  const sent = Object.fromEntries(BAD_ALERTS.map(key => [key, MORNING]));
  const isToldOnce =
    alertsDue(bad, {}, MORNING).length === BAD_ALERTS.length &&
    alertsDue(bad, sent, MORNING + HOUR_MS).length === 0;
  if (!isToldOnce) return 'the alert list is wrong (expected 2 new, then none within 12 hours)';

  // The same moment, 07:00 UTC on 4 December, has to count as morning with the day before and not
  // with its own day; 23:00 is refused even with the day before.
  const isRightMorning =
    pulsePushText(bad).body.length <= MAX_BODY &&
    isMorningWindow(MORNING, '2026-12-03') &&
    !isMorningWindow(MORNING, '2026-12-04') &&
    !isMorningWindow(Date.parse('2026-12-04T23:00:00Z'), '2026-12-03');
  return isRightMorning ? '' : 'the morning message timing or length is wrong';
};

const judgePulse = async ({ services }: CheckContext): Promise<CheckAnswer> => {
  const problem = pulseProblem();
  if (problem) return fail(problem);
  const report = await services.matches.fetchPulse({ orThrow: true });
  const now = pageNow();
  const age = pulseAge(report, now);
  if (!report || age === null) {
    return warn(
      'The pure part works, but the server has not saved a report yet. It saves one every hour; the first comes within an hour of starting.',
    );
  }
  const detail = `last report ${pulseTimeAgo(age)}: ${report.headline}`;
  // Age is judged before the level: an old report that says all is well tells nothing about now.
  if (isPulseStale(report, now)) {
    return fail(
      `${detail} That is older than ${PULSE_STALE_HOURS} hours: the server has stopped reporting.`,
    );
  }
  // A bad level is only a warning, since the report itself arrived and is fresh.
  return report.level === 'bad' ? warn(detail, LOOK_AT_TODAY) : pass(detail);
};

/* ---- The minutes of GitHub Actions ---- */

const STALE_HOURS = 48;

const countedWhen = (hours: number | null): string => {
  if (hours === null) return 'at an unknown time';
  return hours === 0 ? 'just now' : `${hours} h ago`;
};

const judgeMinutes = async ({ services }: CheckContext): Promise<CheckAnswer> => {
  const usage = await services.matches.fetchGhUsage();
  // A missing record and a count that isn't a number both end here; a count of 0 goes on.
  if (typeof usage?.used !== 'number') {
    return warn(
      "No count yet. The server saves it every hour once GitHub's data jobs have counted (first one within hours of the next data job).",
    );
  }
  const now = pageNow();
  // Months are compared as UTC text such as "2026-12". A count from another month says nothing
  // about this one and is taken as 0.
  const isThisMonth = usage.month === new Date(now).toISOString().slice(0, 7);
  const used = isThisMonth ? usage.used : 0;
  // A missing, zero or unreadable limit gives way to FREE_MINUTES, which also keeps the division
  // below from dividing by zero.
  const limit = Number(usage.limit) || FREE_MINUTES;
  const percent = Math.round((used / limit) * 100);
  const ts = Number(usage.ts);
  // Rounded to whole hours: 100 minutes become 2 h. If the server's clock is ahead of the page's,
  // the negative age becomes 0, shown as "just now".
  const hours = ts ? Math.max(0, Math.round((now - ts) / HOUR_MS)) : null;

  const detail = `${used} of ${limit} minutes used (${percent}%), counted ${countedWhen(hours)}`;
  // The rounded share decides: 1,795 of 2,000 is 89.75%, so it counts as 90 and fails.
  if (percent >= 90) return fail(`${detail}: almost out. Stop manual runs and Android builds.`);
  if (percent >= 75) return warn(`${detail}: over three quarters.`);
  return isThisMonth && Number(hours) > STALE_HOURS
    ? warn(`${detail}: the count is stale.`)
    : pass(detail);
};

export default [
  feature({
    id: 'pulseFresh',
    ...FOR_OWNER,
    label:
      "Admin Today page: the server's hourly report is fresh, and its lights and morning message work (admin)",
    fix: 'Open the Deployments list of the server\'s service in the Railway console and check that the newest deployment says Success, then look in its Logs for the line "[timer] actions-usage ... pulse". The report comes from the server\'s own hourly timer.',
    ...asking(judgePulse),
  }),
  feature({
    id: 'ghMinutes',
    ...FOR_OWNER,
    label: 'GitHub minutes this month stay under the free 2,000, and the count is fresh (admin)',
    fix: "Open GitHub > Actions and look at the biggest workflow of the month. At 75% stop manual runs and the Android builds; at 90% only the server's own backup runner keeps the data fresh. If the count is old, the server's hourly check or GitHub's own jobs have stopped (the server log on Railway says which).",
    ...asking(judgeMinutes),
  }),
] satisfies SystemCheckDef[];
