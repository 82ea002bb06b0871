/*
 * Checks password help in three steps: a request without rights, a forgot-password request for an
 * address nobody has, and the local test of the password notices. The first step that goes wrong
 * ends the run with its own message.
 */
import { fail, feature, pass } from '../answers';
import type { CheckAnswer, CheckContext, SystemCheckDef } from '../check';
import { asking } from '../early';
import { checkPasswordNotices } from '../passwordNotices';
import { postJson, readReply } from '../serverReply';

const REFUSALS = [401, 403];
const NEUTRAL = /If that e-?mail has an account/i;
/** No account can have an address at such a domain. */
const NOBODY = 'nobody@check.invalid';

const askForHelp = async (ctx: CheckContext): Promise<CheckAnswer> => {
  const stranger = await ctx.fetch(
    '/api/admin-password',
    postJson({ action: 'reset-link', username: '__check' }),
  );
  if (!REFUSALS.includes(stranger.status)) {
    return fail(
      `Without a sign-in the password endpoint answered HTTP ${stranger.status} (it must refuse: 401/403).`,
    );
  }
  const mail = await ctx.fetch('/api/mail', postJson({ action: 'reset-request', email: NOBODY }));
  // A reply that cannot be read becomes an empty object, so ok is undefined and the check fails
  // instead of throwing.
  const { ok, message, error } = (await readReply(mail)) ?? {};
  // The wording is tested as well as ok, since a different sentence for unknown addresses would
  // reveal who has an account.
  if (ok !== true || !NEUTRAL.test(String(message))) {
    return fail(
      `Forgot-password for an unknown e-mail answered HTTP ${mail.status}: ${error || message || 'no readable answer'}`,
    );
  }
  const problem = checkPasswordNotices();
  return problem
    ? fail(problem)
    : pass(
        'stranger refused; unknown e-mail gets the same neutral answer; one-time link logic is sound',
      );
};

export default [
  feature({
    id: 'passwordHelp',
    label: 'Password help: the server refuses strangers and answers the same for every e-mail',
    ...asking(askForHelp),
  }),
] satisfies SystemCheckDef[];
