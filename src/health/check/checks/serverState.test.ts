/*
 * Runs the real checks on made-up server answers and compares the colour and part of the text. The
 * tests find a check by its id and hand it a context with just the one service or fetch that it
 * uses. Tables cover the stored records, the fair-play report, the Android app links and password
 * help, each with its good, missing and bad cases. Ages are built from the current time, because
 * the checks measure against the clock.
 */
import { expect, test } from 'vitest';
import { ANDROID_APP_ID } from '../../../domain/app/androidApp';
import { JOB_EVERY } from '../../../domain/health/jobGate';
import type { CheckContext, SystemCheckDef } from '../check';
import alerts from './alerts';
import clubIdentity from './clubIdentity';
import fairPlay from './fairPlay';
import passwordHelp from './passwordHelp';
import qualifiers from './qualifiers';
import serverJobs from './serverJobs';
import today from './today';

/** The checks that judge what the server has stored, and what it answers. */

const CHECKS: readonly SystemCheckDef[] = [
  ...alerts,
  ...clubIdentity,
  ...fairPlay,
  ...passwordHelp,
  ...qualifiers,
  ...serverJobs,
  ...today,
];
const HOUR = 3_600_000;
const DAY = 24 * HOUR;
/**
 * The tables are built when the file loads and the checks run a little later, so real ages are
 * slightly larger than written here.
 */
const ago = (ms: number): number => Date.now() - ms;
/**
 * The current month in UTC, as in "2026-03". A usage count from another month must not be charged
 * to this one, which is why the row with 1900 used expects "0 of 2000".
 */
const MONTH = new Date().toISOString().slice(0, 7);

/**
 * The cast lets a test pass a partial context; whatever it leaves out is undefined for the check.
 * Being async, a wrong id shows up as a rejected promise.
 */
const runIn = async (id: string, ctx: object) =>
  CHECKS.find(check => check.id === id)!.run(ctx as CheckContext);

/**
 * A change replaces the job's whole record. So jobs({ ai: {} }) leaves "ai" without a finished
 * run, and it counts as never finished.
 */
const jobs = (changed: object = {}) => ({
  ...Object.fromEntries(JOB_EVERY.map(({ name, every }) => [name, { last: ago(every / 2) }])),
  ...changed,
});

test.each<[string, string, unknown, string, string]>([
  ['jobsOnTime', 'fetchJobStates', null, 'warn', 'Could not read'],
  ['jobsOnTime', 'fetchJobStates', {}, 'warn', 'No job has finished yet'],
  [
    'jobsOnTime',
    'fetchJobStates',
    jobs({ ai: {} }),
    'warn',
    '8 jobs on time; never finished yet: ai',
  ],
  [
    'jobsOnTime',
    'fetchJobStates',
    jobs({ videos: { last: ago(13 * HOUR) } }),
    'warn',
    'Late: videos (13 h ago, normally every 8 h)',
  ],
  [
    'jobsOnTime',
    'fetchJobStates',
    jobs({ videos: { last: ago(13 * HOUR) }, videosources: { last: ago(80 * 60_000) } }),
    'fail',
    'Stalled: videosources (80 min ago, normally every 15 min). Late: videos (13 h ago, normally every 8 h)',
  ],
  [
    'jobsOnTime',
    'fetchJobStates',
    jobs({ sdetail: { last: ago(5 * HOUR) } }),
    'pass',
    '9 jobs on time; furthest behind: sdetail, finished 5 h ago',
  ],

  ['ghMinutes', 'fetchGhUsage', null, 'warn', 'No count yet'],
  ['ghMinutes', 'fetchGhUsage', { used: 1900, month: '2026-01' }, 'pass', '0 of 2000'],
  [
    'ghMinutes',
    'fetchGhUsage',
    { used: 1600, month: MONTH, ts: ago(2 * HOUR) },
    'warn',
    '1600 of 2000 minutes used (80%), counted 2 h ago: over three quarters.',
  ],
  [
    'ghMinutes',
    'fetchGhUsage',
    { used: 1800, month: MONTH, ts: ago(0) },
    'fail',
    'just now: almost out',
  ],
  ['ghMinutes', 'fetchGhUsage', { used: 200, month: MONTH, ts: ago(49 * HOUR) }, 'warn', 'stale'],

  ['pulseFresh', 'fetchPulse', null, 'warn', 'not saved a report yet'],
  ['pulseFresh', 'fetchPulse', { ts: ago(HOUR), level: 'ok', headline: 'Calm.' }, 'pass', 'Calm.'],
  ['pulseFresh', 'fetchPulse', { ts: ago(HOUR), level: 'bad', headline: 'Oh.' }, 'warn', 'Oh.'],
  ['pulseFresh', 'fetchPulse', { ts: ago(3 * HOUR), level: 'ok' }, 'fail', 'older than 2.5 hours'],

  ['identityReport', 'fetchIdentityReport', null, 'warn', 'No report yet'],
  ['identityReport', 'fetchIdentityReport', { ts: ago(0), teams: 0 }, 'fail', 'no team records'],
  ['identityReport', 'fetchIdentityReport', { ts: ago(9 * DAY), teams: 5 }, 'warn', '9 days old'],
  [
    'identityReport',
    'fetchIdentityReport',
    { ts: ago(7 * DAY), teams: 5, linkedClubs: 2, counts: { review: 1 } },
    'pass',
    '5 teams, 2 clubs found under more than one id, 1 to review, 0 conflicts',
  ],

  ['apkChannel', 'fetchAppVersion', null, 'warn', 'No Android build'],
  ['apkChannel', 'fetchAppVersion', { url: 'https://github.com/x' }, 'warn', 'goes to github.com'],
  ['apkChannel', 'fetchAppVersion', { url: 'https://get.example/x' }, 'pass', 'from get.example'],

  ['africaQualData', 'fetchFixtures', { matches: [], ts: null }, 'warn', 'No qualifier stored'],
])('%s: %s gives %j', async (id, read, record, colour, words) => {
  // Only the method named in the row exists, so a check that reads from another one fails its test
  // instead of passing unnoticed.
  const answer = await runIn(id, { services: { matches: { [read]: async () => record } } });
  // Comparing both as a pair shows the colour and the full text together when a row fails.
  expect([answer.status, answer.detail]).toEqual([colour, expect.stringContaining(words)]);
});

/**
 * Carries the code as well as the message of a database refusal, to set it apart from the plain
 * error used further down.
 */
const refused = Object.assign(new Error('Permission denied'), { code: 'PERMISSION_DENIED' });

// The rows hold functions, not promises, so the rejection is created only when its test runs. A
// rejected promise in the table would already be unhandled when the file loads.
test.each<[string, () => Promise<unknown>, string, string]>([
  ['refused', () => Promise.reject(refused), 'warn', 'publish database.rules'],
  ['none yet', async () => null, 'warn', 'No report yet'],
  [
    'nobody',
    async () => ({ ts: ago(HOUR), checked: 12 }),
    'pass',
    '12 accounts checked 60 min ago',
  ],
  [
    'somebody',
    async () => ({ ts: ago(0), checked: 12, flagged: [{ name: 'Ben', reasons: ['a', 'b'] }] }),
    'warn',
    '1 of 12 accounts need a look (0 min ago): Ben (a; b)',
  ],
])('the fair-play report: %s', async (_, fetchFairPlay, colour, words) => {
  const answer = await runIn('fairPlayReport', { services: { repo: { fetchFairPlay } } });
  expect([answer.status, answer.detail]).toEqual([colour, expect.stringContaining(words)]);
});

// The counterpart of the refused case: a database that stays silent must not lead to advice about
// publishing rules, so the check has to throw the error on.
test('a report that gets no answer says nothing about the rules', async () => {
  const fetchFairPlay = () => Promise.reject(new Error('The database did not answer'));
  const run = runIn('fairPlayReport', { services: { repo: { fetchFairPlay } } });
  await expect(run).rejects.toThrow('did not answer');
});

/**
 * Builds the statement list that Android reads for app links, with one entry for this app and the
 * given fingerprints.
 */
const linksWith = (prints: readonly string[]) =>
  Response.json([{ target: { package_name: ANDROID_APP_ID, sha256_cert_fingerprints: prints } }]);

// A SHA-256 fingerprint has 32 bytes, written as pairs joined by colons, which the first row
// imitates. The short "a1:b2" must count as none published. Each row makes its reply on demand,
// since a response body can be read only once.
test.each<[string, () => Response, string, string]>([
  ['a fingerprint', () => linksWith([Array(32).fill('A1').join(':')]), 'pass', 'names the app'],
  ['none', () => linksWith(['a1:b2']), 'warn', 'no fingerprint is published'],
  ['no list', () => Response.json({}), 'fail', 'not a JSON list'],
  ['nothing there', () => new Response('', { status: 404 }), 'fail', 'HTTP 404'],
])('the links to the Android app: %s', async (_, reply, colour, words) => {
  const answer = await runIn('appLinks', { fetch: async () => reply() });
  expect([answer.status, answer.detail]).toEqual([colour, expect.stringContaining(words)]);
});

// Both rows must fail, each for one reason. In the first the message is neutral but a stranger
// gets 200; in the second the stranger is refused with 401 but the message tells that the address
// is unknown.
test.each([
  ['a stranger gets in', 200, true, 'it must refuse'],
  ['an unknown e-mail is told apart', 401, false, 'answered HTTP 200: Nobody has it'],
])('password help: %s', async (_, status, isNeutral, words) => {
  const message = isNeutral ? 'If that e-mail has an account, look there.' : 'Nobody has it';
  // Only the mail address answers with the message. Every other path returns an empty body with
  // the status of the row, which plays the part that must refuse strangers.
  const fetch = async (path: string) =>
    path === '/api/mail' ? Response.json({ ok: true, message }) : new Response('', { status });
  const answer = await runIn('passwordHelp', { fetch });
  expect([answer.status, answer.detail]).toEqual(['fail', expect.stringContaining(words)]);
});
