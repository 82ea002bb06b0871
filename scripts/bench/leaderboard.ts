/*
 * Fills a temporary backend with players and their picks, then times the leaderboard's rebuild
 * twice: once when nothing has changed since the last one, and once when a single match has ended
 * that everybody has picked. Besides the duration it records the longest stretch in which the
 * event loop was held up, since that is what other requests would feel.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { monitorEventLoopDelay } from 'node:perf_hooks';
import { createBackend } from '../../backend/server';
import type { Figures } from '../figures';

const PLAYERS = 6000;
const PICKS = 40;
const FIRST_MATCH = 500_000;
const LEAGUE = 2021;
/** Matches that are over when all players are ranked for the first time. */
const ALREADY_OVER = 39;

/**
 * The first `over` matches are finished and the rest still in play; ids run from 500,000 to
 * 500,039. Home goals go 0, 1, 2 against one away goal, so losses, draws and wins take turns.
 */
const matches = (over: number) =>
  Array.from({ length: PICKS }, (_, place) => ({
    id: FIRST_MATCH + place,
    leagueId: LEAGUE,
    utcDate: new Date(Date.now() - 7_200_000).toISOString(),
    status: place < over ? 'FINISHED' : 'IN_PLAY',
    homeTeam: { id: 57, name: 'Arsenal' },
    awayTeam: { id: 61, name: 'Chelsea' },
    score: { fullTime: { home: place % 3, away: 1 } },
  }));

/**
 * Picks rotate with the match and the length of the name: for player0, 500,000 + 7 is divisible by
 * 3 and gives W, and the next match gives D.
 */
const player = (username: string) => ({
  username,
  predictions: Object.fromEntries(
    matches(0).map(({ id }) => [
      id,
      { choice: 'WDL'[(id + username.length) % 3], leagueId: LEAGUE, confirmed: true, ts: id },
    ]),
  ),
});

/** Milliseconds that a rebuild takes, and for how long it keeps the server from everything else. */
const time = async (rebuild: () => Promise<void>): Promise<{ ms: number; longestStep: number }> => {
  // Samples every millisecond how late the event loop comes round. Its figures are in nanoseconds,
  // hence the division by 1e6 below.
  const delay = monitorEventLoopDelay({ resolution: 1 });
  delay.enable();
  const start = performance.now();
  await rebuild();
  const ms = performance.now() - start;
  delay.disable();
  return { ms, longestStep: delay.max / 1e6 };
};

/** The leaderboard of 6,000 players with 40 picks each. */
export default async function leaderboard(): Promise<Figures> {
  const dataDir = await mkdtemp(join(tmpdir(), 'trovalo-bench-'));
  const backend = await createBackend({ dataDir });
  try {
    const { database } = backend;
    const publish = (over: number) =>
      database.write(`cache_v2/fixtures/${LEAGUE}/data`, matches(over));
    for (let place = 0; place < PLAYERS; place += 1) {
      await database.write(`app_data/users/player${place}`, player(`player${place}`));
    }
    const rebuild = () => backend.leaderboard.rebuild(Date.now());
    await publish(ALREADY_OVER);
    // Not timed: this one ranks everybody from nothing, and the idle run after it needs that work
    // done.
    await rebuild();
    const idle = await time(rebuild);
    // Turns the fortieth match from in play to finished, which touches all 6,000 players at once.
    await publish(PICKS);
    const result = await time(rebuild);
    return {
      'nothing new: rebuild, ms': idle.ms,
      'one result for all: rebuild, ms': result.ms,
      'one result for all: longest step, ms': { is: result.longestStep, most: 50 },
    };
  } finally {
    await backend.stop();
    await rm(dataDir, { recursive: true, force: true });
  }
}
