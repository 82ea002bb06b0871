/*
 * Takes a signed offer from a notification through three checks, its signature, the account and
 * the deadline, before the choice goes to lockPick under the name in the offer.
 */
import { PICKS_CLOSED } from '../../src/domain/match/matchStates';
import { hasAccount } from '../database/caller';
import { type MakeEndpoints, refuse, reply } from './endpoint';
import { lockPick } from './lockPick';

const NO_OFFER = 'This button no longer works. Open the app and predict there.';

/** Locks a pick from a notification. Nobody is signed in there: the server's own signature stands in for that. */
export const quickPredictEndpoints: MakeEndpoints = ({ database, push }) => [
  {
    method: 'POST',
    path: '/api/quick-predict',
    answer: async ({ body, arrivedAt }) => {
      const { name, matchId, leagueId, exp, choice, sig } = body;
      const isReal = push.offers.isReal({ name, matchId, leagueId, exp, choice, sig });
      if (!isReal || !hasAccount(database, String(name))) return refuse(403, NO_OFFER);
      // The moment of exp itself is already too late. What counts is when the request arrived, so
      // time spent on the way to this line costs nobody the pick.
      if (arrivedAt >= Number(exp)) return refuse(403, PICKS_CLOSED);
      const result = await lockPick(
        database,
        String(name),
        { matchId, leagueId, choice },
        arrivedAt,
      );
      if (!result.ok) return refuse(403, result.error);
      return reply({ ok: true, ...(result.already ? { already: true } : {}) });
    },
  },
];
