import { toList } from '../../src/domain/base/toList';
import { createLine } from '../base/breathe';
import { type MakeEndpoints, refuse, reply } from './endpoint';
import { lockPick } from './lockPick';

/** The app locks one at a time, and a notification too. */
const MOST_PICKS = 100;
/** Whoever sends many keeps nobody else waiting. */
const turn = createLine();

/** Locks the caller's picks. Account, match and time are the server's own. */
export const lockEndpoints: MakeEndpoints = ({ database }) => [
  {
    method: 'POST',
    path: '/api/lock',
    who: 'in',
    // The app takes any other status for a missing answer, and would then write the pick by itself.
    answersBanned: true,
    answer: async ({ body, caller, arrivedAt }) => {
      const picks = toList(body.picks);
      if (!picks.length) return refuse(400, 'There is no pick to lock.');
      if (picks.length > MOST_PICKS) return refuse(400, 'Too many picks at once.');
      const results = await Promise.all(
        picks.map(async pick => {
          await turn();
          return lockPick(database, caller!.name, pick, arrivedAt);
        }),
      );
      return reply({ ok: true, results });
    },
  },
];
