/*
 * Describes the checks that a person has to do on a phone. Nothing is tested by code: each run()
 * only hands its instructions to manual().
 */
import { OWNER_NAME } from '../../../domain/people/owner';
import { manual } from '../answers';
import type { SystemCheckDef } from '../check';

/**
 * Spread first in each entry, so a group written in the entry itself would win.
 */
const BY_HAND = { group: 'Try by hand' } as const;

export default [
  {
    ...BY_HAND,
    id: 'roomTry',
    label: 'Match room',
    // The owner's name is put in when run() is called, so the text follows the constant and no
    // name is written out here.
    run: () =>
      manual(
        `Open a match (Fixtures, then a match) and press its room button. The room opens 30 minutes before kick-off; until then a countdown shows. Once it is open: send a message (one with a web link must be refused), report somebody else's message and delete your own. Then send ${OWNER_NAME} a screenshot.`,
      ),
  },
  {
    ...BY_HAND,
    id: 'tour',
    label: 'Welcome tour',
    run: () =>
      manual(
        'Settings > Replay welcome tour. Check: avatar step, favourites (club logos show, up to 25 clubs and 25 players), interests, Finish saves and opens My profile.',
      ),
  },
  {
    ...BY_HAND,
    id: 'shareTarget',
    label: 'Share a picture from your editing app to Trovalo',
    run: () =>
      manual(
        'Android only, after installing: Share → Trovalo, you land on the Photo desk with the picture waiting.',
      ),
  },
] satisfies SystemCheckDef[];
