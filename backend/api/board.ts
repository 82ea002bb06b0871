import { MINUTE_MS } from '../../src/domain/base/time';
import { type MakeEndpoints, reply } from './endpoint';

const FRESH_MS = MINUTE_MS;

/** Settles what is over and ranks everybody, for whoever looks at an old board. */
export const boardEndpoints: MakeEndpoints = ({ database, leaderboard, clock }) => {
  let rebuilding: Promise<unknown> | null = null;
  return [
    {
      method: 'POST',
      path: '/api/board',
      answer: async () => {
        const age = clock() - (Number(database.read('cache_v2/leaderboard/ts')) || 0);
        if (age < FRESH_MS) return reply({ ok: true, fresh: true });
        // Everybody who asks in the meantime waits for the same one.
        rebuilding ??= leaderboard.rebuild(clock()).finally(() => {
          rebuilding = null;
        });
        await rebuilding;
        return reply({ ok: true, fresh: false });
      },
    },
  ];
};
