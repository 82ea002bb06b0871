/*
 * Tests real saves with the signed-in account, using the same paths and shapes that the features
 * need. Most checks go through trySaving, which writes test values, reads them back and has them
 * removed; the check of the account's own record patches it directly instead. Chat and reports
 * wrap trySaving to explain a refusal: a mute turns it into a warning, and a refused report
 * becomes a plain fail. The report check also needs a shared description record, which it asks for
 * early and creates when absent.
 */
import type { Services } from '../../../core/services';
import { isPermissionDenied } from '../../../domain/base/isPermissionDenied';
import { OWNER_NAME } from '../../../domain/people/owner';
import { fail, pass, warn } from '../answers';
import type { CheckAnswer, CheckContext, SystemCheckDef } from '../check';
import { early } from '../early';
import { type TestValue, testText, withTestValues } from '../testValues';

const SAVING = { group: 'Saving' } as const;

/** Saves the values, reads them back and removes them. */
const trySaving = async (
  probe: Services['probe'],
  values: readonly TestValue[],
  what = '',
): Promise<CheckAnswer> => {
  // Passes only if each path returns something truthy, so a test value of 0, false or an empty
  // string would look as if it had not been saved.
  const look = async (): Promise<CheckAnswer> => {
    const found = await Promise.all(values.map(({ path }) => probe.get(path)));
    return found.every(Boolean)
      ? pass(`${what}saved, read back, removed`)
      : fail('saved but could not be read back');
  };
  // Only a fail answer earns a second try. A thrown error, such as a refusal by the rules, leaves
  // at once for the caller to judge.
  const answer = await withTestValues(probe, values, look, true);
  // After a break in the connection, the client repeats its writes first: the reads then come too late.
  return answer.status === 'fail' ? withTestValues(probe, values, look) : answer;
};

const saveProfile = ({ name, services: { probe } }: CheckContext): Promise<CheckAnswer> =>
  trySaving(probe, [{ path: `app_data/profiles/${name}/__check`, value: testText() }]);

/**
 * Following touches two records: one under the follower's name and one under the followed player.
 * Both must be read back for a pass, since either may be refused on its own.
 */
const followPlayer = ({ name, services: { probe } }: CheckContext): Promise<CheckAnswer> =>
  trySaving(
    probe,
    [
      { path: `app_data/playerfollows/${name}/__check`, value: { name: 'check' } },
      { path: `app_data/playerfans/__check/${name}`, value: true },
    ],
    'follow ',
  );

/** A warning that says until when the person is muted in match rooms; null if they aren't. */
const muteWarning = async (
  { name, services: { probe } }: CheckContext,
  now: number,
): Promise<CheckAnswer | null> => {
  // If the mute can't be read it counts as no mute, so the caller still reports the original
  // refusal and not this second error.
  const until = await probe.get(`app_data/roommutes/${name}/until`).catch(() => null);
  // A mute that ends exactly now is already over, and a missing or non-numeric value means there
  // is none.
  if (typeof until !== 'number' || until <= now) return null;
  const time = new Date(until).toLocaleString();
  return warn(
    `This account is muted in match rooms until ${time}, so the test message is refused (the rules are fine). Unmute it in Admin > Match rooms, then run the check again.`,
    `Nothing is broken. Wait until then, or ask ${OWNER_NAME}.`,
  );
};

const saveMessage = async (ctx: CheckContext): Promise<CheckAnswer> => {
  const { name, services } = ctx;
  const { probe } = services;
  // The correction for this device's clock, in milliseconds. Anything that is not a number becomes
  // 0, which leaves the device time as it is.
  const offset = Number(await probe.clockReady()) || 0;
  // Taken after the wait above, so that waiting does not age the message. With a clock reading of
  // 10,000 and an offset of -2,000, the message is stamped 8,000.
  const now = Date.now();
  // The key comes from the current millisecond in base 36, so a later run uses another key.
  const path = `app_data/matchchat/__check/k${now.toString(36)}`;
  const value = { user: name, text: 'check', ts: now + offset };
  try {
    return await trySaving(probe, [{ path, value }], 'chat message ');
  } catch (error) {
    // The mute is looked up only after a refusal, and against the same corrected time as the
    // message. Without a mute the refusal is thrown on unchanged.
    const warning = isPermissionDenied(error) && (await muteWarning(ctx, now + offset));
    if (warning) return warning;
    throw error;
  }
};

/**
 * One fixed place for all test reports. It holds the shared "meta" record and, under "by", one
 * entry per person.
 */
const REPORT = 'app_data/reports/comment:__check:probe';

const ABOUT = `${REPORT}/meta`;
const about = early(({ services }) => services.probe.get(ABOUT));

/** This one is never removed: what a report is about is written once, by whoever comes first. */
const openReport = async (probe: Services['probe'], ts: number): Promise<void> => {
  // Somebody else may write the record between the early read and this write, and then the set is
  // refused. If the record exists by now, that is the wanted state; only when it is still absent
  // does the error count.
  try {
    await probe.set(ABOUT, { type: 'comment', ts });
  } catch (error) {
    if (!(await probe.get(ABOUT))) throw error;
  }
};

const saveReport = async (ctx: CheckContext): Promise<CheckAnswer> => {
  const { probe } = ctx.services;
  const ts = Date.now();
  const path = `${REPORT}/by/${ctx.name}`;
  try {
    // Starts the description without waiting, so that it goes out ahead of the person's entry
    // while both are under way together.
    const opening = (await about.answerFor(ctx)) ? null : openReport(probe, ts);
    // If trySaving throws first, nothing awaits this promise any more, and its failure would
    // surface as an unhandled rejection. The empty handler prevents that; the await further down
    // still receives the error.
    opening?.catch(() => {});
    const value = { reason: 'other', ts };
    const answer = await trySaving(probe, [{ path, value }], 'report ');
    // The answer counts only once the description is settled too, so a refusal there also ends as
    // a fail.
    await opening;
    return answer;
  } catch (error) {
    if (isPermissionDenied(error)) return fail('refused by the database rules');
    throw error;
  }
};

export default [
  {
    ...SAVING,
    id: 'ownSave',
    label: 'Saving your own profile',
    fix: 'Sign in securely (Settings) and try again. If it still fails, the rules refuse your own record.',
    run: async ({ name, services }) => {
      // Unlike the probes, this changes the real user record and leaves lastCheck in it. Passing
      // means that the patch did not reject; nothing is read back.
      await services.repo.patchUser(name, { lastCheck: Date.now() });
      return pass('saved');
    },
  },
  {
    ...SAVING,
    id: 'profileSave',
    label: 'Saving your public profile',
    fix: 'Publish the latest database rules (profiles and profileblobs), sign in securely and try again.',
    run: saveProfile,
  },
  {
    ...SAVING,
    id: 'followSave',
    label: 'Following a player',
    fix: 'Publish the latest database rules (playerfollows, playerfans), sign in securely and try again.',
    run: followPlayer,
  },
  {
    ...SAVING,
    id: 'roomSave',
    label: 'Match room chat',
    fix: 'Publish the latest database rules (matchchat), sign in securely and try again.',
    run: saveMessage,
  },
  {
    ...SAVING,
    id: 'reportSave',
    label: 'Sending a report',
    fix: 'Publish the latest database rules (reports, reportstate), sign in securely and try again.',
    askEarly: about.askEarly,
    run: saveReport,
  },
] satisfies SystemCheckDef[];
