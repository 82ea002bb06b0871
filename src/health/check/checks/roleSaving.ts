/*
 * Proves that a role can really write where its tools save. The table of places feeds a factory
 * that makes one check per role; each check first reads what its places hold, then probes them one
 * by one, handing every probe the value read before. The first refusal or failed probe ends the
 * check and names the place.
 */
import { isPermissionDenied } from '../../../domain/base/isPermissionDenied';
import { fail, pass } from '../answers';
import type { CheckAnswer, CheckContext, SystemCheckDef } from '../check';
import { early } from '../early';
import { reasonOf } from '../runChecks';
import { probeWrite, readTestPlace } from '../testValues';

/** Where each role must be able to write, below `app_data/`. */
export const ROLE_WRITE_PLACES = {
  photo: [
    'playerblobs',
    'playerphotos',
    'starblobs',
    'starpicks',
    'starlog',
    'clubfacts',
    'celebrations',
    'celebblobs',
    'clubartblobs',
    'cardstyles',
    'clubart',
    'photoflags',
  ],
  rivalry: ['rivalryblobs', 'rivalrymedia'],
  moderator: ['roomcontrol', 'roommutes'],
  admin: [
    'roomcontrol',
    'roommutes',
    'roomleagues',
    'branding',
    'brandicons',
    'soundmeta',
    'sounds',
    'roles',
    'photoeditors',
    'banned',
  ],
} as const;
/**
 * Taken from the table's keys, so a check can't be made for a role that has no list of places.
 */
type WritingRole = keyof typeof ROLE_WRITE_PLACES;

/**
 * The value at index n of "before" must belong to place n. The caller gets this from Promise.all,
 * which keeps the order of the places.
 */
const tryPlaces = async (
  ctx: CheckContext,
  places: readonly string[],
  before: readonly unknown[],
): Promise<CheckAnswer> => {
  // Goes one place at a time, so the answer names the first place that fails and later ones are
  // not written to.
  for (const [at, place] of places.entries()) {
    try {
      const answer = await probeWrite(ctx, `app_data/${place}`, false, before[at]);
      // Only a fail ends the walk; after any other status the next place is tried.
      if (answer.status === 'fail') return answer;
    } catch (error) {
      // A refusal is a finding about the rules and becomes a fail. Other errors, such as a lost
      // connection, prove nothing about them, so they are thrown on with the place added.
      if (isPermissionDenied(error)) return fail(`${place}: refused by the database rules`);
      throw new Error(`${place}: ${reasonOf(error, 90)}`);
    }
  }
  return pass(`${places.length} places accept a save`);
};

const makeSavingCheck = (
  id: string,
  role: WritingRole,
  label: string,
  fix: string,
): SystemCheckDef => {
  const places = ROLE_WRITE_PLACES[role];
  // Reads all places of the role at once. askEarly lets this start before the check's turn, and
  // run picks the answer up through answerFor.
  const { askEarly, answerFor } = early(ctx =>
    Promise.all(places.map(place => readTestPlace(ctx, `app_data/${place}`))),
  );
  return {
    id,
    group: 'Saving',
    label,
    fix,
    // The admin gets every one of these checks; a helper gets those of the roles held.
    when: ({ isAdmin, roles }) => isAdmin || roles.includes(role),
    skipWhy: 'Only for the admin or a helper with this role.',
    askEarly,
    run: async ctx => tryPlaces(ctx, places, await answerFor(ctx)),
  };
};

export default [
  makeSavingCheck(
    'savePhoto',
    'photo',
    'Saving photos, stars, club banners and club facts',
    'Ask the admin to give you the Photo editor role, then sign in securely again.',
  ),
  makeSavingCheck(
    'saveRoomMod',
    'moderator',
    'Saving room moderator controls',
    'Ask the admin to give you the Room moderator role, then sign in securely again.',
  ),
  makeSavingCheck(
    'saveRivalry',
    'rivalry',
    'Saving rivalry pictures',
    'Ask the admin to give you the Rivalry role, then sign in securely again.',
  ),
  makeSavingCheck(
    'saveAdmin',
    'admin',
    'Saving app name, logo, sounds and roles',
    'Sign in securely as Ostrand (Settings), then run this check again.',
  ),
] satisfies SystemCheckDef[];
