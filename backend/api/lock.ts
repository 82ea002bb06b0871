import { toList } from '../../src/domain/toList';
import { type MakeEndpoints, refuse, reply } from './endpoint';
import { lockPick } from './lockPick';

/** Locks the caller's picks. Account, match and time are the server's own. */
export const lockEndpoints: MakeEndpoints = ({ database }) => [
  {
    method: 'POST',
    path: '/api/lock',
    who: 'in',
    // The app takes any other status for no answer and would then write the pick by itself.
    answersBanned: true,
    answer: async ({ body, caller, arrivedAt }) => {
      const picks = toList(body.picks);
      if (!picks.length) return refuse(400, 'There is no pick to lock.');
      const results = await Promise.all(
        picks.map(pick => lockPick(database, caller!.name, pick, arrivedAt)),
      );
      return reply({ ok: true, results });
    },
  },
];
