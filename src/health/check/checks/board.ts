import { createMemoryAdapter } from '../../../domain/base/memoryAdapter';
import { rebuildLeaderboard } from '../../../domain/picks/settling';
import { fail, feature, pass } from '../answers';
import type { CheckAnswer, SystemCheckDef } from '../check';

const FIXTURES = 'cache_v2/fixtures/';

/** One pick still open for a match that is over, and a league without open picks. */
const sampleDatabase = () =>
  createMemoryAdapter({
    app_data: {
      users: {
        sample: {
          name: 'sample',
          predictions: { 7: { choice: 'W', confirmed: true, leagueId: 2021 } },
        },
      },
    },
    cache_v2: {
      fixtures: {
        2014: { data: [] },
        2021: {
          data: [
            {
              id: 7,
              leagueId: 2021,
              status: 'FINISHED',
              utcDate: '2026-11-04T20:00:00Z',
              homeTeam: { id: 1, name: 'Alpha' },
              awayTeam: { id: 2, name: 'Beta' },
              score: { winner: 'HOME_TEAM', fullTime: { home: 2, away: 0 } },
            },
          ],
        },
      },
      live: { data: [] },
    },
  });

const proveReads = async (): Promise<CheckAnswer> => {
  const db = sampleDatabase();
  const { settled } = await rebuildLeaderboard({ db, now: Date.parse('2026-11-05T00:00:00Z') });
  const read = db.reads.filter(path => path.startsWith(FIXTURES)).join(', ');
  return read === `${FIXTURES}2021` && settled === 1
    ? pass('1 league read instead of all, the pick was still scored')
    : fail(`read ${read || 'nothing'}, settled ${settled}`);
};

export default [
  feature({
    id: 'boardReads',
    label: 'Leaderboard refresh reads only the leagues with a pending pick (saves Firebase data)',
    run: proveReads,
  }),
] satisfies SystemCheckDef[];
