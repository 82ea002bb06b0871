import type { Services } from '../../../core/services';
import { isPermissionDenied } from '../../../domain/base/isPermissionDenied';
import { OWNER_NAME } from '../../../domain/people/owner';
import { fail, pass, warn } from '../answers';
import type { CheckAnswer, CheckContext, SystemCheckDef } from '../check';
import { early } from '../early';
import { testText, withTestValues } from '../testValues';

const SAVING = { group: 'Saving' } as const;

const cameBack = (isThere: boolean, what: string): CheckAnswer =>
  isThere ? pass(`${what}saved, read back, removed`) : fail('saved but could not be read back');

const saveProfile = ({ name, services: { probe } }: CheckContext): Promise<CheckAnswer> => {
  const path = `app_data/profiles/${name}/__check`;
  return withTestValues(probe, [{ path, value: testText() }], async () =>
    cameBack(Boolean(await probe.get(path)), ''),
  );
};

const followPlayer = ({ name, services: { probe } }: CheckContext): Promise<CheckAnswer> => {
  const follow = `app_data/playerfollows/${name}/__check`;
  const fan = `app_data/playerfans/__check/${name}`;
  return withTestValues(
    probe,
    [
      { path: follow, value: { name: 'check' } },
      { path: fan, value: true },
    ],
    async () => {
      const found = await Promise.all([follow, fan].map(path => probe.get(path)));
      return cameBack(found.every(Boolean), 'follow ');
    },
  );
};

/** A warning that says until when the person is muted in match rooms; null if they aren't. */
const muteWarning = async (
  { name, services: { probe } }: CheckContext,
  now: number,
): Promise<CheckAnswer | null> => {
  const until = await probe.get(`app_data/roommutes/${name}/until`).catch(() => null);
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
  const offset = Number(await probe.clockReady()) || 0;
  const now = Date.now();
  const path = `app_data/matchchat/__check/k${now.toString(36)}`;
  const value = { user: name, text: 'check', ts: now + offset };
  try {
    return await withTestValues(probe, [{ path, value }], async () =>
      cameBack(Boolean(await probe.get(path)), 'chat message '),
    );
  } catch (error) {
    const warning = isPermissionDenied(error) && (await muteWarning(ctx, now + offset));
    if (warning) return warning;
    throw error;
  }
};

const REPORT = 'app_data/reports/comment:__check:probe';

const ABOUT = `${REPORT}/meta`;
const about = early(({ services }) => services.probe.get(ABOUT));

/** This one is never removed: what a report is about is written once, by whoever comes first. */
const openReport = async (probe: Services['probe'], ts: number): Promise<void> => {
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
    const opening = (await about.answerFor(ctx)) ? null : openReport(probe, ts);
    opening?.catch(() => {});
    const answer = await withTestValues(
      probe,
      [{ path, value: { reason: 'other', ts } }],
      async () => cameBack(Boolean(await probe.get(path)), 'report '),
    );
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
