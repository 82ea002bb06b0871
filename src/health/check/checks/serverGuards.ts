/*
 * Asks the live server to prove its own guards. One check sends requests to the lock address,
 * first as a stranger and then signed in, and chooses both so that nothing gets saved. The other
 * has the server try forged and normal writes against the real database and then judges the lists
 * in its reply. Both need a token for the signed-in part and warn when there is none.
 */
import { counted } from '../../../domain/base/counted';
import { toList } from '../../../domain/base/toList';
import { FOR_OWNER, fail, feature, pass, warn } from '../answers';
import type { CheckAnswer, CheckContext, SystemCheckDef } from '../check';
import { asking } from '../early';
import { fullDiskFix } from '../fullDisk';
import { findToken, postJson, readReply } from '../serverReply';

/**
 * Sent without a token, so the answer has to be 401 whatever the pick says.
 */
const FORGED_PICK = { matchId: 1, leagueId: 2021, choice: 'W' };

const tryLock = async (ctx: CheckContext): Promise<CheckAnswer> => {
  // The stranger's request goes first because it needs no token: a person who is not signed in
  // still learns whether that half works.
  const stranger = await ctx.fetch('/api/lock', postJson({ picks: [FORGED_PICK] }));
  if (stranger.status !== 401) {
    return fail(
      `Without a sign-in /api/lock answered HTTP ${stranger.status} (it must refuse: 401). If it says 404, the new server file is not deployed yet.`,
    );
  }
  const token = await findToken(ctx);
  if (!token) {
    return warn(
      'The stranger was refused. Sign in securely (Settings) to test the signed-in side too.',
    );
  }
  // An empty list tests the sign-in without saving a pick. The expected 400 means that the request
  // got past the sign-in and was turned down for its content; a 401 here would mean that the token
  // was not accepted.
  const { status } = await ctx.fetch('/api/lock', postJson({ picks: [] }, token));
  return status === 400
    ? pass(
        'stranger refused (401); a signed-in request is accepted and an empty one is turned down (400). Nothing was saved.',
      )
    : fail(`A signed-in empty request answered HTTP ${status} (expected 400).`);
};

/** What the server's proof shows; any field may be missing. */
const judgeProof = (reply: Readonly<Record<string, unknown>>): CheckAnswer => {
  // The order of the tests below matters: errors first, then blocked saves, then accepted
  // forgeries, then an empty proof. Each later message relies on the earlier cases being ruled
  // out.
  const { error, cleanup } = reply;
  const accepted = toList(reply.accepted);
  const refused = toList(reply.refused);
  const allowed = toList(reply.allowedOk);
  const blocked = toList(reply.allowedBlocked);
  // Brings its own leading space, so the messages can append it directly and end cleanly when
  // there is no note.
  const note = cleanup ? ` ${cleanup}` : '';
  // Without an accepted list the proof never got as far as a result. An empty list is still
  // truthy, so { error, accepted: [] } skips this case and is reported below as unfinished.
  if (error && !reply.accepted) {
    return warn(`The proof could not run: ${error}`, fullDiskFix(error));
  }
  if (error) return warn(`The proof could not finish: ${error}.${note}`, fullDiskFix(error));
  // Comes before the accepted forgeries, so a reply with both problems gives a fail and not just a
  // warning.
  if (blocked.length) {
    return fail(
      `The rules BLOCK normal saves: ${blocked.join('; ')}. Paste the previous rules (database.rules.stage4b-locked.json) back now.${note}`,
    );
  }
  if (accepted.length) {
    return warn(
      `The database still ACCEPTS ${counted(accepted.length, 'forged write')} (${accepted.join('; ')}). Publish database.rules.stage4c-fairplay.json, then run this again.${note}`,
    );
  }
  // Needs at least one attempt of each kind. Otherwise a reply without results would pass as "all
  // 0 forged writes were refused".
  if (!refused.length || !allowed.length) {
    return warn(
      `The server says that nothing went wrong, but it tried nothing.${note}`,
      'Open Vercel > Logs, find "/api/rules-check", send me the error line.',
    );
  }
  return pass(
    `all ${refused.length} forged writes were refused and ${allowed.length} normal saves still work (a throwaway test person on the real database; the test record was removed).${note}`,
  );
};

const proveRules = async (ctx: CheckContext): Promise<CheckAnswer> => {
  const token = await findToken(ctx);
  if (!token) return warn('Sign in securely (Settings) to run this test.');
  const reply = await ctx.fetch('/api/rules-check', {
    method: 'POST',
    headers: { Authorization: `Bearer ${token}` },
  });
  // The HTTP status is not tested first: a readable reply is judged by its content, so an error
  // that the server explains reaches the person. The status is shown only when nothing could be
  // read.
  const proof = await readReply(reply);
  return proof
    ? judgeProof(proof)
    : warn(
        `The test server answered HTTP ${reply.status} with no readable answer (is the new server deployed?).`,
      );
};

export default [
  feature({
    id: 'serverLock',
    label:
      'Locking a pick is checked by the server (a stranger is refused, a signed-in person is let in)',
    ...asking(tryLock),
  }),
  feature({
    ...FOR_OWNER,
    id: 'rulesProof',
    label:
      'Database rules refuse a forged pick on the real database, and normal saves still work (admin)',
    fix: 'If it says forged writes are accepted: publish database.rules.stage4c-fairplay.json in Firebase > Realtime Database > Rules, then run this again. If it says a normal save is blocked: paste the previous rules (database.rules.stage4b-locked.json) back at once and tell me.',
    ...asking(proveRules),
  }),
] satisfies SystemCheckDef[];
