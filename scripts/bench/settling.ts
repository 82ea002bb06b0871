import { createMemoryAdapter } from '../../src/domain/base/memoryAdapter';
import { rebuildLeaderboard } from '../../src/domain/picks/settling';
import type { Figures } from '../figures';

const PLAYERS = 250;
const FIRST_MATCH = 500_000;

/** A database in which 250 players wait for the results of the same finished matches. */
const waitingPicks = (picks: number) => {
  const matches = Array.from({ length: picks / PLAYERS }, (_, place) => ({
    id: FIRST_MATCH + place,
    status: 'FINISHED',
    score: { fullTime: { home: place % 3, away: 1 } },
  }));
  const predictions = Object.fromEntries(
    matches.map(({ id }) => [id, { choice: 'W', leagueId: 2021, confirmed: true, ts: id }]),
  );
  const users = Array.from({ length: PLAYERS }, (_, place) => [`player${place}`, { predictions }]);
  return createMemoryAdapter({
    app_data: { users: Object.fromEntries(users) },
    cache_v2: { fixtures: { 2021: { data: matches } } },
  });
};

/** Milliseconds to settle the picks, store them and rank everybody: the best of five runs. */
const timeToSettle = async (picks: number): Promise<number> => {
  const times: number[] = [];
  for (let run = 0; run < 5; run++) {
    const db = waitingPicks(picks);
    const start = performance.now();
    const { settled } = await rebuildLeaderboard({ db });
    times.push(performance.now() - start);
    if (settled !== picks) throw new Error(`Settled ${settled} of ${picks} picks`);
  }
  return Math.min(...times);
};

export default async function settling(): Promise<Figures> {
  const small = await timeToSettle(10_000);
  const large = await timeToSettle(40_000);
  return {
    'settling 10,000 picks, ms': small,
    'settling 4 times as many, times as long': large / small,
  };
}
