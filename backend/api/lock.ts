import { toList } from '../../src/domain/base/toList';
import { type MakeEndpoints, refuse, reply } from './endpoint';
import { lockPick } from './lockPick';

/** The app locks one at a time, and a notification too. */
const MOST_PICKS = 100;

/** Locks the caller's picks. Account, match and time are the server's own. */
export const lockEndpoints: MakeEndpoints = ({ database, inTurn }) => [
  {
    method: 'POST',
    path: '/api/lock',
    who: 'in',
    // The app takes any other status for a missing answer, and would then write the pick by itself.
    answersBanned: true,
    answer: async ({ body, caller, address, arrivedAt }) => {
      const picks = toList(body.picks);
      if (!picks.length) return refuse(400, 'There is no pick to lock.');
      if (picks.length > MOST_PICKS) return refuse(400, 'Too many picks at once.');
      const { name } = caller!;
      // Whoever sends many keeps nobody else waiting.
      const results = await Promise.all(
        picks.map(pick => inTurn(address, () => lockPick(database, name, pick, arrivedAt), name)),
      );
      return reply({ ok: true, results });
    },
  },
];
