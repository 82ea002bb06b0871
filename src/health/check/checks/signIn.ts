/*
 * Tells whether this device is signed in properly and whether the servers behind sign-in respond
 * as expected. The lighter checks read the secure session, the measured clock or the recorded
 * sign-out. The others compare permissions or call two server addresses through the context's
 * fetch, judging the status and the body together. The checks share no state and need no order
 * among themselves.
 */
import { lastSignOut, WHY_TEXT } from '../../../core/session/signOutReasons';
import { isRecord } from '../../../domain/base/isRecord';
import { FOR_OWNER, fail, pass, warn } from '../answers';
import type { CheckAnswer, CheckContext, SystemCheckDef } from '../check';
import { asking } from '../early';
import { fullDiskFix } from '../fullDisk';
import { askSignIn, findToken, postJson, readReply } from '../serverReply';

const SIGN_IN = { group: 'Sign-in' } as const;

/** A clock that is this far off does no harm. */
const CLOCK_LEEWAY_S = 30;
const MINUTE_S = 60;

const isSecure = async ({ name, secure }: CheckContext): Promise<CheckAnswer> => {
  // Two waits: the first obtains the secure part, the second asks it for the name.
  const signedIn = await (await secure()).secureSessionName();
  if (!signedIn) return fail('no secure sign-in in this browser');
  // Being signed in is not enough. The name must match the page's own exactly, or the answer is a
  // failure that shows both names.
  return signedIn === name
    ? pass(`signed in as ${signedIn}`)
    : fail(`signed in as ${signedIn}, but this page belongs to ${name}`);
};

const compareClocks = async ({ services }: CheckContext): Promise<CheckAnswer> => {
  // Waits for the measurement before clockKnown is asked. Both tests below are needed: Number
  // turns null into 0, which would look like a perfect clock, and turns undefined into NaN, which
  // only isFinite catches.
  const offset = Number(await services.probe.clockReady());
  if (!services.probe.clockKnown() || !Number.isFinite(offset)) {
    return warn(
      'could not measure the difference (no answer from the database yet): run the check again',
    );
  }
  // The offset is in milliseconds. Its sign is dropped here and kept in the direction: above zero
  // means that the phone is behind. An offset of 400 rounds to 0 seconds and counts as the same
  // time.
  const seconds = Math.abs(Math.round(offset / 1000));
  const direction = offset > 0 ? 'behind' : 'ahead of';
  if (!seconds) return pass('the same time as the database');
  if (seconds <= CLOCK_LEEWAY_S) return pass(`${seconds} s ${direction} the database: fine`);
  // Seconds are shown up to 119 and rounded minutes from 120 on, so 90 stays "90 s" and 150
  // becomes "3 min".
  const amount = seconds >= 2 * MINUTE_S ? `${Math.round(seconds / MINUTE_S)} min` : `${seconds} s`;
  return warn(
    `this phone's clock is ${amount} ${direction} the database. Chat and saves are corrected for it, but a wrong clock can also break sign-in on some phones.`,
  );
};

const tellSignOut = (): CheckAnswer => {
  const note = lastSignOut();
  if (!note) return pass('no automatic sign-out recorded on this phone');
  const { why, at, env } = note;
  const when = new Date(at).toLocaleString();
  // A sign-out by the person's own hand is no problem, so it passes. Every other recorded reason
  // ends in the warning below.
  if (why === 'by-you') return pass(`last sign-out: you pressed Sign out (${when})`);
  // A note without env leaves this falsy, and the brackets are dropped from the message. The first
  // two facts are told either way, the last two only when they are true.
  const circumstances = env && [
    `installed app ${env.installed ? 'yes' : 'no'}`,
    `database storage ${env.idb ? 'available' : 'NOT available'}`,
    ...(env.inApp ? ['opened inside another app'] : []),
    ...(env.ios ? ['iPhone/iPad'] : []),
  ];
  const around = circumstances ? ` (${circumstances.join(', ')})` : '';
  // A reason that has no text in WHY_TEXT is shown as its raw code.
  return warn(`${when}: ${WHY_TEXT[why] ?? why}${around}`);
};

const HELPER_ROLES = ['photo', 'rivalry', 'moderator', 'gametester'] as const;

const comparePermissions = async (ctx: CheckContext): Promise<CheckAnswer> => {
  const claims = await askSignIn(ctx, session => session.secureClaims());
  if (!claims) return fail('no secure sign-in to read permissions from');
  // The admin claim is compared for equality with ctx.isAdmin. A helper role is listed when the
  // person holds it and the claim is not there: with the roles photo and rivalry but only the
  // photo claim, the answer is "missing: rivalry".
  const missing = [
    ...(claims.admin === ctx.isAdmin ? [] : ['admin']),
    ...HELPER_ROLES.filter(role => ctx.roles.includes(role) && !claims[role]),
  ];
  const has = (right: boolean): string => (right ? 'yes' : 'no');
  return missing.length
    ? fail(`missing: ${missing.join(', ')}`)
    : pass(
        `admin ${has(claims.admin)} · photo ${has(claims.photo)} · rivalry ${has(claims.rivalry)}`,
      );
};

/** The sign-in server's steps that use the hosted database's library. */
const LIBRARY_STEPS = ['database'];
const RUNTIME_FIX =
  'Open Vercel > your project > Settings > General: Node.js Version must be 22.x, which the library of the database needs. Then Deployments > Redeploy.';

/**
 * Asks the server about its own state and, at the same time, tries a made-up sign-in that has to
 * be refused. The state is judged first, because a broken step explains a failed trial better than
 * the trial does.
 */
const trySignInServer = async ({ fetch }: CheckContext): Promise<CheckAnswer> => {
  const trying = fetch('/api/session', postJson({ username: '__check', password: 'x' }));
  // The early returns below leave this promise without an await. The empty catch stops a network
  // error from surfacing as an unhandled rejection, while the later await still throws it.
  trying.catch(() => {});
  const reply = await fetch('/api/session');
  const state = await readReply(reply);
  if (!state) {
    return fail(
      `HTTP ${reply.status} and no readable answer: the function crashed before it could reply. Open Vercel > Logs, find "/api/session", send me the error line.`,
      RUNTIME_FIX,
    );
  }
  const runtime = `Node.js ${state.node}`;
  if (state.ok !== true) {
    // The steps are unchecked data from the server. If they are not a record they count as none,
    // and the message falls back to "something is not ready".
    const broken = Object.entries(isRecord(state.steps) ? state.steps : {}).filter(
      ([, result]) => result !== 'ok',
    );
    const found = broken.map(([step, result]) => `${step}: ${result}`).join(' · ');
    // Picks the advice: fullDiskFix is asked first with the text of the broken steps, and the
    // Node.js advice is used only if it has none and the database step is among them.
    const isLibrary = broken.some(([step]) => LIBRARY_STEPS.includes(step));
    return fail(
      `${runtime}. ${found || 'something is not ready'}`,
      fullDiskFix(found) ?? (isLibrary ? RUNTIME_FIX : undefined),
    );
  }
  const trial = await trying;
  const refusal = await readReply(trial);
  // A refusal is expected to carry an error status, so only 500, 404 or an unreadable body count
  // as no proper answer. A 401 with a readable body goes on and passes.
  if (trial.status === 500 || trial.status === 404 || !refusal) {
    const why = refusal?.error ? `: ${refusal.error}` : '';
    return fail(`${runtime}. Sign-in test: HTTP ${trial.status}${why}`);
  }
  // Either sign is enough: a success status, or a token in the body whatever the status.
  if (trial.ok || refusal.token) {
    return fail(
      `${runtime}. A wrong password was let in`,
      'Anybody can sign in as anybody: open Vercel > Deployments and go back to the deployment before this one, now.',
    );
  }
  return pass(`${runtime}; it answers and refuses a wrong password`);
};

const SERVICES = ['firebase', 'github', 'vercel'] as const;

/**
 * The state is unchecked data, so anything but a record counts as not connected. A service marked
 * manual counts the same as a connected one.
 */
const isConnected = (service: unknown): boolean =>
  isRecord(service) && Boolean(service.connected || service.manual);

const tryTechServer = async (ctx: CheckContext): Promise<CheckAnswer> => {
  // The token goes along as the bearer header. Without one there is no request at all.
  const token = await findToken(ctx);
  if (!token) return fail('no secure sign-in to send');
  const reply = await ctx.fetch('/api/tech-health', {
    headers: { Authorization: `Bearer ${token}` },
  });
  const state = await readReply(reply);
  // Both the HTTP status and the ok flag in the body must agree, and an unreadable body fails as
  // well.
  if (!reply.ok || state?.ok !== true) {
    return fail(
      `HTTP ${reply.status}${state?.error ? `: ${state.error}` : ' and no readable answer'}`,
    );
  }
  const connected = SERVICES.filter(name => isConnected(state[name]));
  // Derived from the list above, so each name lands in exactly one of the two. Gaps give a
  // warning, because the server itself did answer.
  const missing = SERVICES.filter(name => !connected.includes(name));
  return missing.length
    ? warn(
        `answers; connected: ${connected.join(', ') || 'none'}; not connected yet: ${missing.join(', ')}`,
        'Open Tech health and follow the setup steps for the ones not connected.',
      )
    : pass('answers; all three services connected');
};

export default [
  {
    ...SIGN_IN,
    id: 'secure',
    label: 'Secure sign-in is on',
    fix: 'Open Settings and press "Sign in securely", then run this check again.',
    run: isSecure,
  },
  {
    ...SIGN_IN,
    id: 'clock',
    label: "This phone's clock agrees with the database's (chat and saves compare times)",
    fix: "Set the phone's date and time to automatic (Settings > Date and time). The app corrects its own saves for a small difference.",
    run: compareClocks,
  },
  {
    ...SIGN_IN,
    id: 'signoutWhy',
    label: 'Why this phone last asked for your password',
    fix: 'If it says the browser did not keep the sign-in: open Trovalo in the normal browser (not a private tab or an in-app browser), allow site data, and sign in once more.',
    run: tellSignOut,
  },
  {
    ...SIGN_IN,
    id: 'claims',
    label: 'Permissions match your role',
    fix: 'Sign in securely again. Permissions are copied into the sign-in when it is made.',
    ...asking(comparePermissions),
  },
  {
    ...SIGN_IN,
    id: 'sessionServer',
    label: 'Sign-in server answers',
    fix: 'Open Vercel > your project > Settings > Environment Variables: FIREBASE_SERVICE_ACCOUNT must be set (same JSON as the GitHub secret). Then Deployments > Redeploy.',
    ...asking(trySignInServer),
  },
  {
    ...SIGN_IN,
    ...FOR_OWNER,
    id: 'techServer',
    label: 'Tech health server answers',
    fix: 'Sign in securely first. If it says a key is not set, open Tech health and follow its setup steps.',
    ...asking(tryTechServer),
  },
] satisfies SystemCheckDef[];
